/*
 * Makes the rooms of a climb from the table and keeps track of which can still be reached.
 * `Generate` fills in what is left to chance, and the constructor sorts the resulting cells by
 * phase, an order that the later passes rely on. Routes are found from room numbers alone and do
 * not look at states; the marking methods then write a route into the states, where done and
 * disabled are final for them.
 */
#include "game/rovora/climb/DungeonMap.h"

#include <map>
#include <set>

#include "engine/base/Log.h"
#include "engine/values/Random.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/rovora/tables/RovoraDisasterTables.h"
#include "game/rovora/tables/RovoraEventDataTable.h"

namespace velumen {
namespace {

using MapCell = RovoraDungeonMap::Info;

// `IsSound` refuses larger numbers, which also keeps the steps to neighbouring rooms, one or two
// aside, far from overflow.
constexpr int kWidestRoom = 99;

void SetYakusaiCharacteriticToMapData(std::vector<MapCell>& cells, EventId event, RandomSource& dice) {
  std::vector<MapCell*> candidates;
  for (MapCell& cell : cells) {
    if (cell.quest_type != RoomType::battle || cell.disaster_ranks.empty()) continue;
    cell.selected_disaster_rank = dice.Pick(cell.disaster_ranks);
    if (cell.selected_disaster_rank < kBossRank) candidates.push_back(&cell);
  }

  // Each rank deals its traits out in turn, so that none comes twice before all have come.
  std::map<int, std::vector<CharacteristicId>> decks;
  for (const auto& rank : DataManager::rovora_disaster_rank().GetInfoList(event)) {
    // For a rank listed twice, `try_emplace` leaves the first deck as it is, and the second is
    // only logged.
    const auto [deck, is_new] = decks.try_emplace(
        rank.rank,
        DataManager::rovora_characteristic_group().GetCharacteristicIds({rank.characteristic_group_id}));
    if (is_new) {
      dice.Shuffle(deck->second);
    } else {
      log::Error("同じrankの特性グループが複数存在しています。 本来はないはず");
    }
  }

  // The event's trait goes to the first cells of this list, so the shuffle decides which Disasters
  // get it.
  dice.Shuffle(candidates);
  int with_event_trait = DataManager::rovora_global_table().GetYakusaiEventCharacteristAppearCount();
  for (MapCell* cell : candidates) {
    // A rank without a row gets an empty deck here, and its Disasters stay without a trait. Cells
    // that take the event's trait use up no card.
    std::vector<CharacteristicId>& deck = decks[cell->selected_disaster_rank];
    if (with_event_trait-- > 0) {
      cell->yakusai_characteristic = DataManager::rovoraEventDataTable().GetEventCharacteristicId(event);
    } else if (!deck.empty()) {
      cell->yakusai_characteristic = deck.front();
      // The dealt trait goes to the back: A, B, C becomes B, C, A, and A returns only after C.
      std::ranges::rotate(deck, deck.begin() + 1);
    }
  }
}

/// One of the rarest skills so far, but not one that the party may just have come from.
RoomType GetMinSkillRoomType(std::span<const MapCell> made, RoomPlace place, RandomSource& dice) {
  const auto kind_at = [&](int below, int aside) {
    return LastWhere(made,
                     [&](const MapCell& cell) {
                       return cell.phase_id == place.phase - below && cell.space_no == place.room + aside;
                     })
        .quest_type;
  };
  std::vector<RoomType> kinds{RoomType::skill_1, RoomType::skill_2, RoomType::skill_3, RoomType::skill_4};
  // Both rooms that lead here are ruled out. If one of them holds no skill, the party may carry
  // its last one past it, so the two rooms below that one are ruled out too. At most three
  // distinct skills can go this way, as both sides share the room straight below, so at least one
  // of the four is left to pick.
  for (const int side : {1, -1}) {
    const RoomType neighbour = kind_at(1, side);
    std::erase(kinds, neighbour);
    if (neighbour == RoomType::none || IsSkillRoom(neighbour)) continue;
    std::erase(kinds, kind_at(2, 2 * side));
    std::erase(kinds, kind_at(2, 0));
  }
  const auto count = [&](RoomType kind) { return std::ranges::count(made, kind, &MapCell::quest_type); };
  // With counts of 2, 1 and 1 among the kinds left, the draw is between the two that appeared
  // once.
  const auto fewest = count(std::ranges::min(kinds, {}, count));
  std::erase_if(kinds, [&](RoomType kind) { return count(kind) > fewest; });
  return dice.Pick(kinds);
}

}  // namespace

std::vector<MapCell> DungeonMap::Generate(MapId id, EventId event, bool with_beast, RandomSource& dice) {
  std::vector<MapCell> cells = DataManager::rovora_dungeon_map().GetMap(id);
  SetYakusaiCharacteriticToMapData(cells, event, dice);
  for (MapCell& cell : cells) {
    if (cell.quest_type == RoomType::skill) {
      // The span ends before this cell, so only earlier cells are counted. The table must list
      // lower phases first, or the look at the rooms below would miss them.
      cell.quest_type = GetMinSkillRoomType({cells.data(), &cell}, {cell.phase_id, cell.space_no}, dice);
    } else if (!with_beast &&
               (cell.quest_type == RoomType::beast_skill || cell.quest_type == RoomType::beast_contact)) {
      cell.quest_type = RoomType::little_break;
    }
  }
  return cells;
}

bool DungeonMap::IsSound(std::span<const MapCell> cells) {
  std::set<std::pair<int, int>> places;
  std::set<int> phases;
  for (const MapCell& cell : cells) {
    if (cell.space_no < 0 || cell.space_no > kWidestRoom ||
        !places.emplace(cell.phase_id, cell.space_no).second)
      return false;
    phases.insert(cell.phase_id);
  }
  // The phases are distinct, so if they start at 1 and the last equals their number, none is
  // missing: 1, 2, 4 fails, as 4 is not 3.
  return places.contains({kStartRoom.phase, kStartRoom.room}) && phases.size() > 1 && *phases.begin() == 1 &&
         *phases.rbegin() == std::ssize(phases);
}

DungeonMap::DungeonMap(std::vector<MapCell> cells) {
  std::ranges::stable_sort(cells, {}, &MapCell::phase_id);
  if (!cells.empty()) top_phase = cells.back().phase_id;
  for (MapCell& cell : cells) {
    // Phases 1, 4, 7 and so on are large, and the top one too. This is worked out before the cell
    // is moved from.
    const bool is_large = (cell.phase_id - 1) % MovablePhaseCount == 0 || cell.phase_id == top_phase;
    rooms.push_back({.info = std::move(cell), .IsMiddleSize = is_large});
  }
}

const DungeonRoom* DungeonMap::GetRoom(RoomPlace place) const {
  return FindWhere(rooms, [&](const DungeonRoom& room) { return room.Place() == place; });
}

bool DungeonMap::IsFinal(RoomPlace place) const {
  const DungeonRoom* room = GetRoom(place);
  return room && (room->info.boss_flag == 1 || place.phase == top_phase);
}

RoomRoute DungeonMap::GetRoomAndPath(RoomPlace from, RoomPlace to) const {
  const int distance = to.phase - from.phase;
  if (distance < 1 || distance > MovablePhaseCount || !GetRoom(to)) return {};
  const RoomPlace left{to.phase - 1, to.room - 1}, right{to.phase - 1, to.room + 1};
  if (from == left || from == right) return {to};

  RoomRoute route = GetRoomAndPath(from, left), other = GetRoomAndPath(from, right);
  // Exactly one side must give a route. Two mean a choice, and none means no way; a room below
  // that is itself ambiguous also comes back empty and counts as no way. The recursion ends
  // because each call lowers the distance, and below 1 it is empty.
  if (route.empty() == other.empty()) return {};
  if (route.empty()) route = std::move(other);
  route.push_back(to);
  return route;
}

bool DungeonMap::IsAliveRoad(RoomPlace place) const {
  const auto is_alive = [&](int aside) {
    const DungeonRoom* below = GetRoom({place.phase - 1, place.room + aside});
    // A done room still carries the road; only a disabled one breaks it.
    return below && below->state != RoomState::disabled;
  };
  return place.phase == 1 || is_alive(-1) || is_alive(1);
}

void DungeonMap::UpdatePhaseState(RoomPlace from) {
  // From the bottom up, so that a shut room shuts those that only it leads to.
  for (DungeonRoom& room : rooms) {
    if (room.IsDisable()) continue;
    const RoomPlace place = room.Place();
    const int distance = place.phase - from.phase;
    // A step up shifts the room number by one, so from room 5 of phase 1, room 8 of phase 3 is out
    // of reach: 2 is less than 3. Rooms in lower phases have a negative distance and are shut by
    // the same test.
    if (distance < std::abs(place.room - from.room) || !IsAliveRoad(place)) {
      room.state = RoomState::disabled;
    } else if (distance > 0 && distance <= MovablePhaseCount) {
      room.state = RoomState::selectable;
    }
  }
}

void DungeonMap::Mark(const RoomRoute& route, RoomState on_route, RoomState beside) {
  for (DungeonRoom& room : rooms) {
    // A route has one room in each phase, so the phase alone finds its step; phases that it does
    // not touch keep their states.
    const auto step = std::ranges::find(route, room.info.phase_id, &RoomPlace::phase);
    if (step != route.end() && !room.IsDisable()) room.state = *step == room.Place() ? on_route : beside;
  }
}

void DungeonMap::SelectRoom(const RoomRoute& route) {
  Mark(route, RoomState::previewed, RoomState::passed_over);
}

void DungeonMap::DecisionRoom(const RoomRoute& route) {
  // Unlike in a preview, the rooms beside the route become disabled, and no later marking brings
  // them back.
  Mark(route, RoomState::decided, RoomState::disabled);
}

void DungeonMap::SetDone(RoomPlace place) {
  for (DungeonRoom& room : rooms) {
    if (room.Place() == place) room.state = RoomState::done;
  }
}

}  // namespace velumen

/*
 * Works out the state of each door from the floor table, the player's clear counts and the notes
 * on the device, and does the index arithmetic for a ring of doors. FirstDoorIndex builds on the
 * unveiling marks that CacheDungeonSelectInfos sets.
 */
#include "game/rovora/rooms/RoomSelectInfo.h"

#include <algorithm>

#include "game/core/preferences/PreferenceLists.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/tables/RovoraDungeonTables.h"

namespace velumen {

std::vector<RoomSelectInfo> CacheDungeonSelectInfos(EventId event) {
  const RovoraDungeonData& table = DataManager::rovoraDungeonData();
  const RovoraInfo& player = DataManager::rovora_info();
  std::vector floors(table.GetAllInfos().begin(), table.GetAllInfos().end());
  std::ranges::stable_sort(floors, {}, &RovoraDungeonData::Info::dungeon_id);

  using Seen = std::map<EventId, std::vector<int>>;
  const Seen stored = Util::LoadDict<Seen>(PPKeys::RovoraEventReleasedOrdealRoomId);
  const bool is_first_visit = !stored.contains(event);
  std::vector<int> seen = is_first_visit ? std::vector<int>() : stored.at(event);

  std::vector<RoomSelectInfo> doors;
  for (const RovoraDungeonData::Info& floor : floors) {
    RoomSelectInfo door{.dungeon_id = floor.dungeon_id,
                        .KeyDungeonRoomName = table.GetInfo(floor.key_dungeon).name};
    // Limit 3 with 3 clears today leaves 0 and locks the door. Without a limit the count also
    // stays 0, but the door stays open.
    if (floor.clear_count_limit_per_day > 0) {
      door.RemainClearCountPerDay =
          floor.clear_count_limit_per_day - player.GetClearCountPerDay(floor.dungeon_id);
      door.IsLockedRoomByClearCountPerDay = door.RemainClearCountPerDay < 1;
    }
    const bool has_key_floor = floor.key_dungeon > DungeonId::none;
    door.IsLockedRoomByKeyDungeonClearCount =
        has_key_floor && player.GetTotalClearCount(floor.key_dungeon) < floor.key_clear_count;
    // On a first visit, floors without a key floor are noted silently, while opened key floors are
    // still unveiled. Noting happens here, before any effect has played, so a second call no
    // longer marks them.
    if (!door.IsLockedRoomByKeyDungeonClearCount && std::ranges::count(seen, ToInt(floor.dungeon_id)) == 0) {
      door.IsNeedPlayReleaseEffect = has_key_floor || !is_first_visit;
      seen.push_back(ToInt(floor.dungeon_id));
    }
    doors.push_back(door);
  }
  // Only this event's notes are kept; those of other events drop out with the save.
  if (const Seen now{{event, seen}}; now != stored)
    Util::SaveDict(PPKeys::RovoraEventReleasedOrdealRoomId, now);
  return doors;
}

int FirstDoorIndex(const std::vector<RoomSelectInfo>& doors) {
  const int count = static_cast<int>(doors.size());
  const auto veiled = std::ranges::find_if(doors, &RoomSelectInfo::IsNeedPlayReleaseEffect);
  // Adding count keeps the index from going negative: door 0 of 5 gives 4.
  if (veiled != doors.end()) return (static_cast<int>(veiled - doors.begin()) + count - 1) % count;
  const DungeonId last{DataManager::rovora_info().dungeon_data.last_dungeon_id};
  const auto climbed = std::ranges::find(doors, last, &RoomSelectInfo::dungeon_id);
  return climbed == doors.end() ? 0 : static_cast<int>(climbed - doors.begin());
}

int WayToDoor(int from, int to, int count) {
  // From 0 to 4 of 5 doors, forward is 4 and backward 1, so the result is -1.
  const int forward = (to + count - from) % count, backward = (from + count - to) % count;
  return forward < backward ? forward : -backward;
}

}  // namespace velumen

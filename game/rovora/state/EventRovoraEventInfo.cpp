/*
 * Keeps the player's tower parties and exploring trips and works out what a mini character is
 * worth there. Home's answer builds the record through `ReadTowerEvent`; afterwards the setters
 * change it, and each change ends in `Publish`, which copies the result to `TowerMinis`, the event
 * list and the device's notices. Writing to the public lists directly skips that step. Power, hit
 * points and traits are worked out from tables and the player's cards on every call.
 */
#include "game/rovora/state/EventRovoraEventInfo.h"

#include <algorithm>
#include <numeric>

#include "game/core/notifications/LocalNotificationManager.h"
#include "game/data/AnswerReaders.h"
#include "game/data/LooseJson.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/rovora/tables/RovoraDisasterTables.h"
#include "game/rovora/tables/RovoraEventDataTable.h"

namespace velumen {
namespace {

using ExploreParty = RovoraExplorePartyInfo;
using ExploreTrip = RovoraExploreSlotFinishTimeInfo;

int PowerInTower(const MiniCopy& mini) {
  const RovoraGlobalTable& numbers = DataManager::rovora_global_table();
  const int divisor = numbers.GetKakuseiCharaPowerCoefficient();
  // A base plus a whole-number share of the score: base 100, divisor 50 and score 1234 give 100 +
  // 24 = 124. With a divisor of 0 the base alone counts, which avoids dividing by zero.
  return numbers.GetKakuseiCharaBasePower() + (divisor == 0 ? 0 : mini.score / divisor);
}

void ReadTowerEvent(const Json& event) {
  // The new record is built in full before it replaces the old one, so an answer that throws while
  // being read leaves the old one in place.
  DataManager::eventRovoraEventInfo() = EventRovoraEventInfo(event);
  const RovoraEventDataTable& towers = DataManager::rovoraEventDataTable();
  const auto id = event.Get<EventId>("event_id");
  // An event that is no tower resets the character, so that none remains from an earlier answer.
  DataManager::tower_minis().event_chara = towers.IsRovoraEventId(id) ? towers.GetCharaId(id) : CharaId{};
  // Hands over the function itself, so that code outside the tower can work out the power without
  // knowing the tower's tables.
  DataManager::tower_minis().base_power = PowerInTower;
}

// Being a static object, it signs up when the program starts, before an answer can arrive.
const PlayerEvents::Listener tower_parties_listener([](PlayerEvents& events) {
  events.OnTowerEvent.Add(&events, ReadTowerEvent);
});

}  // namespace

// A missing party leaves the default one, and missing lists stay empty. Numbers may come as text,
// hence the loose readers.
EventRovoraEventInfo::EventRovoraEventInfo(const Json& event) {
  if (const Json* party = event.Find("rovora_dungeon_party"))
    rovora_dungeon_party.SetRowIds(LooseInts(*party));
  for (const Json& party : DataManager::OptionalItems(event, "rovora_explore_party"))
    rovora_explore_party.push_back({LooseInt(party["slot_id"]), LooseInts(party["party_chars"])});
  for (const Json& trip : DataManager::OptionalItems(event, "rovora_explore_slot_finish_time")) {
    rovora_explore_slot_finish_time.push_back({LooseInt(trip["slot_id"]), LooseInt(trip["slot_time_no"]),
                                               LooseInt(trip["mp_boost_flag"]) == 1,
                                               trip.Get<DateTime>("finish_time")});
  }
}

int EventRovoraEventInfo::GetBasicHpOfMissionChara(int row_id) {
  const auto mini = DataManager::my_mini().GetCardInfo(row_id);
  // The sum of the entries, so 10, 20 and 30 give 60; without entries it is 0.
  return std::accumulate(mini->commu_bonus.begin(), mini->commu_bonus.end(), 0);
}

int EventRovoraEventInfo::CalcBasePower(int row_id) {
  return PowerInTower(*DataManager::my_mini().GetCardInfo(row_id));
}

// Goes from the chosen floor to its rank, and from there to the group of traits that count. It
// goes through the group's rows, so a trait that the mini has twice counts once: a group of 3, 5,
// 9 and a mini with 5, 9, 9 give 2. `selectRoomId` has to be set before.
int EventRovoraEventInfo::CalcCharacteristic(int row_id) {
  const auto mini = DataManager::my_mini().GetCardInfo(row_id);
  const auto& rank = DataManager::rovora_disaster_rank().GetInfo(
      DataManager::event_info_list().GetEventId(),
      ToInt(DataManager::rovoraEventOrdealRoomData().selectRoomId));
  return static_cast<int>(std::ranges::count_if(
      DataManager::rovora_characteristic_group().GetInfo(rank.characteristic_group_id),
      [&](const auto& row) { return std::ranges::count(mini->tokusei, row.characteristic_id) > 0; }));
}

float EventRovoraEventInfo::BonusOf(int row_id) {
  const auto mini = DataManager::my_mini().GetCardInfo(row_id);
  return DataManager::eventEffective().isMissionCharaEvent(*mini) ? mini->special_bonus : 0;
}

ExploreParty EventRovoraEventInfo::GetSlotInfo(int slot_id) const {
  return FirstWhere(rovora_explore_party, Is(&ExploreParty::slot_id, slot_id));
}

bool EventRovoraEventInfo::IsSetPartyChara(int row_id) const {
  return AnyWhere(rovora_explore_party, [&](const ExploreParty& party) {
    return std::ranges::count(party.party_chars, row_id) > 0;
  });
}

bool EventRovoraEventInfo::IsSetDungeonParty(int row_id) const {
  return std::ranges::count(rovora_dungeon_party.rowIds, row_id) > 0;
}

ExploreTrip EventRovoraEventInfo::GetSlotTimeInfo(int slot_id) const {
  return FirstWhere(rovora_explore_slot_finish_time, Is(&ExploreTrip::slot_id, slot_id));
}

// Tells a slot without a trip from one with a time, which the empty trip from `GetSlotTimeInfo`
// cannot do.
std::optional<DateTime> EventRovoraEventInfo::GetTimeInfo(int slot_id) const {
  const ExploreTrip* trip = FindWhere(rovora_explore_slot_finish_time, Is(&ExploreTrip::slot_id, slot_id));
  return trip ? std::optional(trip->finish_time) : std::nullopt;
}

int EventRovoraEventInfo::IsSlotExploring(int slot_id) const {
  const std::optional<DateTime> back = GetTimeInfo(slot_id);
  // The finish time itself counts as back: for a trip until 12:00, 11:59 gives 1 and 12:00 gives
  // 2.
  return !back ? 0 : *back <= DataManager::GetAcutalServerTime() ? 2 : 1;
}

bool EventRovoraEventInfo::HaveEndExploreSlot() const {
  const DateTime now = DataManager::GetAcutalServerTime();
  // Compares as `IsSlotExploring` does, so it is true exactly when some trip's time has been
  // reached.
  return AnyWhere(rovora_explore_slot_finish_time,
                  [&](const ExploreTrip& trip) { return trip.finish_time <= now; });
}

void EventRovoraEventInfo::SetDungeonParty(RovoraEventParty party) {
  rovora_dungeon_party = std::move(party);
  Publish();
}

void EventRovoraEventInfo::UpdateRovoraExplorePartyInfo(int slot_id, std::vector<int> party_chars) {
  // Replaces the slot's party or adds one at the end, so a slot has no second entry from here.
  const auto party = std::ranges::find(rovora_explore_party, slot_id, &ExploreParty::slot_id);
  (party == rovora_explore_party.end() ? rovora_explore_party.emplace_back() : *party) = {
      slot_id, std::move(party_chars)};
  Publish();
}

void EventRovoraEventInfo::UpdateRovoraExploreSlotFinishTime(int slot_id, int slot_time_no,
                                                             bool mp_boost_flag, DateTime finish_time) {
  // Adds without looking for an older trip of the slot. That one has to be removed first, since
  // the lookups stop at the first match.
  rovora_explore_slot_finish_time.push_back({slot_id, slot_time_no, mp_boost_flag, finish_time});
  Publish();
}

void EventRovoraEventInfo::RemoveRovoraExploreSlotFinishTime(int slot_id) {
  const auto trip = std::ranges::find(rovora_explore_slot_finish_time, slot_id, &ExploreTrip::slot_id);
  // Without a trip nothing changes, so nothing is published either.
  if (trip == rovora_explore_slot_finish_time.end()) return;
  rovora_explore_slot_finish_time.erase(trip);
  Publish();
}

// Rebuilds the copies from nothing on each call, so members who left a party and trips that were
// removed vanish from them too.
void EventRovoraEventInfo::Publish() const {
  TowerMinis& minis = DataManager::tower_minis();
  minis.dungeon_party = rovora_dungeon_party.rowIds;
  minis.explorers.clear();
  for (const ExploreParty& party : rovora_explore_party)
    minis.explorers.insert(minis.explorers.end(), party.party_chars.begin(), party.party_chars.end());
  // The lists' cell that takes a member off has the row id of an empty place.
  std::erase(minis.dungeon_party, RovoraEventParty::kEmpty);
  std::erase(minis.explorers, RovoraEventParty::kEmpty);

  // Home's badge reads the finish times from the event's own entry; entries of other kinds are
  // left alone.
  for (EventMainInfo& event : DataManager::event_info_list().list) {
    if (event.eventType != EventType::RovoraEvent) continue;
    event.explore_finish_times.clear();
    for (const ExploreTrip& trip : rovora_explore_slot_finish_time)
      event.explore_finish_times.emplace(trip.slot_id, trip.finish_time);
  }
  // Comes last, when the new finish times are already in the event list.
  LocalNotificationManager::Instance()->SetExploreNotification();
}

}  // namespace velumen

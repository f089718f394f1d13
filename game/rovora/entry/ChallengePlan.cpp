/*
 * Works out, from the event's tables and the player's state, what the screen before a climb
 * offers: the possible drops, the useful traits and the key rates. The two functions only read and
 * may be called repeatedly. Building OpenKeyRates also writes to the preferences, so a second
 * build for the same event no longer reports the same rate as new.
 */
#include "game/rovora/entry/ChallengePlan.h"

#include <algorithm>
#include <set>

#include "game/core/preferences/PreferenceLists.h"
#include "game/data/ServerClock.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/tables/RovoraDisasterTables.h"
#include "game/rovora/tables/RovoraDropTables.h"
#include "game/rovora/tables/RovoraEventDataTable.h"
#include "game/ui/traits/MiniTokuseiButton.h"

namespace velumen {

std::vector<RewardInfo> PossibleDrops(EventId event, DungeonId floor) {
  const auto& spent = DataManager::rovora_info().dungeon_data.limited_special_items;
  std::vector<RewardInfo> drops;
  for (const int chests : DataManager::rovora_event_dungeon_drop_group().GetAllId(event, floor)) {
    const std::vector<int> groups = DataManager::rovora_drop_group().GetDropGroupIds(chests);
    for (const auto& row : DataManager::rovora_drop_item().GetRovoraDropItemInfos(groups)) {
      const RewardInfo drop{row.reward_type, row.GetId()};
      // `contains` guards `at`, which throws for a type that has no spent items.
      const bool is_spent = spent.contains(drop.type) && std::ranges::count(spent.at(drop.type), drop.id) > 0;
      // A drop found in several chests is kept at its first place only, which preserves the order
      // of the chests.
      if (!is_spent && std::ranges::count(drops, drop) == 0) drops.push_back(drop);
    }
  }
  return drops;
}

std::vector<CharacteristicId> ExtractEffectiveCharacteristics(EventId event) {
  std::vector<CharacteristicId> traits =
      GetOrderTokusei(DataManager::rovora_characteristic_group().GetCharacteristicIds(
          DataManager::rovora_disaster_rank().GetCharacteristicGroupIds(event)));
  traits.insert(traits.begin(), DataManager::rovoraEventDataTable().GetEventCharacteristicId(event));
  return traits;
}

OpenKeyRates::OpenKeyRates(EventId event, const RovoraDungeonData::Info& floor) {
  using Seen = std::map<EventId, std::vector<int>>;
  Seen stored = Util::LoadDict<Seen>(PPKeys::RovoraEventOpendKeyRateId);
  std::set<int> seen(stored[event].begin(), stored[event].end());
  const bool is_late =
      DataManager::GetAcutalServerTime() >= DataManager::rovoraEventDataTable().GetKeyRateOpenTime(event);
  for (const auto& rate : DataManager::rovora_dungeon_key_rate().GetInfo(floor.key_rate_ids)) {
    // A timed rate is held back before its opening time unless the device has already noted it.
    if (rate.timed_open_flag && !is_late && !seen.contains(rate.id)) continue;
    if (seen.insert(rate.id).second && rate.timed_open_flag) has_new_one = true;
    rates.push_back(rate);
  }
  // `stored[event]` above has made an entry if there was none, so an event with nothing to note
  // compares equal and is not saved. `now` holds this event alone, so saving drops the notes of
  // other events.
  if (const Seen now{{event, {seen.begin(), seen.end()}}}; now != stored)
    Util::SaveDict(PPKeys::RovoraEventOpendKeyRateId, now);
}

}  // namespace velumen

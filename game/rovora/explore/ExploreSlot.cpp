/*
 * Answers what the exploring screens ask about a slot by combining the event's tables, the
 * player's records and choices saved on the device. A slot is no more than an id, and each
 * question is looked up anew, so nothing here can go stale. Party is the base for IsPartySet, and
 * Duration for the rewards and the saved time. CheckRovoraExploreSetting clears saved choices that
 * belong to slots of another event.
 */
#include "game/rovora/explore/ExploreSlot.h"

#include <algorithm>
#include <map>

#include "engine/values/Numbers.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/state/RovoraInfo.h"

namespace velumen {
namespace {

std::string TimeKey(int slot_id) {
  return std::string(PPKeys::RovoraExplorationTimeIdSetting) + std::to_string(slot_id);
}
std::string BoostKey(int slot_id) {
  return std::string(PPKeys::RovoraExplorationBoostSetting) + std::to_string(slot_id);
}

}  // namespace

std::vector<ExploreSlot> ExploreSlot::All() {
  auto rows = DataManager::rovoraExploreSlotTable().GetInfoList();
  if (rows.empty()) return {{1}, {2}, {3}};
  // Slot type descending, then id ascending, by swapping a and b for the type. Ids 1, 2 and 3 with
  // types 0, 0 and 1 come out as 3, 1, 2.
  std::ranges::sort(rows, [](const auto& a, const auto& b) {
    return std::tie(b.slot_type, a.slot_id) < std::tie(a.slot_type, b.slot_id);
  });
  std::vector<ExploreSlot> slots;
  for (const auto& row : rows) slots.push_back({row.slot_id});
  return slots;
}

const std::string& ExploreSlot::Name() const { return DataManager::rovoraExploreSlotTable().GetSlotName(id); }

bool ExploreSlot::IsBeastSlot() const {
  return DataManager::rovoraExploreSlotTable().GetSlotInfo(id).slot_type == 1;
}

std::vector<int> ExploreSlot::Party() const {
  std::vector<int> party = DataManager::eventRovoraEventInfo().GetPartyChars(id);
  // Fixes the length whatever was recorded: missing places become -1 and surplus ones are cut. A
  // recorded party of one in a plain slot becomes that one and two times -1.
  party.resize(IsBeastSlot() ? 1 : 3, -1);
  // Somebody may have been sent away since.
  for (int& row_id : party) {
    // A card whose own row id is 0 stands for one the player does not have, so its place becomes
    // empty and IsPartySet turns false.
    if (DataManager::my_mini().GetCardInfo(row_id)->row_id == 0) row_id = -1;
  }
  return party;
}

bool ExploreSlot::IsPartySet() const { return std::ranges::count(Party(), -1) == 0; }

// Asks for rarity ssr or higher in every slot; the beast's slot also demands the event's
// character. It does not look at whether the mini character is already exploring elsewhere.
bool ExploreSlot::HaveConditionsCharacter() const {
  return std::ranges::any_of(DataManager::my_mini().GetAll(), [this](const auto& mini) {
    const MissionCharacterTable::Info& row = DataManager::mission_character_table().GetInfo(mini->card_id);
    return row.rarity >= Rarity::ssr && (!IsBeastSlot() || row.chara_id == TowerEventData().character_id);
  });
}

ExploreSlotType ExploreSlot::State() const {
  return ExploreSlotType{DataManager::eventRovoraEventInfo().IsSlotExploring(id)};
}

RovoraExploreSlotFinishTimeInfo ExploreSlot::Running() const {
  return DataManager::eventRovoraEventInfo().GetSlotTimeInfo(id);
}

std::optional<int> ExploreSlot::CollectionsLeft() const {
  const int limit = DataManager::rovoraExploreSlotTable().GetRewardCountLimit(id);
  if (limit == RovoraExploreSlotTable::kNoLimit) return std::nullopt;
  // Kept from going below zero, because IsOverLimit compares with exactly 0: a limit of 3 with 4
  // collections gives 0, not -1. A slot without a limit returns nullopt, which never equals 0.
  return std::max(limit - DataManager::rovora_info().GetExploreGetRewardCount(id), 0);
}

const ExploreDuration& ExploreSlot::Duration(int slot_time_no) const {
  return DataManager::rovoraExploreSlotTimeTable().GetSlotTimeDateInfo(id, slot_time_no);
}

// Coming back at the very moment the event ends is still in time, as the comparison is strict.
bool ExploreSlot::EndsTooLate(const ExploreDuration& duration) {
  return DataManager::GetAcutalServerTime().AddMinutes(duration.explore_time_minutes) >
         DataManager::event_table().GetEventEnd(TowerEventData().event_id);
}

ExploreRewards ExploreSlot::ExpectedRewards(int slot_time_no, bool boosted) const {
  const ExploreDuration& row = Duration(slot_time_no);
  // Single precision, step by step, as the server reckons it.
  const float bonus = boosted ? row.mp_reward_prob * 0.01f : 0;
  // A boost of 50 gives a rate of 1.5, so 5 keys become 7.5 and are rounded to 8. Without a boost
  // the rate is 1 and the amounts stay as they are.
  const float rate = bonus + 1;
  const auto times_rate = [rate](int amount) { return RoundHalfAway(static_cast<float>(amount) * rate); };
  return {times_rate(row.rovora_key_count), times_rate(row.user_exp),
          IsBeastSlot() ? times_rate(row.sympathy_exp) : 0};
}

int ExploreSlot::SavedTimeNo() const {
  const int saved = Util::LoadInt(TimeKey(id), 1);
  // The saved number may come from a table that has since changed. It is used only if it is
  // positive and its row bears the same number; otherwise the choice falls back to 1.
  return Duration(saved).slot_time_no == saved && saved > 0 ? saved : 1;
}

bool ExploreSlot::SavedBoost() const { return Util::LoadInt(BoostKey(id)) == 1; }

void ExploreSlot::SaveTimeNo(int slot_time_no) const { Util::SaveInt(TimeKey(id), slot_time_no); }

void ExploreSlot::SaveBoost(bool on) const { Util::SaveInt(BoostKey(id), on); }

void ExploreSlot::CheckRovoraExploreSetting() {
  using Names = std::map<int, std::string>;
  Names now;
  for (const auto& row : DataManager::rovoraExploreSlotTable().GetInfoList())
    now[row.slot_id] = row.slot_name;
  for (const auto& [slot_id, name] : Util::LoadDict<Names>(PPKeys::RovoraExplorationPreviousIDs)) {
    // Both id and name must match. If slot 2 was saved as "Cave" and is now "Lake", its time and
    // boost are deleted, while an unchanged slot 1 keeps its own.
    if (now.contains(slot_id) && now[slot_id] == name) continue;
    Util::Delete(TimeKey(slot_id));
    Util::Delete(BoostKey(slot_id));
  }
  // Must come after the loop, which compares with the former list; saved earlier, the list would
  // match itself and nothing would be forgotten.
  Util::SaveDict(PPKeys::RovoraExplorationPreviousIDs, now);
}

}  // namespace velumen

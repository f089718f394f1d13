/*
 * Works out a bonus card as plain data and draws nothing. The constructor finds today's number,
 * cuts out the stretch of days to show and fills its slots, asking BoxRarity about days with
 * several rewards and MarkOf about the stamps. StampCardBackground separately picks a picture
 * name, using the caller's test for existence. Days count from 1 throughout, so lists are read at
 * day - 1.
 */
#include "game/loginbonus/screens/StampCard.h"

#include <algorithm>

#include "game/data/tables/rewards/ItemTable.h"
#include "game/loginbonus/screens/BonusScreen.h"

namespace velumen {
namespace {

// The day needs at least one reward, as std::ranges::min has no result for an empty range. A
// rarity given for the day beats that of the item with the lowest id; anything outside 1 to 4
// becomes 1.
int BoxRarity(const EventLoginBonusInfo& bonus, int day) {
  const RewardInfo first = std::ranges::min(bonus.event_login_reward_info[day - 1], {}, &RewardInfo::id);
  int rarity = 1;
  if (first.type == RewardType::item)
    rarity = static_cast<int>(DataManager::item_table().GetInfo(ItemID{first.id}).rarity);
  if (const auto told = bonus.event_present_box_rarity.find(day);
      told != bonus.event_present_box_rarity.end())
    rarity = static_cast<int>(told->second);
  return rarity >= 1 && rarity <= 4 ? rarity : 1;
}

// Today is tested before the flags, so it is never Stamped. With today 3 and no flag set, day 2 is
// Missed for EventFixedDate but Stamped for the other two types.
StampCard::Mark MarkOf(const EventLoginBonusInfo& bonus, int day, int today) {
  using enum StampCard::Mark;
  const int type = bonus.login_bonus_type;
  if (type < StampCard::Event || type > StampCard::EventFixedDate) return None;
  if (day == today) return Today;
  if (type != StampCard::EventFixedDate) return day < today ? Stamped : None;
  if (day <= std::ssize(bonus.get_reward_flags) && bonus.get_reward_flags[day - 1] == 1) return Stamped;
  return day < today ? Missed : None;
}

}  // namespace

StampCard::StampCard(const EventLoginBonusInfo& bonus)
    : is_one_day(bonus.max_day == 1), is_dated(bonus.login_bonus_type == EventFixedDate) {
  const auto& rewards = bonus.event_login_reward_info;
  const int days = std::ssize(rewards);
  const int today =
      is_dated || bonus.login_bonus_type == OldFixedDate ? bonus.current_event_day : bonus.event_login_day;
  if (today >= 1 && today <= days) todays_rewards = rewards[today - 1];
  if (days == 0) return;

  // Day 11 of 14 starts the card after day 8, leaving six slots: three in each row, at places 0 to
  // 2 and 4 to 6. The clamp needs at least one day, hence the return above.
  const int before = is_one_day ? 0 : (std::clamp(today, 1, days) - 1) / kSlots * kSlots;
  const int count = std::min<int>(is_one_day ? std::ssize(rewards[0]) : days - before, kSlots);
  is_single_row = count < (is_one_day ? 3 : 5);
  // An odd count puts the extra slot in the first row for days, but in the second for the rewards
  // of a single day.
  const int in_first_row = is_single_row ? count : is_one_day ? count / 2 : (count + 1) / 2;
  for (int i = 0; i < count; ++i) {
    Slot& slot = slots.emplace_back(Slot{.place = i < in_first_row ? i : i - in_first_row + kSlotsInRow});
    if (is_one_day) {
      slot.reward = rewards[0][i];
      continue;
    }
    const int day = before + i + 1;
    if (day <= std::ssize(bonus.day_name)) slot.label = bonus.day_name[day - 1];
    if (rewards[day - 1].size() == 1) slot.reward = rewards[day - 1][0];
    if (rewards[day - 1].size() > 1) slot.box_rarity = BoxRarity(bonus, day);
    slot.mark = MarkOf(bonus, day, today);
    slot.is_reached = slot.mark != Mark::None && day <= today;
  }
}

std::string StampCardBackground(const EventLoginBonusInfo& bonus,
                                const std::function<bool(const std::string&)>& exists) {
  enum { kPlain, kLatest, kTodayOrFirst };
  const std::string plain = BonusBackgroundName(bonus.login_bonus_id);
  const auto of_day = [&](int day) { return plain + "_" + std::to_string(day); };
  if (bonus.image_type == kPlain) return plain;
  // On day 5 with pictures for days 1 and 3, kLatest walks back to 3 while kTodayOrFirst falls to
  // 1. Day 1 is taken without asking whether it exists.
  int day = std::min(bonus.event_login_day, bonus.max_day);
  if (bonus.image_type == kTodayOrFirst && !exists(of_day(day))) day = 1;
  while (bonus.image_type == kLatest && day > 1 && !exists(of_day(day))) --day;
  return of_day(day);
}

}  // namespace velumen

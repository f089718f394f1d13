/*
 * Sorts the login answer into records for the kinds of bonus and a list of the kinds to show. The
 * constructor reads the parts that are present and queues their kinds; prizes are looked up as
 * reward groups in the device's tables. A caller can then walk the list with GetShowLoginBonusType
 * or GetNextLoginBonusType until None comes. The login story is apart from that walk: its id is
 * compared with the last one read, which is saved in the preferences.
 */
#include "game/data/player/daily/LoginBonusInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/daily/ReadNews.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

// The server's numbers for kinds of bonus, and for the pictures of two.
constexpr int kRepeatingType = 5, kSelectionType = 16;
constexpr int kStartDashId = 8, kComebackId = 9;

constexpr std::size_t kDailyPlaces = 3;
constexpr int kComebackMoreDays = 8;
// The upper limit for max_day, which decides how many names and flags ReadEvent builds.
constexpr int kMostDays = 1000;

using Rewards = std::vector<RewardInfo>;

/// The server may know a group that this device's tables lack. That must not keep the player from home.
Rewards RewardsOf(const Json& group_id, std::string_view name = "reward group id") {
  const int id = group_id.As<int>();
  // Zero or less stands for no group and brings no warning; an unknown or empty group does.
  if (id <= 0) return {};
  Rewards rewards = DataManager::reward_group_table().GetInfo(RewardGroupId(id)).info;
  if (rewards.empty()) {
    const std::string complaint = Format("{0}{1} が存在しないか何も設定されていない", id, name);
    log::Warning(complaint);
    ErrorManager::Instance()->DisplayLog(complaint);
  }
  return rewards;
}

RewardInfo FirstRewardOf(const Json& group_id) {
  const Rewards rewards = RewardsOf(group_id);
  return rewards.empty() ? RewardInfo() : rewards.front();
}

/// "Day 1" and so on, or the dates from `start` on.
std::vector<std::string> DayNames(int days, DateTime start = {}) {
  std::vector<std::string> names;
  for (int day = 0; day < days; ++day) {
    // With a start on 30 December, three days give 12/30, 12/31 and 1/1; without a start they are
    // numbered from 1.
    names.push_back(start == DateTime() ? Localized("DATA_MANAGER_DAY_NUM", day + 1)
                                        : start.AddDays(day).ToString("M/d"));
  }
  return names;
}

void ReadPrizes(const Json& data, std::size_t lists, EventLoginBonusInfo& bonus) {
  for (std::size_t day = 0; day < lists; ++day) {
    // A day without rewards still gets an empty list, so that index 0 stays the first day, index 1
    // the second.
    bonus.event_login_reward_info.push_back(RewardsOf(data["reward_group_ids"][day]));
  }
  const Json* boxes = data.Find("present_box_rarities");
  if (!boxes || boxes->Size() == 0) return;
  for (const auto& [day, rarity] : boxes->Members())
    bonus.event_present_box_rarity[ParseInt(day)] = rarity.As<Rarity>();
}

EventLoginBonusInfo CountingDays(int login_bonus_id, int days, int login_day) {
  return {.login_bonus_type = kRepeatingType,
          .login_bonus_id = login_bonus_id,
          .max_day = days,
          .day_name = DayNames(days),
          .event_login_day = login_day,
          .current_event_day = login_day};
}

EventLoginBonusInfo ReadStartDash(const Json& data, int login_bonus_id, int login_day) {
  const int days = static_cast<int>(data["reward_group_ids"].Size());
  EventLoginBonusInfo bonus = CountingDays(login_bonus_id, days, login_day);
  bonus.is_start_dash = true;
  ReadPrizes(data, days, bonus);
  // On login day 3 of 7 the first three flags are set and the other four are not.
  for (int day = 0; day < days; ++day) bonus.get_reward_flags.push_back(day < login_day);
  return bonus;
}

EventLoginBonusInfo ReadComebackMore(const Json& data) {
  // Goes by way of text, so a number and a numeral in quotes both work; what cannot be parsed
  // becomes 0.
  const auto number = [&](std::string_view key) { return TryParseInt(data[key].ToText()).value_or(0); };
  EventLoginBonusInfo bonus = CountingDays(number("login_bonus_id"), kComebackMoreDays, number("login_day"));
  const std::size_t lists = data["reward_group_ids"].Size();
  // A wrong count is logged but not refused, and the bonus is still read.
  if (lists != kComebackMoreDays) {
    log::Error(
        Format("comeback_moreのreward_group_idsの数が{0}ではありません。(event_reward_group_id.Length:{1})",
               kComebackMoreDays, lists));
  }
  ReadPrizes(data, lists, bonus);
  // With 6 lists two empty ones are added, so that each of the eight days has an entry. A longer
  // answer keeps its extra lists.
  if (lists < kComebackMoreDays) bonus.event_login_reward_info.resize(kComebackMoreDays);
  return bonus;
}

PassDailyLoginBonusInfo ReadPass(const Json& data) {
  const Rewards rewards = RewardsOf(data["reward_group_id"], "pass_daily_reward_group_id");
  // A pass without known rewards becomes an empty record, which the constructor still appends.
  if (rewards.empty()) return {};
  return {ReplaceAll(data.Get<std::string>("mana_shop_name"), "<br>", "\n"), rewards};
}

}  // namespace

LoginBonusInfo::LoginBonusInfo(const Json& data) : login_story_id(data.Get("login_story_id", 0)) {
  using enum LoginBonusType;
  // Finding the key is enough to queue the kind, whatever the part holds.
  const auto granted = [&](std::string_view key, LoginBonusType type) {
    const Json* bonus = data.Find(key);
    if (bonus) Queue(type);
    return bonus;
  };
  // Must come before start_dash, which takes its day from the actual_day that ReadDaily sets.
  if (const Json* bonus = granted("daily", Dairy)) ReadDaily(*bonus);
  if (const Json* bonus = granted("birthday", Birthday)) {
    birthday_login_reward_info = FirstRewardOf((*bonus)["reward_group_id"]);
  }
  if (const Json* bonus = granted("special", Special)) {
    special_login_reward_info = FirstRewardOf((*bonus)["reward_group_id"]);
  }
  if (const Json* bonus = granted("welcome", Welcome)) {
    welcome_login_reward_info = RewardsOf((*bonus)["reward_group_id"]);
  }
  if (const Json* bonus = granted("start_dash", StartDash)) {
    start_dash_login_bonus_info = ReadStartDash(*bonus, kStartDashId, actual_day);
  }
  if (const Json* bonus = granted("comeback", Comeback)) {
    comeback_login_bonus_info = ReadStartDash(*bonus, kComebackId, bonus->Get<int>("login_day"));
  }
  if (const Json* bonus = granted("comeback_more", ComebackMore)) {
    comeback_more_login_bonus_info = ReadComebackMore(*bonus);
  }
  if (data.Has("voice")) {
    Queue(Voice);
    // This part is kept as it came, for GetLoginBonusAssetsInfo to find by its type.
    loginBonusAssetsInfo.push_back({Voice, data["voice"]});
  }
  for (const Json& entry : DataManager::OptionalItems(data, "event")) ReadEvent(entry);
  for (const Json& pass : DataManager::OptionalItems(data, "limited_pass")) {
    pass_daily_login_bonus_info.push_back(ReadPass(pass));
  }
}

void LoginBonusInfo::ReadDaily(const Json& daily) {
  actual_day = special_login_day = daily.Get<int>("new_login_day");
  for (std::size_t place = 0; place < kDailyPlaces; ++place) {
    normal_login_reward_info.push_back(FirstRewardOf(daily["reward_group_ids"][place]));
  }
}

void LoginBonusInfo::ReadEvent(const Json& entry) {
  const int days = entry.Get<int>("max_day");
  // Thrown before the names and flags are built, so a negative or huge number cannot drive those
  // loops.
  if (days < 0 || days > kMostDays) throw JsonError("max_day: no bonus lasts that long");
  EventLoginBonusInfo bonus{.login_bonus_type = entry.Get<int>("type"),
                            .login_bonus_id = entry.Get<int>("login_bonus_id"),
                            .max_day = days,
                            .day_name = DayNames(days, entry.Get("start_day", DateTime())),
                            .event_login_day = entry.Get("event_login_day", 0),
                            .current_event_day = entry.Get("current_event_day", 0),
                            .image_type = entry.Get("image_type", 0)};
  const bool is_selection = bonus.login_bonus_type == kSelectionType;
  // A selection has a single list of prizes, however many days it lasts.
  ReadPrizes(entry, is_selection ? 1 : days, bonus);
  // In a repeating bonus of 7 days, day 7 stays 7, day 8 becomes 1 and day 14 becomes 7. Asking
  // for days above 0 also keeps the remainder from dividing by zero.
  if (bonus.login_bonus_type == kRepeatingType && days > 0 && bonus.event_login_day > 0) {
    bonus.event_login_day = (bonus.event_login_day - 1) % days + 1;
  }
  const Json* received = entry.Find("get_reward_flags");
  // If the answer has no flags, each day gets 0, so the list is still max_day long.
  for (int day = 0; day < days; ++day)
    bonus.get_reward_flags.push_back(received ? (*received)[day].As<int>() : 0);

  Queue(is_selection ? LoginBonusType::Select : LoginBonusType::Event);
  if (is_selection) {
    // A later selection replaces an earlier one, whereas events are collected in a list.
    select_login_bonus_info = std::move(bonus);
  } else if (bonus.login_bonus_type > 0) {
    event_login_bonus_info.push_back(std::move(bonus));
  }
}

void LoginBonusInfo::Queue(LoginBonusType type) {
  // Each kind once: the walk goes from kind to kind, and would never get past one that stood there twice.
  if (IsShowLoginBonusType(type)) return;
  // Inserting at the lower bound keeps the list in the order of the enum's values, which the
  // binary search in IsShowLoginBonusType needs.
  show_login_type_list.insert(std::ranges::lower_bound(show_login_type_list, type), type);
}

bool LoginBonusInfo::HasReadLoginStory() const {
  return !HasLoginStory() || login_story_id == DataManager::readLoginStoryId();
}

void LoginBonusInfo::SetLoginStoryRead() const {
  // The exchange sets the id in memory and returns the old one, so the preferences are written
  // only when the id has changed.
  if (std::exchange(DataManager::readLoginStoryId(), login_story_id) == login_story_id) return;
  Util::SaveString(PPKeys::LOGIN_STORY_READ, std::to_string(login_story_id));
  Util::Save();
}

bool LoginBonusInfo::IsShowLoginBonusType(LoginBonusType type) const {
  return std::ranges::binary_search(show_login_type_list, type);
}

LoginBonusType LoginBonusInfo::GetShowLoginBonusType(int index) const {
  // An index outside the list gives None, which is how GetNextLoginBonusType ends the walk.
  return index >= 0 && index < std::ssize(show_login_type_list) ? show_login_type_list[index]
                                                                : LoginBonusType::None;
}

LoginBonusType LoginBonusInfo::GetNextLoginBonusType(LoginBonusType type) const {
  const auto shown = std::ranges::find(show_login_type_list, type);
  // A kind that is not in the list leads to the first one, so None can start the walk. With Dairy
  // and Special queued, Dairy gives Special and Special gives None.
  return GetShowLoginBonusType(
      shown == show_login_type_list.end() ? 0 : shown - show_login_type_list.begin() + 1);
}

LoginBonusAssetsInfo LoginBonusInfo::GetLoginBonusAssetsInfo(LoginBonusType type) const {
  const auto found = std::ranges::find(loginBonusAssetsInfo, type, &LoginBonusAssetsInfo::Type);
  // A kind without an entry gets a default record, so the caller need not ask beforehand.
  return found == loginBonusAssetsInfo.end() ? LoginBonusAssetsInfo() : *found;
}

}  // namespace velumen

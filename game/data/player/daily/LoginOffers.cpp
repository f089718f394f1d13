/*
 * Reads the login's offers from JSON and works out from the server's clock whether and for how
 * long they run. Each anniversary first lets AnniversaryPeriod take the dates, then reads its own
 * fields. The selections go into a map by group, which accepts each group once.
 */
#include "game/data/player/daily/LoginOffers.h"

#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"

namespace velumen {
namespace {

// Drops the time of day first: from 23:00 to 01:00 of the next day is 1, not 0. It is negative if
// `to` lies on an earlier day.
int CalendarDays(DateTime from, DateTime to) { return (to.Date() - from.Date()).Days(); }

// Takes three ids at most. If fewer are told, the remaining places keep what they held.
template <class Id>
void ReadThreeIds(const Json& data, std::string_view key, std::array<Id, 3>& ids) {
  const Json::ItemList& told = DataManager::OptionalItems(data, key);
  for (std::size_t at = 0; at < told.size() && at < ids.size(); ++at) ids[at] = told[at].As<Id>();
}

}  // namespace

AnniversaryPeriod::AnniversaryPeriod(const Json& data)
    : start_time(data.Get("start_time", DateTime())), end_time(data.Get("end_time", DateTime())) {}

// An end time that was not told stays the default DateTime and means that there is no such
// anniversary.
bool AnniversaryPeriod::IsAnniversaryLogbo() const {
  return !already_start && end_time != DateTime() && end_time > DataManager::GetAcutalServerTime();
}

AnniversaryLoginBonusInfo::AnniversaryLoginBonusInfo(const Json& data) : AnniversaryPeriod(data) {
  ReadThreeIds(data, "char_ids", chara_ids);
}

void AnniversaryLoginBonusInfo::UpdateRewardGroupIds(const Json& answer) {
  ReadThreeIds(answer, "reward_group_ids", reward_group_ids);
}

int AnniversaryLoginBonusInfo::GetCountDownDay() const {
  return CalendarDays(DataManager::GetAcutalServerTime(), end_time);
}

// Without a start time there is nothing to count from, hence 0.
int AnniversaryLoginBonusInfo::GetElapsedDay() const {
  return start_time == DateTime() ? 0 : CalendarDays(start_time, DataManager::GetAcutalServerTime());
}

Anniv2ndLoginBonusInfo::Anniv2ndLoginBonusInfo(const Json& data)
    : AnniversaryPeriod(data),
      login_day(data.Get<int>("login_day")),
      skip_flag(data.Get<bool>("skip_flag")) {}

AnnivDayLoginBonusInfo::AnnivDayLoginBonusInfo(const Json& data)
    : AnniversaryPeriod(data),
      login_day(data.Get<int>("login_day")),
      rewardGroupList(ReadBoxPresents(DataManager::OptionalItems(data, "box_presents"))) {}

// Both the first and the last day count. From the 1st to the 7th there are 6 + 1 = 7 days, so
// login day 3 leaves 4 and login day 7 leaves 0.
int AnnivDayLoginBonusInfo::RemainingDays() const {
  return CalendarDays(start_time, end_time) + 1 - std::max(login_day, 0);
}

// A present without an item adds no group, so a group's index may differ from its present's.
std::vector<RewardGroup> ReadBoxPresents(const Json::ItemList& presents) {
  std::vector<RewardGroup> groups;
  for (const Json& present : presents) {
    if (const Json* item = present.Find("item")) groups.push_back({{DataManager::ParseRewardInfo(*item)}});
  }
  return groups;
}

SelectionLoginBonusApi::SelectionLoginBonusApi(const Json& groups) {
  for (const Json& data : groups.Items()) {
    const LoginBonusSelectionsApi group{data.Get<LoginBonusGroupId>("login_group_id"),
                                        data.Get<LoginBonusGroupSelectionType>("type2"),
                                        data.Get<int>("login_day"), data.Get<DateTime>("end_time")};
    if (!loginBonusSelections.emplace(group.LoginGroupId, group).second)
      throw JsonError("login_bonus_selections: a group stands in it twice");
  }
}

}  // namespace velumen

/*
 * Feeds hand-written home answers to the LoginBonusInfo constructor and compares the queue and the
 * reward data that it builds from them. Rewards come from the real reward group table, so
 * expectations name groups by id instead of spelling out their contents. The last test goes on to
 * the preferences and checks that what was read outlives the records in memory.
 */
#include "game/core/preferences/Preferences.h"
#include "game/data/player/daily/LoginBonusInfo.h"
#include "game/data/player/daily/ReadNews.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/tables/rewards/RewardGroupTable.h"

namespace velumen {
namespace {

using enum LoginBonusType;

class LoginBonusInfoTest : public PlayerFixture {
 protected:
  static std::vector<RewardInfo> Group(int id) {
    return DataManager::reward_group_table().GetInfo(RewardGroupId(id)).info;
  }

  // Follows the queue from index 0 through each next kind until None. The limit of 20 matters
  // because a kind that is not in the queue is followed by the first one: a wrong queue could go
  // round forever, and so it ends in a failed comparison instead.
  static std::vector<LoginBonusType> Walk(const LoginBonusInfo& bonus) {
    std::vector<LoginBonusType> shown;
    for (auto type = bonus.GetShowLoginBonusType(0); type != None && shown.size() < 20;
         type = bonus.GetNextLoginBonusType(type)) {
      shown.push_back(type);
    }
    return shown;
  }
};

TEST_F(LoginBonusInfoTest, ShowsEachKindOnceInItsOrder) {
  // The answer names its bonuses in another order than they are shown: "special" stands first here
  // and comes last in the walk. Both events are of type 16, which goes to the select bonus and not
  // to the event list; the second one, with group 6, is the one that remains.
  LoginBonusInfo bonus(Parse(R"({"special": {"reward_group_id": 1}, "voice": {"id": 3},
      "event": [{"type": 16, "login_bonus_id": 1, "max_day": 1, "reward_group_ids": [1]},
                {"type": 16, "login_bonus_id": 2, "max_day": 3, "reward_group_ids": [6]}],
      "daily": {"new_login_day": 2, "reward_group_ids": [0, 6, 0]},
      "comeback": {"login_day": 1, "reward_group_ids": [1]}})"));
  EXPECT_EQ(Walk(bonus), (std::vector{Comeback, Dairy, Voice, Select, Special}));
  // An id of 0 keeps its place as an empty reward, so three ids give three places.
  EXPECT_EQ(bonus.normal_login_reward_info, (std::vector<RewardInfo>{{}, Group(6).at(0), {}}));
  EXPECT_EQ(bonus.select_login_bonus_info.event_login_reward_info, std::vector(1, Group(6)));
  EXPECT_TRUE(bonus.event_login_bonus_info.empty());
  EXPECT_EQ(bonus.GetLoginBonusAssetsInfo(Voice).Data.Get<int>("id"), 3);
  // The first call sets the flag that makes the second one false, although the queue is still
  // full.
  EXPECT_TRUE(bonus.HasBonus());
  EXPECT_FALSE(bonus.HasBonus());
}

TEST_F(LoginBonusInfoTest, ARepeatingBonusFoldsItsDayAndADatedOneNamesItsDays) {
  // With a max_day of 2, day 3 begins the second round and becomes 1, while 2 stays 2 and 0 stays
  // 0.
  for (const auto& [day, folded] : {std::pair{0, 0}, {2, 2}, {3, 1}}) {
    Json data = Parse(R"({"event": [{"type": 5, "login_bonus_id": 1, "max_day": 2, "reward_group_ids": [1, 6],
                                     "start_day": "2026-03-31", "present_box_rarities": {"2": 3}}]})");
    data["event"].Items()[0].Set("event_login_day", day);
    const EventLoginBonusInfo event = LoginBonusInfo(data).event_login_bonus_info.at(0);
    EXPECT_EQ(event.event_login_day, folded);
    // The two days cross the end of a month, so the names must come from real dates: the day after
    // 3/31 is 4/1, not 3/32.
    EXPECT_EQ(event.day_name, (std::vector<std::string>{"3/31", "4/1"}));
    EXPECT_EQ(event.event_present_box_rarity.at(2), Rarity::sr);
  }
}

TEST_F(LoginBonusInfoTest, UnknownGroupsAndDaysBeyondTheLastDoNotKeepThePlayerFromHome) {
  const LoginBonusInfo bonus(Parse(R"({"daily": {"new_login_day": 9, "reward_group_ids": [1, 1, 999999]},
      "birthday": {"reward_group_id": 999999}, "start_dash": {"reward_group_ids": [1, 999999]},
      "comeback_more": {"login_bonus_id": "12", "login_day": "soon", "reward_group_ids": [1]},
      "limited_pass": [{"reward_group_id": 999999, "mana_shop_name": "a"}, {"reward_group_id": 1, "mana_shop_name": "a<br>b"}]})"));
  // The day "soon" is no number; the error names the bonus it stood in, and the rest of that bonus
  // is still read, such as the id 12 from the text "12".
  EXPECT_NE(TakeErrors().find("comeback_more"), std::string::npos);
  EXPECT_EQ(bonus.birthday_login_reward_info, RewardInfo());
  EXPECT_EQ(bonus.start_dash_login_bonus_info.get_reward_flags, (Ints{1, 1}));
  EXPECT_EQ(bonus.comeback_more_login_bonus_info.login_bonus_id, 12);
  EXPECT_EQ(bonus.comeback_more_login_bonus_info.event_login_reward_info.size(), 8u);
  // The pass with the unknown group stays in the list as an empty entry, so the second pass keeps
  // index 1.
  EXPECT_EQ(bonus.pass_daily_login_bonus_info.at(0).product_name, "");
  EXPECT_EQ(bonus.pass_daily_login_bonus_info.at(1).product_name, "a\nb");
}

TEST_F(LoginBonusInfoTest, WhatWasReadStaysReadAtTheNextStart) {
  const LoginBonusInfo bonus(Parse(R"({"login_story_id": 1012})"));
  EXPECT_FALSE(bonus.HasReadLoginStory());
  bonus.SetLoginStoryRead();
  // Wipes the record in memory, so that the story can only count as read if the call above has
  // stored it.
  DataManager::readLoginStoryId() = 0;
  Util::SaveString(PPKeys::HOMENEWSREAD, "12#oops#20");
  DataManager::LoadReadNewsList();
  EXPECT_TRUE(bonus.HasReadLoginStory());
  EXPECT_EQ(DataManager::readNewsList(), (Ints{12, 20}));
}

}  // namespace

}  // namespace velumen

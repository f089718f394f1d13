/*
 * Asks a test server for its home on chosen days and checks what the answer tells. Each test asks
 * once at the starting time, then moves the clock with SetNow and asks again. The first test
 * compares the free stones in the told groups with those the player holds; the others look at card
 * room and at which kinds of bonus come on which day.
 */
#include "sample/server/books/Reward.h"
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

using SampleBonuses = ServerFixture;

TEST_F(SampleBonuses, WhatIsShownIsGivenOnce) {
  const auto stones = [](const Json& home) { return home["user"]["items"].Get<int>("2"); };
  const int before = stones(Ask("game/home"));
  server->SetNow({2026, 12, 27, 9});
  const Json home = Ask("game/home");
  const Json& bonus = home["login_bonus"];
  const Json& card = bonus["event"][0];
  ASSERT_EQ(card.Get<int>("event_login_day"), 3);
  int shown = 0;
  // Today's group is the middle one of the daily three, and index 2 on the card belongs to day 3,
  // asserted above.
  for (const Json& group : {bonus["daily"]["reward_group_ids"][1], card["reward_group_ids"][2],
                            bonus["limited_pass"][0]["reward_group_id"]}) {
    for (const Reward& reward : RewardsOf(group.As<int>()))
      shown += reward.id == kFreeStones ? reward.count : 0;
  }
  // Without this the next check would also pass if nothing were told and nothing given.
  EXPECT_GT(shown, 0);
  EXPECT_EQ(stones(home), before + shown);
  // A second home on the same day must not give again.
  EXPECT_EQ(stones(Ask("game/home")), before + shown);
}

TEST_F(SampleBonuses, AnAnniversaryMakesRoomForCardsOnce) {
  const int room = Ask("game/home")["user"]["params"].Get<int>("max_character_cards");
  server->SetNow({2027, 7, 5, 12});
  const Json told = Ask("game/home")["user"]["params"];
  EXPECT_EQ(told["max_chara_slot_present"].Get<int>("anniv_num"), 1);
  EXPECT_EQ(told.Get<int>("max_character_cards"), room + 10);
  server->SetNow({2027, 7, 6, 12});
  const Json later = Ask("game/home")["user"]["params"];
  // The notice is gone a day later, but the ten places stay.
  EXPECT_FALSE(later.Has("max_chara_slot_present"));
  EXPECT_EQ(later.Get<int>("max_character_cards"), room + 10);
}

TEST_F(SampleBonuses, EachKindHasItsDays) {
  Ask("game/home");
  // The cases share one server and run in order, so the gaps between them matter: 13 March comes
  // 58 days after 14 January, which is long enough for "comeback_more", while 13 January comes one
  // day after the case before it.
  const struct {
    DateTime day;
    const char* key;
    bool comes;
  } cases[] = {{{2027, 1, 12, 13}, "comeback", true},     {{2027, 1, 13, 9}, "comeback_more", false},
               {{2027, 1, 14, 9}, "limited_pass", false}, {{2027, 3, 13, 9}, "comeback_more", true},
               {{2027, 3, 14, 9}, "birthday", true},      {{2027, 3, 15, 9}, "birthday", false},
               {{2027, 11, 10, 9}, "voice", true},        {{2027, 11, 14, 9}, "special", true}};
  for (const auto& each : cases) {
    server->SetNow(each.day);
    EXPECT_EQ(Ask("game/home")["login_bonus"].Has(each.key), each.comes) << each.day.ToString();
  }
}

}  // namespace
}  // namespace velumen::sample

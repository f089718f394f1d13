#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

using SampleHome = ServerFixture;

TEST_F(SampleHome, DatesAreTrueOnWhateverDayItBegins) {
  server->SetNow({2028, 3, 1, 2, 30});  // a Wednesday, whose game day is still the Tuesday
  const Json home = Ask("game/home");
  const Json& user = home["user"];
  EXPECT_EQ(user["params"].Get<DateTime>("tp_next_recover_time"), DateTime(2028, 3, 1, 2, 33));
  EXPECT_EQ(user["tasks"][0].Get<DateTime>("achieved_end_time"), DateTime(2028, 3, 1, 4));
  EXPECT_EQ(user["sage_league_status"].Get<DateTime>("week_end_time"), DateTime(2028, 3, 6, 4));
  EXPECT_EQ(home["news"][0].Get<std::string>("start_time"), "2028/02/27 12:00");
  EXPECT_EQ(home["events"][0].Get<DateTime>("event_prepare_end_time"), DateTime(2027, 6, 28, 3, 59, 59));
}

TEST_F(SampleHome, SpeaksTheCallersLanguageButLeavesThePlayersWordsAlone) {
  language = "chs";
  const Json home = Ask("game/home");
  EXPECT_NE(home.Dump().find("去召唤"), std::string::npos);
  EXPECT_EQ(home["user"]["data"].Get<std::string>("player_name"), "小滿");
  EXPECT_EQ(home["user"]["training_parties"][1].Get<std::string>("name"), "星象課");
  language = "cht";
  EXPECT_NE(Ask("game/home").Dump().find("去召喚"), std::string::npos);
}

TEST_F(SampleHome, NewsAreToldOnceAndStaminaReturns) {
  const Json first = Ask("game/home");
  EXPECT_TRUE(first.Has("login_bonus") && first.Has("!title") && first["user"].Has("exchange_item_info"));

  server->SetNow({2026, 12, 26, 12, 30});
  const Json second = Ask("game/home");
  EXPECT_FALSE(second.Has("login_bonus") || second.Has("!title") || second["user"].Has("exchange_item_info"));
  const Json& params = second["user"]["params"];
  EXPECT_EQ(params.Get<int>("stamina_tp"), 102);
  EXPECT_EQ(params.Get<DateTime>("tp_next_recover_time"), DateTime(2026, 12, 26, 12, 33));
  EXPECT_EQ(params.Get<int>("stamina_mp"), 5);
  EXPECT_FALSE(params.Find("mp_next_recover_time"));
  EXPECT_TRUE(second.Has("disaster"));
}

TEST_F(SampleHome, WhatReturnsWithTimeDoesSoAlsoAfterTheClockWasSetBack) {
  server->EditUser(uid, [](Json& user) { user["params"].Set("stamina_tp", 1); });
  const auto points = [&] {
    const Json beast = Ask("game/rovoraInfo")["beast_interaction_data"];
    return std::pair{Ask("game/home")["user"]["params"].Get<int>("stamina_tp"),
                     beast.Get<int>("interaction_point")};
  };
  points();
  server->SetNow({2026, 12, 26, 5});
  const auto [stamina, contacts] = points();
  server->SetNow({2026, 12, 26, 11});
  EXPECT_GT(points().first, stamina);
  EXPECT_GT(points().second, contacts);
}

TEST_F(SampleHome, AWizardCanBeTouchedAgainAlsoAfterTheClockWasSetBack) {
  const auto touch = [&] {
    return Ask("game/upUnderstanding", Json::Object({{"char_id", 1}}))
        .Get<int>("understanding_count_per_period");
  };
  for (int i = 0; i < 3; ++i) touch();
  server->SetNow({2026, 12, 26, 1});
  EXPECT_EQ(touch(), 3);
  server->SetNow({2026, 12, 26, 5});
  EXPECT_EQ(touch(), 1);
}

TEST_F(SampleHome, ALaterDayBeginsAfresh) {
  Ask("game/home");
  const DateTime now(2027, 2, 10, 9);
  server->SetNow(now);
  const Json home = Ask("game/home");
  EXPECT_EQ(home["login_bonus"]["daily"].Get<int>("new_login_day"), 31);
  EXPECT_FALSE(home.Has("disaster"));
  EXPECT_GT(home["campaigns"][0].Get<DateTime>("end_time"), now);
  EXPECT_EQ(home["user"]["sage_league_status"].Get<DateTime>("week_end_time"), DateTime(2027, 2, 15, 4));
  const Json& daily = home["user"]["tasks"][1];
  EXPECT_EQ(daily.Get<int>("status"), 0);
  EXPECT_EQ(daily.Get<DateTime>("achieved_end_time"), DateTime(2027, 2, 11, 4));
}

TEST_F(SampleHome, AnItemWhoseEndIsNoLongerNamedStays) {
  server->EditUser(uid, [](Json& user) { user["items_end_time"].Set("35", "2026-12-31 14:59:59"); });
  server->SetNow({2027, 1, 2, 12});
  const Json user = Ask("game/home")["user"];
  EXPECT_EQ(user["items"].Get("35", 0), 1);
  EXPECT_FALSE(user["items_end_time"].Has("35"));
}

TEST_F(SampleHome, ASpotThatARankOpensIsNamedOnce) {
  EXPECT_FALSE(Ask("game/home").Has("spot"));
  server->EditUser(uid, [](Json& user) { user["params"].Set("rank", 35); });
  EXPECT_EQ(Ask("game/home")["spot"], Json::Array({25}));
  EXPECT_FALSE(Ask("game/home").Has("spot"));
}

TEST_F(SampleHome, TheCalendarPutsAnEventOnStageForItsDays) {
  const std::pair<DateTime, int> cases[] = {{{2027, 5, 3, 3, 59}, 7},
                                            {{2027, 5, 3, 4}, 1},
                                            {{2027, 6, 13, 23}, 6},
                                            {{2028, 5, 12, 12}, 2},
                                            {{2028, 7, 1, 12}, 7}};
  for (const auto& [now, event] : cases) {
    server->SetNow(now);
    const Json on_stage = Ask("game/home")["events"][0];
    EXPECT_EQ(on_stage.Get<int>("event_id"), event) << now.ToString();
    EXPECT_EQ(on_stage["event_spots"], Json::Array({31})) << "there are Disasters all year";
  }
}

TEST_F(SampleHome, TheTowerClosesForTheOtherEvents) {
  const std::pair<DateTime, int> cases[] = {
      {{2027, 4, 30, 12}, 2027}, {{2027, 5, 2, 12}, 2027}, {{2027, 6, 28, 12}, 2028}};
  for (const auto& [now, year] : cases) {
    server->SetNow(now);
    EXPECT_EQ(Ask("game/home")["events"][0].Get<DateTime>("event_end_time"),
              DateTime(year, 5, 1, 14, 59, 59));
  }
}

TEST_F(SampleHome, TheCampaignPageTellsTheEventsOwnEnd) {
  constexpr int kEventPage = 14;
  for (const DateTime now : {DateTime(2026, 12, 26, 12), DateTime(2027, 5, 11, 12)}) {
    server->SetNow(now);
    const Json home = Ask("game/home");
    for (const Json& page : home["campaign_page_titles"][0]["campaign_pages"].Items()) {
      if (page.Get<int>("type") == kEventPage)
        EXPECT_EQ(page["end_time"], home["events"][0]["event_end_time"]);
    }
  }
}

TEST_F(SampleHome, EventStoriesAreLentForAWeekWithoutKeys) {
  const auto lent = [&] {
    return Ask("game/home")["user"]["scenario_status"]["event"].Get<std::vector<int>>(
        "campaign_unlocked_ids");
  };
  server->SetNow({2027, 1, 18, 12});
  EXPECT_EQ(Ask("game/home")["campaigns"].Items().back().Get<int>("campaign_type"), 11);
  EXPECT_EQ(lent(), (std::vector{103, 104, 901, 902, 903, 904})) << "the first two are his own";
  server->SetNow({2027, 1, 25, 12});
  EXPECT_EQ(lent(), std::vector<int>());
}

TEST_F(SampleHome, PartiesHeartsAndThePartnerStay) {
  const Json change =
      Json::Parse(R"({"training_parties": [{"party_no": 2, "name": "x", "cards": [1001, -1, -1, -1]}],
      "card_flags": [{"row_id": 1001, "favorite": true, "lock": false}], "home_card_id": 1001})");
  EXPECT_EQ(Ask("game/trainingPartyUpdate", change).Get<int>("home_card_id"), 1001);
  const Json user = Ask("game/home")["user"];
  EXPECT_EQ(user["training_parties"][1], change["training_parties"][0]);
  EXPECT_TRUE(user["character_cards"]["cards"][0].Get<bool>("favorite"));
  EXPECT_EQ(user["training_data"].Get<int>("home_card_id"), 1001);
}

TEST_F(SampleHome, ProfileIsKeptWholeOrNotAtAll) {
  Ask("game/profileUpdate", Json::Object({{"comment", "kept"}, {"friend_id", "1"}}));
  EXPECT_NE(
      Ask("game/profileUpdate", Json::Object({{"comment", "lost"}, {"bgm_id", "x"}})).Get<int>("status"), 0);
  EXPECT_EQ(Ask("game/profileUpdate", Json::Object({{"purchase_birthdate", "2010-4-9"}})).Get<int>("credit"),
            20000);
  const Json data = Ask("game/home")["user"]["data"];
  EXPECT_EQ(data.Get<std::string>("comment"), "kept");
  EXPECT_EQ(data.Get<std::string>("friend_id"), uid);
}

}  // namespace
}  // namespace velumen::sample

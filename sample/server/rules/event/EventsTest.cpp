#include <gtest/gtest.h>

#include "sample/server/books/Rows.h"
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

class EventRules : public ServerFixture {
 protected:
  /// Gives the last answer.
  Json Train() {
    Ask("game/trainingStart",
        Json::Parse(R"({"resin_id": 31, "party_no": 1, "items": [], "friend_slot_type": 0})"));
    return EndRun();
  }
  Json EndRun() {
    return Ask("game/trainingPartEnd",
               Json::Parse(R"({"kakusei_flag": true, "param": [100, 100, 100, 100, 100], "tokusei": []})"));
  }
  int Held(const char* item) const { return server->UserOf(uid)["items"].Get(item, 0); }
  int Presents(std::string_view title) const {
    const Json box = server->UserOf(uid)["present_box"];
    return std::ranges::count(box.Items(), title,
                              [](const Json& present) { return present.Get("title", ""); });
  }
  int StatusOf(const char* path, const char* body = "{}") {
    return Ask(path, Json::Parse(body)).Get<int>("status");
  }
};

TEST_F(EventRules, ARunEarnsPointsPiecesPrizesAndStoriesOnce) {
  server->SetNow({2027, 5, 17, 12});
  const int pieces = Held("12000");
  ASSERT_EQ(Train().Get<int>("status"), 0);
  EndRun();
  EXPECT_GE(Held("503"), 400);
  EXPECT_EQ(Held("12000"), pieces + (Held("503") + 1) / 2);
  EXPECT_EQ(Presents("活動點數的謝禮"), 3);
  EXPECT_THAT(server->UserOf(uid)["scenario_status"]["event"].Get<std::vector<int>>("unread_ids"),
              testing::Contains(302));
}

TEST_F(EventRules, StoriesThatAskForNoPointsOpenWithTheEvent) {
  const std::pair<int, std::vector<int>> days[] = {{10, {201}}, {31, {501, 502, 503, 504}}};
  for (const auto& [day, ids] : days) {
    server->SetNow({2027, 5, day, 12});
    const Json stories = Ask("game/home")["user"]["scenario_status"]["event"];
    for (const char* list : {"unlocked_ids", "unread_ids"})
      EXPECT_THAT(stories.Get<std::vector<int>>(list), testing::IsSupersetOf(ids)) << list;
  }
}

TEST_F(EventRules, ARunEarnsWhatTheEventOfTheDayCounts) {
  const std::pair<DateTime, std::vector<const char*>> days[] = {{{2027, 5, 10, 12}, {"502", "11000"}},
                                                                {{2027, 5, 24, 12}, {"513"}},
                                                                {{2027, 6, 7, 12}, {"506", "13000"}},
                                                                {{2027, 6, 14, 12}, {"514"}},
                                                                {{2027, 6, 21, 12}, {"509"}}};
  for (const auto& [day, items] : days) {
    server->SetNow(day);
    const Json before = server->UserOf(uid)["items"];
    Train();
    for (const char* item : items) EXPECT_GT(Held(item), before.Get(item, 0)) << item;
  }
}

TEST_F(EventRules, AnotherYearsEventBeginsAtNothing) {
  const auto play = [&](int year) {
    server->SetNow({year, 5, 10, 12});
    const Json vote = Ask("game/home")["events"][0];
    EXPECT_EQ(vote.Get<int>("vote_chosen_team_no"), 0);
    EXPECT_EQ(vote.Get<int>("vote_count"), 0);
    const int points = Held("502"), mails = Presents("活動點數的謝禮");
    EXPECT_EQ(StatusOf("game/eventVoteSelect", R"({"team_no": 1})"), 0);
    Train();
    EXPECT_EQ(StatusOf("game/eventVotePut"), 0);
    return std::pair(points, Presents("活動點數的謝禮") - mails);
  };
  const auto [first_points, first_mails] = play(2027);
  const auto [points, mails] = play(2028);
  EXPECT_GT(first_points, 0) << "the sample account has a few";
  EXPECT_EQ(points, 0);
  EXPECT_GE(mails, first_mails);
  EXPECT_GT(mails, 0);
}

TEST_F(EventRules, FavouredCardsHandTheirBonusToTheMini) {
  server->SetNow({2027, 5, 3, 12});
  const Json mini = Train()["mission_character"];
  const float bonus = mini.Get<float>("special_bonus");
  EXPECT_GT(bonus, 0);
  EXPECT_EQ(mini.Get<int>("effective_event_id"), 1);
  EXPECT_EQ(Held("501"), 400 + 4 * bonus);
}

TEST_F(EventRules, AFavouredMiniIsStrongerIfItWokeDuringTheEvent) {
  server->SetNow({2027, 5, 3, 12});
  Ask("game/home");
  const auto strength = [&](const char* woke) {
    server->SeedDice(1);  // the same skills succeed
    server->EditUser(uid, [&](Json& user) {
      for (Json& mini : user["mission_characters"].Items()) {
        mini.Set("mission_char_id", 3);
        mini.Set("get_time", woke);
      }
    });
    return Ask("game/eventDisasterStart",
               Json::Parse(R"({"disaster_id": 5, "party_no": 1, "subtract_mp": 1, "items": []})"))
        .Get<float>("self_params_total");
  };
  const float before = strength("2027-05-02 12:00:00");
  EXPECT_NEAR(strength("2027-05-03 05:00:00") / before, 1.3f, 0.05f);
}

TEST_F(EventRules, ARerunIsAnnouncedByTheNameOfWhatIsPlayed) {
  for (const DateTime day : {DateTime(2027, 5, 24, 12), DateTime(2027, 6, 14, 12)}) {
    server->SetNow(day);
    const Json home = Ask("game/home");
    const std::string& played =
        RowOf("EventTable", home["events"][0].Get<int>("replay_event_id")).Text("event_name");
    EXPECT_THAT(home["news"][0].Get<std::string>("title"),
                testing::AllOf(testing::HasSubstr(played), testing::HasSubstr("重演")));
  }
}

TEST_F(EventRules, WhereAPlayIsChosenNewsAndPlateNameNone) {
  server->SetNow({2027, 5, 31, 12});
  const Json home = Ask("game/home"), news = home["news"][0];
  EXPECT_EQ(news.Get<std::string>("title"), "「點戲」開始了");
  EXPECT_EQ(home["campaign_page_titles"][0].Get<std::string>("button_image"), "campaign_logo_33");
  const Response page = Get("HTML/zh-cmn-Hans/oshirase/news_content_" + news["id"].ToText() + ".html");
  EXPECT_THAT(page.body, testing::HasSubstr("点戏"));
}

TEST_F(EventRules, ThatAnEventHasBegunIsNoNewsOnceItIsOver) {
  const auto tells_of_tower = testing::HasSubstr("赤腳運動會");
  server->SetNow({2027, 5, 1, 12});
  EXPECT_THAT(Ask("game/home")["news"].Dump(), tells_of_tower);
  server->SetNow({2027, 5, 2, 12});
  EXPECT_THAT(Ask("game/home")["news"].Dump(), testing::Not(tells_of_tower));
}

TEST_F(EventRules, ARerunFavoursAndOpensWhatItsPageAndItsStoriesShow) {
  const auto favours = [](int event) {
    std::vector<std::string> bonuses;
    for (const Row* rule : RowsOf("EventEffectiveTable").Where("event_id", event))
      bonuses.push_back(rule->Text("key_id") + " " + rule->Text("value") + " " + rule->Text("pas_value"));
    return bonuses;
  };
  for (const DateTime day : {DateTime(2027, 5, 24, 12), DateTime(2027, 6, 14, 12)}) {
    server->SetNow(day);
    const Json home = Ask("game/home"), event = home["events"][0];
    const int played = event.Get<int>("replay_event_id");
    EXPECT_EQ(favours(event.Get<int>("event_id")), favours(played)) << played;
    std::vector<int> opened = home["user"]["scenario_status"]["event"].Get<std::vector<int>>("unlocked_ids");
    for (const Json& rung : event["rewards"].Items()) opened.push_back(rung.Get("event_scenario_id", 0));
    for (const Row* story : RowsOf("EventScenarioTable").Where("event_id", played))
      EXPECT_THAT(opened, testing::Contains(story->Id()));
  }
}

TEST_F(EventRules, AStoryIsOpenOnceItsPointsAreReached) {
  constexpr int kForManyPoints = 704, kOfOldTower = 1003, kForOldTowers = 1002;
  server->EditUser(uid, [](Json& user) {
    user["scenario_status"]["rovora"].Set("unlocked_ids", std::vector{701, kOfOldTower});
  });
  const auto open = [&](const char* kind) {
    return Ask("game/home")["user"]["scenario_status"][kind].Get<std::vector<int>>("unlocked_ids");
  };
  EXPECT_THAT(open("rovora"), testing::AllOf(testing::Contains(kForManyPoints),
                                             testing::Not(testing::Contains(kOfOldTower))));
  EXPECT_THAT(open("event"), testing::Contains(kForOldTowers));
}

TEST_F(EventRules, AnEndedEventGivesNothingAndAVoteIsDecidedOnce) {
  server->SetNow({2027, 5, 16, 5});
  EXPECT_EQ(Ask("game/home")["events"][0].Get<int>("vote_state"), 2);
  EXPECT_EQ(StatusOf("game/eventVoteSelect", R"({"team_no": 1})"), 10051);
  Train();
  EXPECT_EQ(Held("502"), 80);
  server->SetNow({2027, 5, 18, 12});
  EXPECT_EQ(Ask("game/home")["event_vote_result"].Get<int>("vote_win_team_no"), 2);
  EXPECT_FALSE(Ask("game/home").Has("event_vote_result"));
}

TEST_F(EventRules, WhatIsNotEarnedIsRefused) {
  server->SetNow({2027, 5, 17, 12});
  EXPECT_NE(StatusOf("game/eventBoxGachaReset"), 0);
  EXPECT_EQ(StatusOf("game/eventBoxGachaRoll", R"({"roll_count": 10})"), 0);
  EXPECT_NE(StatusOf("game/eventBoxGachaRoll", R"({"roll_count": 10})"), 0);
  server->SetNow({2027, 5, 31, 12});
  EXPECT_NE(StatusOf("game/multipleReplayEventSelect", R"({"multiple_replay_id": 1})"), 0);
  for (int i = 0; i < 2; ++i)
    EXPECT_EQ(StatusOf("game/multipleReplayEventSelect", R"({"multiple_replay_id": 2})"), 0);
  EXPECT_NE(StatusOf("game/multipleReplayEventSelect", R"({"multiple_replay_id": 3})"), 0);
  server->SetNow({2027, 6, 7, 12});
  EXPECT_NE(StatusOf("game/eventBingoCardSelect", R"({"bingo_stage": 2, "bingo_card_id": 2})"), 0);
  EXPECT_NE(StatusOf("game/eventBingoRoll", R"({"user_selected_num": 7})"), 0);
  EXPECT_EQ(Held("13000"), 15);
}

TEST_F(EventRules, OnlyTheSixthRerunGivesLess) {
  server->SetNow({2027, 5, 31, 12});
  std::vector<int> last_rungs;
  for (const int play : {2, 3, 6, 9, 10}) {  // the sample account has had its first
    server->EditUser(uid, [](Json& user) { user["items"].Set("510", 3000); });
    const Json answer = Ask("game/multipleReplayEventSelect", Json::Object({{"multiple_replay_id", play}}));
    last_rungs.push_back(answer["events"][0]["rewards"].Items().back().Get<int>("event_pt"));
  }
  EXPECT_EQ(last_rungs, (std::vector{3000, 3000, 3000, 3000, 1500}));
}

TEST_F(EventRules, ADisasterIsAnIngredientsSourceWhileOneCanBeMet) {
  const auto is_named = [&](DateTime now) {
    server->SetNow(now);
    Ask("game/home");  // from which the one that has left is gone
    const Json places = Ask("game/cookingInfo")["ingredient_places"];
    return std::ranges::any_of(places.Items(), [](const Json& place) { return place.Has("event_disaster"); });
  };
  EXPECT_TRUE(is_named({2026, 12, 26, 12})) << "one is about";
  EXPECT_FALSE(is_named({2026, 12, 27, 12})) << "the tower's screen doesn't lead to its spot";
  EXPECT_TRUE(is_named({2027, 5, 3, 12}));
  EXPECT_FALSE(is_named({2027, 5, 9, 12})) << "the event is over";
}

TEST_F(EventRules, ABoxThatIsChangedTwiceBecauseTheAnswerWasLostIsChangedOnce) {
  server->SetNow({2027, 5, 17, 12});
  server->EditUser(uid, [](Json& user) { user["items"].Set("12000", 5000); });
  // Until the one big prize is out.
  for (int draw = 0; draw < 49 && StatusOf("game/eventBoxGachaReset") != 0; ++draw)
    ASSERT_EQ(StatusOf("game/eventBoxGachaRoll", R"({"roll_count": 1})"), 0);
  EXPECT_EQ(Ask("game/eventBoxGachaReset").Get<int>("next_box_id"), 2);
  EXPECT_EQ(StatusOf("game/eventBoxGachaRoll", R"({"roll_count": 1})"), 0);
  EXPECT_NE(StatusOf("game/eventBoxGachaReset"), 0);
}

TEST_F(EventRules, AChaptersLastEpisodeBringsItsStampOnce) {
  const Json episode = Json::Object({{"type", 1}, {"id", 63}});
  EXPECT_EQ(Ask("game/scenarioRead", episode)["new_stamp_ids"], Json::Array({6}));
  EXPECT_EQ(Ask("game/scenarioRead", episode)["new_stamp_ids"], Json::Array());
  EXPECT_EQ(Presents("集章的謝禮"), 2) << "a landscape and stones";
  const Json all = Json::Object({{"info", true}});
  EXPECT_EQ(Ask("game/stampRally", all)["new"], Json::Array({5, 6}));
  server->SetNow({2026, 12, 28, 12});
  EXPECT_TRUE(Ask("game/home").Get<bool>("stamp_rally_present_flag"));
  Ask("game/stampRally", Json::Parse(R"({"page_ids": [1]})"));
  EXPECT_EQ(Ask("game/stampRally", all)["new"], Json::Array());
}

TEST_F(EventRules, EachEventHasItsBonusPage) {
  for (int event = 1; event <= 10; ++event) {
    const Response page = Get("HTML/zh-cmn-Hans/eventchara/event_bonus_" + std::to_string(event) + ".html");
    EXPECT_EQ(page.code, 200) << event;
    EXPECT_THAT(page.body, testing::HasSubstr("card_icon_")) << event;
  }
}

}  // namespace
}  // namespace velumen::sample

/*
 * Plays battles and Disaster visits through the server's requests and checks the answers against
 * the stored account. Most tests pick a stage, list the rivals and then fight, because a fight
 * needs the field and the rivals which those two requests leave behind. Where a test needs a
 * certain amount of MP, items or points, it writes them straight into the user, and it moves the
 * server's clock to pass an hour or a week.
 */
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

class SampleMissions : public ServerFixture {
 protected:
  // Picks the stage first, since Spar refuses a battle without a kept field. Without the force
  // flag a list that is already there comes back unchanged.
  Json Rivals(int stage = 2) {
    Ask("game/missionStagePick", Json::Object({{"stage_id", stage}}));
    return Ask(
        "game/missionRivalList",
        Json::Object({{"stage_id", stage}, {"party_no", 1}, {"force_update_flag", false}}))["rival_list"];
  }
  // Fights on stage 2, so Rivals must have run with its default stage, or a repeated request must
  // have the same body.
  Json Spar(int rival, std::vector<int> items = {}) {
    return Ask("game/missionTrainingStart",
               Json::Object({{"stage_id", 2}, {"rival_no", rival}, {"party_no", 1}, {"items", items}}));
  }
  Json Visit(int mp, std::vector<int> items = {}) {
    return Ask("game/eventDisasterStart",
               Json::Object({{"disaster_id", 5}, {"party_no", 1}, {"subtract_mp", mp}, {"items", items}}));
  }
  // Changes one number in a named part of the stored user, past all rules and payments.
  void Edit(const char* part, const char* key, int value) {
    server->EditUser(uid, [&](Json& user) { user[part].Set(key, value); });
  }
};

// Adds the logged changes to the basic parameters and expects the totals of the answer, in 24
// battles that go in turn against rival 1 and rival 6.
TEST_F(SampleMissions, TheLogAddsUpToThePowersAndTheWeakestRivalIsBeatenMoreOftenThanTheStrongest) {
  const Json user = Ask("game/home")["user"];
  const auto total = [](const Json& params) {
    int sum = 0;
    for (const Json& value : params.Items()) sum += value.As<int>();
    return sum;
  };
  int wins[2] = {};
  for (int round = 0; round < 24; ++round) {
    // Filled up in each round, or the MP would run out before the last battle.
    Edit("params", "stamina_mp", 5);
    // Two rounds in a row share an item, so both rivals meet each of the items 201 to 204 three
    // times. Rounds 2 and 3, for example, use 202.
    const int item = 201 + round / 2 % 4, no = round % 2 ? 6 : 1;
    Edit("items", std::to_string(item).c_str(), 1);
    const Json rival = Rivals()[no - 1];
    int powers[2][10] = {};
    // The minis' row ids in slot order, the leader first. They have to match the sample account's
    // party 1, or the sums start from wrong parameters.
    for (int slot = 0; const int row : {30, 24, 28, 22, 29, 26, 23, 27, 20, 21}) {
      for (const Json& mini : user["mission_characters"].Items()) {
        if (mini.Get<int>("row_id") == row) powers[0][slot] = total(mini["basic_params"]);
      }
      powers[1][slot] = total(rival["mission_characters"][slot]["basic_params"]);
      ++slot;
    }
    const Json answer = Spar(no, {item});
    // "target_party" is the side, 0 for the own and 1 for the rival's, and so picks the row of
    // powers directly.
    for (const Json& entry : answer["effect_log"].Items()) {
      for (std::size_t i = 0; i < entry["target_party"].Size(); ++i)
        powers[entry["target_party"][i].As<int>()][entry["target_pos_ids"][i].As<int>()] +=
            total(entry["target_param_delta"][i]);
    }
    // The leader counts in all three lanes. Lane 1, for example, adds slots 4, 5 and 6 to slot 0.
    for (int side = 0; side < 2; ++side) {
      for (int lane = 0; lane < 3; ++lane) {
        const int* of = powers[side];
        ASSERT_EQ(answer[side ? "rival_params_total" : "self_params_total"][lane].As<int>(),
                  of[0] + of[lane * 3 + 1] + of[lane * 3 + 2] + of[lane * 3 + 3]);
      }
    }
    wins[round % 2] += answer.Get<int>("final_judge_result");
  }
  // Each rival is met twelve times, so one defeat by the weakest and six wins over the strongest
  // are allowed.
  EXPECT_GE(wins[0], 11);
  EXPECT_LE(wins[1], 6);
}

// The same body gets the kept answer, without a second payment or more league points. Another
// rival number is another body, and is refused because the rivals are gone.
TEST_F(SampleMissions, ABattleThatIsAskedForTwiceIsFoughtOnce) {
  Ask("game/home");
  EXPECT_EQ(Rivals(), Rivals());
  const Json first = Spar(1), second = Spar(1);
  EXPECT_EQ(first["effect_log"], second["effect_log"]);
  const Json user = Ask("game/home")["user"];
  EXPECT_EQ(user["params"].Get<int>("stamina_mp"), 3);
  EXPECT_EQ(user["sage_league_status"]["league_score"], first["sage_league"]["current_league_score"]);
  EXPECT_NE(Spar(2).Get<int>("status"), 0);
}

// Three visits, of which the middle one is refused for want of MP and must leave life and MP as
// they were. The last one counts the party's power three times for its 2 MP.
TEST_F(SampleMissions, ADisasterIsWornDownFromVisitToVisit) {
  const int hp = Visit(1)["current_disaster"].Get<int>("actual_hp");
  EXPECT_TRUE(hp > 0 && hp * 100 <= 96000 * 30) << hp;
  EXPECT_NE(Visit(5).Get<int>("status"), 0) << "three MP are left";
  const Json fall = Visit(2);
  EXPECT_EQ(fall["disaster_hp_history"], Json::Array({42000, hp, 0}));
  EXPECT_EQ(fall.Get<int>("self_params_total_multiplied_by_mp"), 3 * fall.Get<int>("self_params_total"));
  // The home answer may show a Disaster only if the fall has brought a new one.
  EXPECT_EQ(Ask("game/home").Has("disaster"), fall.Has("next_disaster"));
  EXPECT_EQ(Ask("game/sageReportInfo")["disaster_info"]["win_counts"], Json::Array({4, 3, 0, 0}))
      << "it had two wings";
}

// Two of each are given and one of each is sent along, but only the bell may be taken.
TEST_F(SampleMissions, WhatHelpsOnlyAgainstARivalIsNotUsedUpOnADisaster) {
  constexpr int kBell = 201, kCharm = 202, kMirror = 203;
  for (const int item : {kBell, kCharm, kMirror}) Edit("items", std::to_string(item).c_str(), 2);
  ASSERT_EQ(Visit(1, {kBell, kCharm, kMirror}).Get<int>("status"), 0);
  const Json items = server->UserOf(uid)["items"];
  for (const auto& [item, left] : {std::pair(kBell, 1), {kCharm, 2}, {kMirror, 2}})
    EXPECT_EQ(items.Get<int>(std::to_string(item)), left) << item;
}

// Picking the stage keeps it as the one that gives more. The clock then passes into another hour,
// where a different stage has its turn, and the battle still gets 1.5.
TEST_F(SampleMissions, AStageThatGaveMoreWhenItWasChosenDoesSoAfterTheHour) {
  Ask("game/home");
  const int stage = Ask("game/missionStageChance").Get<int>("chance_stage_id");
  Rivals(stage);
  server->SetNow({2026, 12, 26, 13, 1});
  EXPECT_NE(Ask("game/missionStageChance").Get<int>("chance_stage_id"), stage);
  const Json fight =
      Json::Object({{"stage_id", stage}, {"rival_no", 1}, {"party_no", 1}, {"items", Json::Array()}});
  EXPECT_EQ(Ask("game/missionTrainingStart", fight).Get("bonus_exp_rate", 0.f), 1.5f);
}

// With the pass the next Disaster does not depend on the dice, and the fall adds two finds.
TEST_F(SampleMissions, TheEventPassForAllBringsMoreDisastersThatLeaveMore) {
  constexpr int kPassForAll = 23;
  server->EditUser(uid, [](Json& user) {
    user["mana_shop"].Set("valid_passes",
                          Json::Array({Json::Object(
                              {{"shop_item_id", kPassForAll}, {"expiration_date", "2099-01-01 00:00:00"}})}));
  });
  Visit(1);
  const Json fall = Visit(2);
  EXPECT_TRUE(fall.Has("next_disaster"));
  EXPECT_GE(fall["bonus_drop_items"].Size(), 2u);
}

// 1190 points, 30 for rival 1 at a cost of 1 MP and 10 for the win make 1230, which is class 5
// with 30 left. The week's end tells class 5 and sinks to 3.
TEST_F(SampleMissions, AClassIsReachedAndTheWeeksEndIsToldOnce) {
  Edit("sage_league_status", "league_score", 1190);
  Ask("game/home");
  Rivals();
  const Json league = Spar(1)["sage_league"];
  EXPECT_EQ(std::pair(league.Get<int>("current_class"), league.Get<int>("current_league_score")),
            std::pair(5, 30));
  server->SetNow(DateTime(2026, 12, 28, 5));
  const Json status = Ask("game/home")["user"]["sage_league_status"];
  EXPECT_EQ(std::pair(status.Get("week_sage_class", 0), status.Get<int>("current_sage_class")),
            std::pair(5, 3));
  EXPECT_FALSE(Ask("game/home")["user"]["sage_league_status"].Has("week_sage_class"));
}

// The points of the first week stand in for a battle. The week's end sets them to 0, so the second
// week has neither and tells nothing.
TEST_F(SampleMissions, TheWeekInWhichTheSampleAccountBeginsIsPaidWithoutABattle) {
  const auto told_on = [&](int day) {
    server->SetNow(DateTime(2027, 1, day, 5));
    return Ask("game/home")["user"]["sage_league_status"].Get("week_sage_class", 0);
  };
  Ask("game/home");
  EXPECT_EQ(told_on(4), 4);
  EXPECT_EQ(told_on(11), 0) << "a week without points";
}

}  // namespace
}  // namespace velumen::sample

#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

class SampleTraining : public ServerFixture {
 protected:
  Json Start(int item = 109) {
    return Ask("game/trainingStart", Json::Object({{"resin_id", 7},
                                                   {"party_no", 1},
                                                   {"friend_slot_type", 0},
                                                   {"friend_slot_id", 1001},
                                                   {"items", std::vector{item}}}));
  }
  Json End(int part_id, bool is_last) {
    return Ask("game/trainingPartEnd", Json::Object({{"part_id", part_id},
                                                     {"param", std::vector{300, 300, 300, 300, 300}},
                                                     {"tokusei", std::vector{1}},
                                                     {"normal_score", 9000},
                                                     {"tokusei_score", 50},
                                                     {"kakusei_flag", is_last}}));
  }
  Json User() { return Ask("game/home")["user"]; }
};

TEST_F(SampleTraining, ARunCostsAndGivesOnceThoughEachRequestComesTwice) {
  server->EditUser(
      uid, [](Json& user) { user["tasks"][1].Set("status", 0), user["tasks"][1].Set("progress", 0); });
  EXPECT_EQ(Start().Get<int>("part_id"), 1116);
  EXPECT_FALSE(Start().Has("friend_card"));
  EXPECT_EQ(User()["params"].Get<int>("stamina_tp"), 76);
  EXPECT_EQ(User()["items"].Get<int>("109"), 5);

  for (const int part_id : {1116, 1116, 2216, 3316})
    EXPECT_EQ(End(part_id, false)["part_id_candidates"], Json::Array({part_id + 1100}));
  EXPECT_EQ(User()["training_data"].Get<int>("part_no"), 4);

  Json end = End(4416, true);
  EXPECT_TRUE(end.Has("!task"));
  end.Remove("!task");  // is told once
  EXPECT_EQ(End(4416, true), end);
  const Json user = User();
  EXPECT_EQ(user["training_data"].Get<int>("status"), 0);
  EXPECT_EQ(user["params"].Get<int>("rank_exp"), 8056 + 120);
  EXPECT_EQ(user["items"].Get<int>("1"), 186420 + 1800);
  EXPECT_EQ(user["mission_characters"].Size(), 31u);
  EXPECT_EQ(user["mission_characters"][30], end["mission_character"]);
  EXPECT_EQ(end["mission_character_highscore"][0].Get<int>("score"), 9050);
}

TEST_F(SampleTraining, WhatThePlayerCannotPayIsRefusedAndAStoppedRunIsOver) {
  EXPECT_NE(Start(/*item=*/106).Get<int>("status"), 0);
  EXPECT_EQ(User()["params"].Get<int>("stamina_tp"), 96);
  Start();
  Ask("game/trainingStop");
  EXPECT_NE(End(1116, false).Get<int>("status"), 0);
  EXPECT_NE(End(4416, true).Get<int>("status"), 0);
}

}  // namespace

}  // namespace velumen::sample

#include <gtest/gtest.h>

#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

class TowerRules : public ServerFixture {
 protected:
  Json Send(const char* path, const char* body = "{}") { return Ask(path, Json::Parse(body)); }
  int Held(const char* item) const { return server->UserOf(uid)["items"].Get(item, 0); }
};

TEST_F(TowerRules, WhoeverComesAfterTheEndFindsHisExplorersAndTheEpilogueOnce) {
  Ask("game/home");
  server->SetNow({2027, 6, 20, 12});  // two months and eight events later
  const Json user = Ask("game/home")["user"];
  ASSERT_EQ(user["rovora_explore_reward"].Size(), 2u);
  const Json& trip = user["rovora_explore_reward"].Items().front();
  EXPECT_EQ(trip.Get<int>("rovora_key_count"), 7);
  EXPECT_EQ(trip["exchange_reward_item"].Get<int>("count"), 2);
  EXPECT_GE(Held("14000"), 6 + 2 + 1);
  EXPECT_EQ(Held("14002"), 0);
  EXPECT_GE(user["exchange_item_info"].Items().at(0).Get<int>("before_item_count"), 23);
  EXPECT_EQ(user.Get<int>("rovora_epilogue_id"), 706);

  const Json again = Ask("game/home");
  EXPECT_EQ(again["user"]["items"], user["items"]);
  for (const char* key : {"rovora_explore_reward", "exchange_item_info", "rovora_epilogue_id"})
    EXPECT_FALSE(again["user"].Has(key)) << key;
  EXPECT_EQ(Send("game/rovoraExploreEnd", R"({"slot_id": 1})").Get<int>("status"), 10051);
}

TEST_F(TowerRules, AClimbEndsWhenTheAccountMovesAndThatIsToldOnce) {
  Ask("game/rovoraInfo");
  Send("game/rovoraDungeonStart", R"({"dungeon_id": 1, "key_rate_id": 1})");
  EXPECT_TRUE(Ask("game/rovoraInfo")["dungeon_data"].Get<bool>("start_flag"));
  server->BindSampleAccount(device = "second phone");
  for (const bool is_told : {true, false}) {
    const Json tower = Ask("game/rovoraInfo");
    EXPECT_EQ(tower.Get<bool>("transfer_dialog_flag"), is_told);
    EXPECT_FALSE(tower["dungeon_data"].Get<bool>("start_flag"));
  }
  EXPECT_EQ(Held("14002"), 23);
}

TEST_F(TowerRules, WhatIsSentAgainIsAnsweredAndPaidOnce) {
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(
        Send("game/rovoraKeyExchange", R"({"original_key_count": 6, "exchange_key_count": 2})")["items"],
        Json::Parse(R"({"14000": 4, "14002": 33})"));
    EXPECT_EQ(Send("game/rovoraBeastInteractionRecover", R"({"item_id": 14004, "count": 1})")["items"],
              Json::Parse(R"({"14004": 2})"));
    EXPECT_EQ(Send("game/rovoraBeastInteractionReset", R"({"item_id": 14005, "count": 1})")["items"],
              Json::Parse(R"({"14005": 1})"));
  }
}

TEST_F(TowerRules, AClimberWhoWasSentAwayLeavesAnEmptyPlace) {
  Ask("game/home");
  server->EditUser(uid, [](Json& user) {
    std::erase_if(user["mission_characters"].Items(),
                  [](const Json& mini) { return mini["row_id"] == Json(28); });
  });
  EXPECT_THAT(Ask("game/home")["events"][0].Get<std::vector<int>>("rovora_dungeon_party"),
              testing::ElementsAre(29, -1, 24));
}

}  // namespace
}  // namespace velumen::sample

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
  server->SeedDice(17);               // keys are in the boxes, too
  const Json user = Ask("game/home")["user"];
  ASSERT_EQ(user["rovora_explore_reward"].Size(), 2u);
  for (int trip = 0; const auto [keys, old_keys] : {std::pair(10, 2), {4, 1}}) {
    const Json& brought = user["rovora_explore_reward"][trip++];
    EXPECT_EQ(brought.Get<int>("rovora_key_count"), keys);
    EXPECT_EQ(brought["exchange_reward_item"].Get<int>("count"), old_keys);
    for (const Json& find : brought["drop_items"].Items()) EXPECT_NE(find["id"], Json(14002));
  }
  EXPECT_EQ(Held("14000"), 6 + 2 + 1);
  EXPECT_EQ(Held("14002"), 0);
  EXPECT_EQ(user["exchange_item_info"].Items().at(0).Get<int>("before_item_count"), 23);
  EXPECT_EQ(user.Get<int>("rovora_epilogue_id"), 706);

  const Json again = Ask("game/home");
  EXPECT_EQ(again["user"]["items"], user["items"]);
  for (const char* key : {"rovora_explore_reward", "exchange_item_info", "rovora_epilogue_id"})
    EXPECT_FALSE(again["user"].Has(key)) << key;
  EXPECT_EQ(Send("game/rovoraExploreEnd", R"({"slot_id": 1})").Get<int>("status"), 10051);
}

TEST_F(TowerRules, AnotherYearsTowerBeginsAtNothingAndEndsTheClimbThatWasLeftResting) {
  Ask("game/home");
  Ask("game/rovoraInfo");
  Send("game/rovoraDungeonStart", R"({"dungeon_id": 1, "key_rate_id": 1})");
  server->SetNow({2027, 6, 28, 12});
  const Json home = Ask("game/home"), tower = Ask("game/rovoraInfo");
  EXPECT_EQ(home["user"]["items"].Get("507", 0), 0);
  EXPECT_FALSE(home["events"][0].Has("rovora_dungeon_party"));
  EXPECT_FALSE(tower["dungeon_data"].Get<bool>("start_flag"));
  EXPECT_EQ(tower["rovora_common"].Get<int>("sympathy_exp"), 0);
  ASSERT_EQ(home["events"][0]["rovora_explore_slot_finish_time"].Size(), 2u);
  EXPECT_EQ(Send("game/rovoraExploreEnd", R"({"slot_id": 1})").Get<int>("status"), 0);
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

#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

using HouseRules = ServerFixture;

TEST_F(HouseRules, WhatIsAskedForTwiceIsGivenAndPaidOnce) {
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Ask("game/tapItemMark", Json::Object({{"mark_no", 2}})).Get<int>("understanding_reset_count"),
              3);
    Ask("game/phonographUnlockVoice", Json::Object({{"voice_id", 26}}));
    EXPECT_EQ(server->UserOf(uid)["items"].Get<int>("21"), 8 - 3);
  }
  EXPECT_EQ(Ask("game/wizardsHouseInfo")["item_marks"].Size(), 2u);
  server->SetNow({2026, 12, 26, 18});
  EXPECT_EQ(Ask("game/wizardsHouseInfo")["item_marks"].Size(), 3u);
}

TEST_F(HouseRules, WhoHasAVoiceFindsItsWareSoldOut) {
  const auto ware = [](Json& user) -> Json& {
    constexpr int kSummerVoice = 39;
    return *std::ranges::find(user["item_shop"].Items(), kSummerVoice,
                              [](const Json& sale) { return sale.Get<int>("shop_item_id"); });
  };
  const auto left = [&] {
    Json user = Ask("game/home")["user"];
    return ware(user).Get<int>("limit");
  };
  EXPECT_EQ(left(), 1);
  Ask("game/itemBuy", Json::Parse(R"({"shop_item_id": 39, "count": 1, "use_item_ids": {"21": 3}})"));
  server->EditUser(uid, [&](Json& user) { ware(user).Set("limit", 1); });  // as if it came from elsewhere
  EXPECT_EQ(left(), 0);
}

TEST_F(HouseRules, ThreeTouchesCountInAPeriodAndFiveFillTheGauge) {
  const auto touch = [&] {
    const Json room = Ask("game/upUnderstanding", Json::Object({{"char_id", 1}}))["room_char_info"];
    return std::pair(room.Get<int>("understanding_degree"), room.Get<int>("understanding_count"));
  };
  for (const int degree : {3, 4, 4}) EXPECT_EQ(touch(), std::pair(degree, 14));
  server->SetNow({2026, 12, 26, 16});
  EXPECT_EQ(touch(), std::pair(0, 15));
  EXPECT_EQ(Ask("game/wizardRoomInfo")["new_room_reward_info"].Size(), 0u);  // the touch has told the face
}

TEST_F(HouseRules, RefuseWhatThePlayerDoesNotHave) {
  for (const auto& [path, body] : {std::pair{"game/changeCostume", R"({"char_id": 1, "costume_id": 12})"},
                                   {"game/changeCostume", R"({"char_id": 2, "card_id": 13})"},
                                   {"game/upUnderstanding", R"({"char_id": 22})"},
                                   {"game/upUnderstandingWithItem", R"({"char_id": 1, "item_id": 1})"},
                                   {"game/resetUnderstanding", R"({"char_id": 1, "reset_item_count": -1})"},
                                   {"game/phonographUnlockVoice", R"({"voice_id": 12})"},
                                   {"game/phonographUnlockVoice", R"({"voice_id": 15})"},
                                   {"game/phonographFavorites", R"({"voices_to_add": [13]})"}}) {
    EXPECT_NE(Ask(path, Json::Parse(body)).Get<int>("status"), 0) << path << body;
  }
}

}  // namespace
}  // namespace velumen::sample

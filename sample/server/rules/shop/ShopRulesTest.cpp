#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

using SampleShop = ServerFixture;

TEST_F(SampleShop, TheFirstMorningOfAMonthFillsTheShelves) {
  const auto buy = [&] {
    const Json order = Json::Parse(R"({"shop_item_id": 3, "count": 5, "use_item_ids": {"1": 20000}})");
    return Ask("game/itemBuy", order).Get<int>("status") == 0;
  };
  const auto left = [&] {
    const Json user = Ask("game/home")["user"];
    return std::pair{user["item_shop"][2].Get<int>("limit"), user["mana_shop"]["items"][6].Get<int>("limit")};
  };
  Ask("game/manaBuy", Json::Object({{"receipt", R"({"product_id": 11, "transaction_id": 1})"}}));
  EXPECT_TRUE(buy());
  EXPECT_FALSE(buy());
  server->SetNow({2027, 1, 1, 3, 59});
  EXPECT_EQ(left(), std::pair(0, 0));
  server->SetNow({2027, 1, 1, 4});
  EXPECT_EQ(left(), std::pair(5, 1));
  EXPECT_TRUE(buy());
  server->SetNow({2027, 1, 31, 4});
  EXPECT_EQ(left(), std::pair(0, 1));
}

}  // namespace
}  // namespace velumen::sample

#include <gmock/gmock.h>

#include <algorithm>
#include <set>

#include "sample/Sources.h"
#include "sample/server/books/Rows.h"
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

TEST_F(SampleShop, AnOldPlayerFindsNewWaresWithTheNextMonth) {
  const auto wares = [&] {
    const Json user = Ask("game/home")["user"];
    return std::pair{user["item_shop"].Size(), user["archive_shop"].Size()};
  };
  const auto all = wares();
  server->EditUser(uid, [](Json& user) {
    for (const char* shelf : {"item_shop", "archive_shop"}) user[shelf].Items().pop_back();
  });
  EXPECT_NE(wares(), all);
  server->SetNow({2027, 1, 1, 4});
  EXPECT_EQ(wares(), all);
}

TEST_F(SampleShop, OldPurchasesKeepTheirDates) {
  const auto dates = [&] {
    std::vector<std::string> all;
    const Json answer = Ask("game/manaBuyHistory");
    for (const Json& bought : answer["history"].Items())
      all.push_back(bought.Get<std::string>("purchase_time"));
    return all;
  };
  Ask("game/home");
  server->SetNow({2027, 2, 10, 9});
  EXPECT_THAT(dates(),
              testing::ElementsAre("2026-12-13 12:00:00", "2026-12-06 12:00:00", "2026-11-30 12:00:00"));
  Ask("game/manaBuy", Json::Object({{"receipt", R"({"product_id": 11, "transaction_id": 1})"}}));
  EXPECT_EQ(dates().size(), 4u);
  EXPECT_EQ(dates()[0], "2027-02-10 09:00:00");
}

TEST_F(SampleShop, AMinorComesOfAge) {
  const auto credit_at = [&](DateTime now) {
    server->SetNow(now);
    return Ask("game/manaShopInfo")["mana_shop"].Get<int>("credit");
  };
  const auto is_asked_for_birthday = [&] {
    return !Ask("game/home")["user"]["data"].Get<bool>("purchase_birthdate_set");
  };
  server->EditUser(uid, [](Json& user) { user["mana_shop"].Set("credit", 500); });
  EXPECT_EQ(credit_at({2026, 12, 27, 4}), 500);
  EXPECT_TRUE(is_asked_for_birthday()) << "he gave it before it was kept";
  const Json birthday = Json::Object({{"purchase_birthdate", "2009-1-10"}});
  EXPECT_EQ(Ask("game/profileUpdate", birthday).Get<int>("credit"), 500);
  EXPECT_EQ(credit_at({2027, 1, 9, 12}), 20000);
  EXPECT_FALSE(is_asked_for_birthday());
  EXPECT_EQ(credit_at({2027, 1, 10, 12}), -1);
}

TEST_F(SampleShop, WhatNothingTakesIsExchangedAndTold) {
  server->EditUser(uid, [](Json& user) { user["items"].Set("10413", 2); });
  const int keys = server->UserOf(uid)["items"].Get<int>("16");
  const Json user = Ask("game/home")["user"];
  EXPECT_EQ(user["items"].Get<int>("10413"), 0);
  EXPECT_EQ(user["items"].Get<int>("16"), keys + 2);
  EXPECT_EQ(user["exchange_item_info"].Items().back().Get<int>("before_item_id"), 10413);
  EXPECT_FALSE(Ask("game/home")["user"].Has("exchange_item_info"));
}

TEST(SampleAnswers, EveryWareInSeasonIsOnTheShelf) {
  const DateTime now(2026, 12, 26, 12);
  for (const std::string player : {"home", "home-new"}) {
    const Json shelf = Json::Parse(ReadSource("answers/" + player + ".json"))["user"]["item_shop"];
    for (const Row& ware : RowsOf("ItemShopTable")) {
      if (ware.Date("startTime") <= now && now < ware.Date("endTime", DateTime::Max()))
        EXPECT_EQ(std::ranges::count(shelf.Items(), ware.Id(),
                                     [](const Json& sale) { return sale.Get<int>("shop_item_id"); }),
                  1)
            << player << ": " << ware.Text("name");
    }
  }
}

TEST_F(SampleShop, AnEventPassIsSoldToWhoHoldsNothingOfWhatItDoes) {
  using Passes = std::set<int>;
  constexpr int kPoints = 22, kBoth = 23, kDisasters = 24;
  const std::pair<Passes, Passes> cases[] = {{{}, {kPoints, kBoth, kDisasters}},
                                             {{kPoints}, {kDisasters}},
                                             {{kDisasters}, {kPoints}},
                                             {{kPoints, kDisasters}, {}},
                                             {{kBoth}, {}}};
  for (const auto& [held, sold] : cases) {
    server->EditUser(uid, [&](Json& user) {
      Json& passes = user["mana_shop"].Set("valid_passes", Json::Array());
      for (const int id : held)
        passes.Add(Json::Object({{"shop_item_id", id}, {"expiration_date", "2027-05-01 14:59:59"}}));
    });
    Passes offered;
    const Json shelf = Ask("game/manaShopInfo")["mana_shop"]["items"];
    for (const Json& product : shelf.Items()) {
      const int id = product.Get<int>("shop_item_id");
      if (id >= kPoints && id <= kDisasters) offered.insert(id);
    }
    EXPECT_EQ(offered, sold) << "with " << testing::PrintToString(held);
  }
  const auto price = [](int id) { return RowOf("ManaShopTable", id).Int("price"); };
  EXPECT_LT(price(kBoth), price(kPoints) + price(kDisasters));
}

}  // namespace
}  // namespace velumen::sample

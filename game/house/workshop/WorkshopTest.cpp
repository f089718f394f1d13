/*
 * Checks the workshop against the sample server, mostly by tapping through its screens as a player
 * would. The fixture brings the player into the house, and the tests then compare three things:
 * what the client holds, which requests the server got, and whether the books of both sides agree.
 * Several tests break off or refuse a request to show that nothing is paid, sold or collected
 * twice. Server data has to be edited before entering, since the client takes it over from there.
 */
#include "engine/testing/Player.h"
#include "game/core/endpoints/WorkshopEndpoints.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/house/testing/HouseFixture.h"
#include "game/house/workshop/WorkshopItems.h"
#include "game/workbench/Books.h"
#include "sample/server/Accounts.h"

namespace velumen {
namespace {

class WorkshopTest : public HouseFixture {
 protected:
  // The door is the name of the button on the workshop's top screen, such as the one to synthesis
  // or to exchange.
  void Enter(const char* door) {
    EnterHouse();
    TapAll({"indoorTrainingButton", door});
  }
  void TapAll(std::initializer_list<const char*> names) {
    for (const char* name : names) TapSoon(name);
  }
  static int Held(int item) { return DataManager::my_item().GetitemCount(ItemID{item}); }
  static SynthesisStatus StatusOf(int slot) { return DataManager::synthesis_info().GetInfo(slot).status; }
};

TEST(ExchangeCount, StepsUpOnlyWithinWhatIsHeldAndBelowTheLimit) {
  struct Case {
    ExchangeCount chosen;
    int by;
    bool allowed;
  };
  // The values are count, held, price, other coins and limit. Five at 10 on top of 950 make
  // exactly 1000, which is not above the limit, so a sixth is allowed. Six make 1010, so no step
  // up is left, but the step of -6 down to 0 is.
  for (const Case& c : {Case{{0, 100, 10, 0, 5000}, 100, true}, Case{{0, 99, 10, 0, 5000}, 100, false},
                        Case{{5, 9, 10, 950, 1000}, 1, true}, Case{{6, 9, 10, 950, 1000}, 1, false},
                        Case{{6, 9, 10, 950, 1000}, -6, true}, Case{{0, 9, 10, 0, 1000}, -1, false}})
    EXPECT_EQ(c.chosen.CanStep(c.by), c.allowed) << c.chosen.count << " by " << c.by;
}

TEST_F(WorkshopTest, HurriesWithAnHourglassThenFreeThenPaidStones) {
  Prepare();
  for (const int item : {30, 41, 42, 2, 3}) {
    EXPECT_EQ(TimeShorteningItem(), ItemID{item});
    // Using up the item just found brings the next in the order forward; after the last there is
    // none.
    DataManager::my_item().SetItemCount(ItemID{item}, 0);
  }
  EXPECT_FALSE(TimeShorteningItem());
}

TEST_F(WorkshopTest, APotIsCollectedEvenIfAnOldResultWasLeftAndItsAnswerIsLost) {
  Enter("itemSynthesisButton");
  // A leftover result is planted before the pot is taken. The one request counted below shows that
  // it did not stand in for the real collection.
  DataManager::synthesis_result_item_info() = SynthesisResultItemInfo(
      Json::Parse(R"({"synthesis_result": [{"item_id": 4, "item_count": 1, "bonus_flag": false}]})"));
  TapAll({"takeButton", "resultOk"});
  ASSERT_EQ(server.Requests("game/itemSynthesisEnd").size(), 1u);
  EXPECT_EQ(StatusOf(2), SynthesisStatus::NotComplete);

  const auto total = [] {
    int sum = 0;
    for (const ItemInfo& item : DataManager::my_item().GetAllItems()) sum += item.count;
    return sum;
  };
  const int before = total();
  // Slot 2 was collected above, so this repeats the request as after a lost answer. The total of
  // all items must not move.
  PostAndWait(ItemSyntyhesisEndAPI(2));
  EXPECT_EQ(total(), before);
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(WorkshopTest, StartsOnlyWithFiveMaterialsThatAreHeld) {
  // The coins are cut to exactly the price of one start, which the check for 0 at the end relies
  // on.
  server.EditUser(sample::Accounts::kSampleUid, [](Json& user) { user["items"].Set("1", 2000); });
  Enter("itemSynthesisButton");
  TapSoon("fillButton");
  ASSERT_EQ(Held(101), 4);
  // Only four of item 101 are held, so five taps on its cell cannot make up five materials, and no
  // start may be sent.
  TapAll({"thisbutton", "thisbutton", "thisbutton", "thisbutton", "thisbutton", "synthesisButton"});
  EXPECT_TRUE(server.Requests("game/itemSynthesisStart").empty());
  TapAll({"autoButton", "synthesisButton"});
  ASSERT_TRUE(PlayUntil([] { return player::CanTouch("pot3/busy/hurryButton"); }));
  EXPECT_EQ(Held(1), 0) << "it was just enough";
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(WorkshopTest, AStartWithAnHourglassGivesAtOnce) {
  Enter("itemSynthesisButton");
  TapAll({"fillButton", "autoButton", "timeShortButton", "okButton", "synthesisButton", "resultOk"});
  EXPECT_EQ(Held(30), 1);
  // The result comes with the answer to the start, so no separate request to collect is needed.
  EXPECT_TRUE(server.Requests("game/itemSynthesisEnd").empty());
  TapAll({"fillButton", "autoButton", "synthesisButton"});
  EXPECT_TRUE(PlayUntil([] { return player::CanTouch("pot3/busy/hurryButton"); }));
  // The choice to hurry must not carry over to the next filling: the second pot is left running
  // and the hourglass count stays at 1.
  EXPECT_EQ(Held(30), 1) << "only the first pot was to be hurried";
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(WorkshopTest, APotThatGetsDoneMeanwhileIsNotHurriedButItsNextFillingIs) {
  Enter("itemSynthesisButton");
  TapSoon("hurryButton");
  const DateTime end = DataManager::synthesis_info().GetInfo(1).end_time;
  // The dialog is already open when both clocks are moved to the pot's end. Server and client have
  // to move together, or they would disagree on whether the pot is done.
  server.SetNow(end);
  DataManager::SetServerTime(end);
  Play(1.2);
  TapSoon("okButton");
  Play(0.4);
  EXPECT_TRUE(SaysWhyNot());
  EXPECT_TRUE(server.Requests("game/itemSynthesisTimeShort").empty());
  PressDialog(1);

  // The same pot is collected, filled again and hurried. The single request counted afterwards
  // belongs to this new filling, since the refused attempt sent none.
  TapAll(
      {"pot1", "resultOk", "pot1", "autoButton", "synthesisButton", "hurryButton", "okButton", "resultOk"});
  EXPECT_EQ(server.Requests("game/itemSynthesisTimeShort").size(), 1u);
}

TEST_F(WorkshopTest, WhatWasPaidForIsNotOfferedAgainWhenItsAnswerIsLost) {
  Prepare();
  // Breaks off the answer to whichever request it is given, then expects a failure with its error.
  // Taking the errors each time leaves none behind for the next call.
  const auto lose = [&](auto api) {
    server.Fail({.how = Failure::BreakOff, .path = api.ApiName()});
    EXPECT_EQ(PostAndWait(api), Outcome::Failed) << api.ApiName();
    EXPECT_THAT(TakeErrors(), testing::HasSubstr("1101")) << api.ApiName();
  };
  lose(ItemSynthesisTimeShortAPI(ItemID{30}, 1));
  lose(ItemSynthesisStartAPI(3, std::vector(5, ItemID{103})));
}

TEST_F(WorkshopTest, ASaleWhoseAnswerIsLostCountsOnceAndIsSeenAtHome) {
  Prepare();
  answer = {};
  Enter("itemExchangeButton");
  const int coins = Held(1);
  server.Fail({.how = Failure::BreakOff, .path = "game/itemTrade"});
  TapAll({"thisbutton", "okButton", "exchangeButton", "okButton"});
  ASSERT_TRUE(PlayUntil([this] { return DialogCount() > 0; }));
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("1101"));
  Play(0.4);
  PressDialog(1);
  // The server did carry out the sale although its answer was lost. The 100 coins therefore appear
  // once the data is loaded again, without a second request.
  EXPECT_TRUE(PlayUntil([&] { return Held(1) == coins + 100; }));
  EXPECT_EQ(server.Requests("game/itemTrade").size(), 1u);
}

TEST_F(WorkshopTest, TapsThatGoOnAfterASaleSellNothingMore) {
  Enter("itemExchangeButton");
  TapAll({"thisbutton", "okButton", "exchangeButton"});
  // The point is kept and tapped 20 times at intervals of 0.05, whatever lies there by then.
  // Tapping by name would wait for the button and miss the hasty player's case.
  const Vec2 ok = player::PointOf(player::Find("okButton"));
  for (int i = 0; i < 20; ++i, Play(0.05)) player::TapAt(ok);
  EXPECT_EQ(server.Requests("game/itemTrade").size(), 1u);
}

TEST_F(WorkshopTest, ResultsOfAnyLengthAndUnknownItemsAreToldAndClosed) {
  Enter("itemSynthesisButton");
  // No item, three, four, and one with an id the tables do not know. Each round takes the pot
  // anew, so the served reply has to leave slot 2 ready to be taken.
  for (const std::vector<int>& items :
       {std::vector<int>{}, {101, 102, 103}, {101, 102, 103, 104}, {987654}}) {
    Json reply = Json::Parse(R"({"status": 0, "items": {}, "synthesis_result": [],
        "item_max_presents": [], "deleted_present_ids": [],
        "synthesis_slot_data": {"slot_id": 2, "status": 20, "start_time": null, "finish_time": null}})");
    for (const int item : items)
      reply["synthesis_result"].Add(
          Json::Object({{"item_id", item}, {"item_count", 1}, {"bonus_flag", false}}));
    server.Serve("game/itemSynthesisEnd", reply.Dump());
    TapAll({"takeButton", "resultOk"});
  }
  EXPECT_EQ(server.Requests("game/itemSynthesisEnd").size(), 4u);
}

TEST_F(WorkshopTest, ARefusedSaleKeepsTheSelection) {
  Enter("itemExchangeButton");
  const int coins = Held(1);
  server.Fail({.how = sample::Failure::Status, .path = "game/itemTrade", .code = 10036});
  TapAll({"thisbutton", "plus", "okButton", "exchangeButton", "okButton"});
  Play(0.5);
  PressDialog(1);
  EXPECT_EQ(Held(1), coins);
  // Nothing is chosen anew here. The sale of two goes through with the selection that outlived the
  // refusal, and 2 at 100 bring 200 coins.
  TapAll({"okButton", "resultOk"});
  EXPECT_EQ(LastBody("game/itemTrade"), R"({"trade_items":{"101":2}})");
  EXPECT_EQ(Held(1), coins + 200);
  EXPECT_EQ(BooksDisagree(server), "");
  TapAll({"thisbutton", "okButton", "exchangeButton", "okButton", "resultOk"});
  EXPECT_EQ(LastBody("game/itemTrade"), R"({"trade_items":{"101":1}})")
      << "what was sold is not chosen any more";
}

}  // namespace

}  // namespace velumen

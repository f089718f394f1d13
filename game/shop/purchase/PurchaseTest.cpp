/*
 * Tests the way of a purchase from the order to the credit, against the sample server. In most
 * tests a ScriptedStore stands in for the store and answers only when the test calls its listener.
 * Pay hands in a receipt, the purchaser posts it to game/manaBuy, and a finished purchase shows up
 * in the store's confirmed string and in the stones gained. Refuse makes the server turn receipts
 * down, and Refresh has open purchases tried again. Play lets game time pass, without which the
 * requests and dialogs would not get their turn.
 */
#include <functional>

#include "engine/Engine.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/shop/purchase/PurchaserManager.h"
#include "game/shop/purchase/SaleWindow.h"
#include "game/shop/store/Store.h"
#include "game/testing/GameFixture.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// A store that does what the test says.
struct ScriptedStore : Store {
  // Keeping the listener is all that happens here; the test decides whether the store opens or
  // fails.
  void Initialize(std::vector<StoreProduct>, StoreListener to) override { listener = std::move(to); }
  // Product 2 is the one that can't be bought, for the test of an order that the store does not
  // offer.
  bool IsAvailable(const std::string& id) const override { return id != "2"; }
  void InitiatePurchase(const std::string&, const std::string&) override { ++orders; }
  // Ids are appended, so the string shows the order of the confirmations and any repetition: "ab"
  // means a, then b, once each.
  void ConfirmPendingPurchase(const StorePurchase& purchase) override {
    confirmed += purchase.transaction_id;
  }
  void RefreshReceipt(Callback<const std::string&> refreshed, Callback<>) override { refreshed(fresh_proof); }

  StoreListener listener;
  std::string confirmed, fresh_proof;
  int orders = 0;
};

class PurchaseTest : public GameFixture {
 protected:
  // The hook must be set before LogIn, during which the store is made and the member store filled.
  // With opens false, the store has been asked to open but has not answered.
  void LogInWithScriptedStore(bool opens = true) {
    Service<StoreModule>().add_store = [this](Object& to) -> Ref<Store> {
      ++stores_made;
      return store = to.Add<ScriptedStore>();
    };
    LogIn();
    if (opens) store->listener.initialized();
  }
  // The transaction id makes a receipt the same or a new one: Pay("a") twice hands in a
  // repetition.
  static std::string Proof(const std::string& transaction, int product = 1) {
    return Json::Object({{"product_id", product}, {"transaction_id", transaction}}).Dump();
  }
  void Pay(const std::string& transaction, int product = 1) {
    store->listener.paid({std::to_string(product), transaction,
                          WrapReceipt("Scripted", transaction, Proof(transaction, product)), "TWD"});
  }
  // Affects the next given number of purchase requests; after them the server answers normally
  // again.
  void Refuse(int status, int times = 1) {
    server.Fail({.how = Failure::Status, .path = "game/manaBuy", .code = status, .times = times});
  }
  void Refresh() {
    ErrorManager::Instance()->CloseAllErrorWin();
    PurchaserManager::Instance()->Refresh();
    Play(1);
  }
  /// In the sample account's purse, since it logged in.
  static int Gained() { return Stones::Held().paid - 300; }

  Ref<ScriptedStore> store;
  int stores_made = 0;
};

TEST_F(PurchaseTest, APackSaysThatItsGiftsLieInTheMailbox) {
  constexpr int kPack = 103;
  LogInWithScriptedStore();
  Pay("a", kPack);
  Play(1);
  EXPECT_THAT(Dialog().wintext,
              testing::EndsWith(Localized("PURCHASER_MANAGER_FINISH_ALL_PAYMENT_BONUS_TEXT")));
  // The new limit comes with the answer to the receipt, so the shop knows without asking again
  // that the pack is used up.
  EXPECT_EQ(DataManager::mana_shop_pack_info().GetSingleInfo(kPack).limit, 0);
}

TEST_F(PurchaseTest, ReceiptsGoOneByOneAndARepeatedOneGivesNothing) {
  LogInWithScriptedStore();
  // All three are handed in before any time passes, so the second and third arrive while the first
  // is still open.
  for (const char* transaction : {"a", "b", "a"}) Pay(transaction);
  Play(1);
  EXPECT_EQ(store->confirmed, "ab");
  // One dialog closes the whole batch, not one for each receipt.
  EXPECT_EQ(DialogCount(), 1);
  Pay("a");
  Play(1);
  // Two credits of 60 stones; neither the repetition within the batch nor the later one adds to
  // them.
  EXPECT_EQ(Gained(), 120);
  Refresh();
  EXPECT_EQ(Dialog().wintext, Localized("PURCHASER_PROCESS_NOT_FOUND_TEXT"));
}

TEST_F(PurchaseTest, AfterAnyFailureThePurchaseStaysOpenAndIsCreditedOnce) {
  // A refusal by status, an HTTP error, a broken connection and an answer without the expected
  // content must all leave the purchase open.
  const Failure failures[] = {{.how = Failure::Status, .code = 10041},
                              {.how = Failure::Http, .code = 500},
                              {.how = Failure::BreakOff},
                              {.how = Failure::Nonsense, .body = R"({"status": 0})"}};
  LogInWithScriptedStore();
  for (int count = 0; Failure failure : failures) {
    failure.path = "game/manaBuy";
    server.Fail(failure);
    // Emptied in each round, so that the checks below see only this round's transaction.
    store->confirmed.clear();
    Pay(std::to_string(++count));
    Play(1);
    EXPECT_EQ(store->confirmed, "");
    ErrorManager::Instance()->CloseAllErrorWin();
    Play(1);
    Refresh();
    EXPECT_EQ(store->confirmed, std::to_string(count));
    // Exactly one credit for each round, so 180 after the third: the failed attempt must neither
    // lose the stones nor double them.
    EXPECT_EQ(Gained(), 60 * count);
  }
  TakeErrors();
}

TEST_F(PurchaseTest, OnlyTheSixthRejectionOfTheSameReceiptGivesItUp) {
  LogInWithScriptedStore();
  // Used up by the first attempt and the four refreshes below.
  Refuse(200009, 5);
  Pay("a");
  Play(1);
  for (int again = 0; again < 4; ++again) Refresh();
  // A failure with another status is the sixth attempt but not the sixth rejection, so the
  // purchase must stay open.
  Refuse(10041);
  Refresh();
  EXPECT_EQ(store->confirmed, "");
  // This is the sixth 200009. The purchase is now confirmed to the store without a credit, which
  // ends the retries.
  Refuse(200009);
  Refresh();
  EXPECT_EQ(store->confirmed, "a");
  // A new receipt starts its own count, so one rejection does not confirm it.
  Refuse(200009);
  Pay("b");
  Play(1);
  EXPECT_EQ(store->confirmed, "a");
  EXPECT_EQ(Gained(), 0);
}

TEST_F(PurchaseTest, RejectionsOfOneReceiptDoNotGiveUpTheNext) {
  LogInWithScriptedStore();
  // Receipt a collects five rejections, one short of being given up, and is then dropped by
  // 200014. If its count passed on to b, the single rejection of b would be the sixth and confirm
  // it.
  Refuse(200009, 5);
  Pay("a");
  Play(1);
  for (int again = 0; again < 4; ++again) Refresh();
  Refuse(200014);
  Refresh();
  Refuse(200009);
  Pay("b");
  Play(1);
  EXPECT_EQ(store->confirmed, "");
}

TEST_F(PurchaseTest, ARestoredPurchaseCarriesTheFreshReceipt) {
  LogInWithScriptedStore();
  Refuse(10041);
  Pay("a");
  Play(1);
  // Set only after the first attempt failed, so the retry is the one that can carry it.
  store->fresh_proof = Proof("fresh");
  Refresh();
  // The order holds the receipt as text that is itself JSON, hence the second parse to reach the
  // payload.
  const Json order = Json::Parse(server.Requests("game/manaBuy").back().body);
  EXPECT_EQ(Json::Parse(order["receipt"].ToText())["Payload"].ToText(), Proof("fresh"));
}

TEST_F(PurchaseTest, AnotherAccountIsNotCreditedWithWhatWasLeftOver) {
  LogInWithScriptedStore();
  Refuse(10041);
  Pay("a");
  Play(1);
  ErrorManager::Instance()->CloseAllErrorWin();
  // A new account takes over while a's purchase is still open, and the store reports itself ready
  // again.
  SignUp();
  store->listener.initialized();
  Refresh();
  EXPECT_EQ(Dialog().wintext, Localized("PURCHASER_PROCESS_NOT_FOUND_TEXT"));
  // The one request is the refused attempt of the first account; nothing was sent for the second.
  EXPECT_EQ(server.Requests("game/manaBuy").size(), 1u);
}

TEST_F(PurchaseTest, AProductWhoseSaleHasEndedIsNotPaid) {
  LogInWithScriptedStore();
  constexpr int kForNewcomers = 12;
  // SaleWindows shows an offer from 5 January ending on 2 February, 28 days later. By that rule
  // this one ends on 23 January at the latest, so on the 24th it is over.
  DataManager::main_info().play_start_day = {2026, 12, 26};
  DataManager::SetServerTime(DateTime(2027, 1, 24));
  PurchaserManager::Instance()->BuyMana(kForNewcomers, {});
  EXPECT_EQ(store->orders, 0);
  EXPECT_EQ(Dialog().wintext, Localized("DATA_MANAGER_MANA_SHOP_INFO_CANT_BUY_TEXT"));
}

TEST_F(PurchaseTest, ABoughtPassHoldsAtOnce) {
  LogInWithScriptedStore();
  constexpr int kMonthPass = 21;
  // Read before paying, because the 30 days are added to the time that the pass already had.
  const DateTime before = DataManager::valid_passes_info().GetInfo(kMonthPass).time;
  Pay("a", kMonthPass);
  Play(1);
  EXPECT_EQ(DataManager::valid_passes_info().GetInfo(kMonthPass).time, before.AddDays(30));
}

TEST_F(PurchaseTest, ADroppedPurchaseTakesNoOtherWithIt) {
  LogInWithScriptedStore();
  // Meets only the first request, so a is dropped while b goes through, and the refresh must not
  // bring a back.
  Refuse(200014);
  Pay("a");
  Pay("b");
  Play(1);
  Refresh();
  EXPECT_EQ(store->confirmed, "b");
}

TEST_F(PurchaseTest, NoWayOutLeavesTheScreenLocked) {
  // Each entry has a product, what the store answers and the text expected: a product not on
  // offer, a cancelled purchase and a deferred one.
  const std::tuple<int, std::function<void()>, const char*> ways[] = {
      {2, [] {}, "PURCHASER_MANAGER_PURCHASE_FAILED_TEXT_2"},
      {1, [&] { store->listener.failed(PurchaseFailureReason::UserCancelled, ""); },
       "PURCHASER_MANAGER_PURCHASE_FAILED_TEXT_1"},
      {1, [&] { store->listener.deferred("1"); }, "PURCHASER_MANAGER_DEFERRED_TEXT_1"}};
  LogInWithScriptedStore();
  for (const auto& [product, answer, text] : ways) {
    PurchaserManager::Instance()->BuyMana(product, {});
    answer();
    Play(0.5);
    // A connection sign left on would block the player's input, so it must be gone however the
    // order ended.
    EXPECT_FALSE(SceneManager::Instance()->IsConnecting());
    EXPECT_TRUE(Dialog().wintext.starts_with(Localized(text)));
    PressDialog(1);
  }
  PurchaserManager::Instance()->BuyMana(1, {});
  // Product 2 never reached the store; the cancelled, the deferred and this last order make three.
  EXPECT_EQ(store->orders, 3);
}

TEST_F(PurchaseTest, NothingIsOrderedTwiceWhileTheStoreIsSilent) {
  LogInWithScriptedStore();
  bool has_come = false;
  PurchaserManager::Instance()->BuyMana(1, {this, [&](bool success) { has_come = success; }});
  PostAndWait(HomeApi());  // its end takes the loading sign away
  // With the loading sign gone the player could press again, but the first order is still
  // unanswered. No second one goes out, and the sign must be back.
  PurchaserManager::Instance()->BuyMana(1, {});
  EXPECT_EQ(store->orders, 1);
  EXPECT_TRUE(SceneManager::Instance()->IsConnecting());
  Pay("a");
  Play(1);
  EXPECT_TRUE(has_come);
  // Once the receipt has been dealt with, the same product can be ordered again.
  PurchaserManager::Instance()->BuyMana(1, {});
  EXPECT_EQ(store->orders, 2);
}

TEST_F(PurchaseTest, AnotherServerHasNoStoreAndTheShopSaysSo) {
  // Must be set before LogIn, since the choice of a store depends on it.
  Service<ServerListEnv>().is_sample_world = false;
  LogIn();
  PurchaserManager::Instance()->BuyMana(1, {});
  Play(0.5);
  EXPECT_EQ(Dialog().wintext, Localized("SHOP_STONES_NO_STORE"));
}

TEST_F(PurchaseTest, AStoreIsOpenedOnceAtATimeAndRetriedFiveTimes) {
  LogInWithScriptedStore(false);
  // Asks again while the first store has not yet answered; that must not make another one.
  PurchaserManager::Instance()->InitPurcharser();
  EXPECT_EQ(stores_made, 1);
  // The first store and five retries make six. The sixth failure brings no further store.
  for (int failure = 0; failure < 6; ++failure) {
    store->listener.initialize_failed("closed");
    Play(3);
  }
  EXPECT_EQ(stores_made, 6);
}

TEST_F(PurchaseTest, ThePaperStoreRemembersWhatWasNotDelivered) {
  // Without the hook for a scripted store, the game's own store for the sample world is used.
  LogIn();
  Play(0.1);
  Refuse(10041);
  PurchaserManager::Instance()->BuyMana(1, {});
  Play(0.5);
  PressDialog(2);
  Play(1);
  EXPECT_EQ(Gained(), 0);
  // The first restart delivers the purchase, and the second shows that it is not delivered again.
  // That gives 60 stones and two requests: the refused one and the successful one.
  for (int start = 0; start < 2; ++start) {
    PurchaserManager::Instance()->Node().Destroy();  // all that a kill takes
    PurchaserManager::Instance()->InitPurcharser();
    Play(1);
  }
  EXPECT_EQ(Gained(), 60);
  EXPECT_EQ(server.Requests("game/manaBuy").size(), 2u);
}

TEST_F(PurchaseTest, SaleWindows) {
  LogIn();
  DataManager::main_info().play_start_day = {2024, 1, 5, 14};
  const SaleWindow newcomer = SaleWindowOf(DataManager::mana_shop_table().GetSingleInfo(12));
  EXPECT_EQ(newcomer.end, DateTime(2024, 2, 2, 3, 59));
  // The end itself no longer belongs to the window.
  EXPECT_FALSE(newcomer.Holds(newcomer.end));
  const ManaShopTable::Info pass = DataManager::mana_shop_table().GetSingleInfo(22);
  // The window of this pass depends on the server's time, so the clock is set before each
  // question.
  DataManager::SetServerTime(DateTime(2027, 6, 8));
  EXPECT_EQ(SaleWindowOf(pass).end, DateTime(2027, 6, 11, 3, 59, 59));
  DataManager::SetServerTime(DateTime(2024, 2, 10));  // no event runs
  EXPECT_FALSE(SaleWindowOf(pass).Holds({2024, 2, 10}));
  // Follows the clock set above; 2024 is a leap year, so February ends on the 29th.
  EXPECT_EQ(ThisMonth().end, DateTime(2024, 2, 29, 23, 59, 59));
}

TEST_F(PurchaseTest, TwoLesserEventPassesMakeTheWholeOne) {
  LogIn();
  // Builds an answer with the given passes and returns the product type as a number, so that the
  // cases compare as plain lists.
  const auto kind = [](std::initializer_list<int> held) {
    Json passes = Json::Array();
    for (const int id : held)
      passes.Add(Json::Object({{"shop_item_id", id}, {"expiration_date", "2027-01-01"}}));
    return ToInt(ValidPassesInfo(Json::Object({{"valid_passes", passes}})).GetProductType());
  };
  // Pass 24 alone gives 4, but together with 22 or 23 it gives 3. The pair of 22 and 24 is tried
  // in both orders, as the order in the answer must not matter.
  EXPECT_EQ((std::vector{kind({21}), kind({24}), kind({24, 22}), kind({22, 24}), kind({23, 24})}),
            (std::vector{8, 4, 3, 3, 3}));
}

}  // namespace
}  // namespace velumen

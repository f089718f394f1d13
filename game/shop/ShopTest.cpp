/*
 * Tests the shops against the sample server, from the price rules to whole purchases made by
 * tapping through the windows. There are two copies of the account: EditUser changes the server's,
 * DataManager holds the client's, and a request such as HomeApi carries the first over to the
 * second. Many tests depend on whether that request has been made yet, either to start with equal
 * copies or to catch the client with old data. BooksDisagree returns an empty string when both
 * copies match, which makes it the closing check after a purchase.
 */
#include <gtest/gtest.h>

#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "engine/values/Json.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/endpoints/ShopEndpoints.h"
#include "game/core/start/Identity.h"
#include "game/core/words/SharedIds.h"
#include "game/data/Ids.h"
#include "game/data/ServerClock.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/shops/PurchaseAllowance.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/home/Features.h"
#include "game/resources/language/Localized.h"
#include "game/shop/archive/ArchiveShopWindows.h"
#include "game/shop/archive/ArchiveWares.h"
#include "game/shop/items/ItemWares.h"
#include "game/shop/items/ShopDescriptionWindow.h"
#include "game/shop/items/ShopWindow.h"
#include "game/shop/recovery/Remedy.h"
#include "game/shop/recovery/StaminaRecovery.h"
#include "game/shop/stones/ManaShopController.h"
#include "game/testing/GameFixture.h"
#include "game/workbench/Books.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

// Starts each test with a logged-in account and without first-visit guides, which would otherwise
// take the taps. A test that needs an untouched account uses GameFixture directly and logs in
// itself.
class ShopTest : public GameFixture {
 protected:
  ShopTest() {
    LogIn();
    game.SkipFirstVisits();
  }

  // Time passes before each tap, so that the window opened by the one before is ready, and once
  // more at the end, so that the caller can check the result directly. Two objects take 3 * 0.6 =
  // 1.8 seconds.
  void Tap(std::initializer_list<const char*> objects) {
    for (const char* object : objects) {
      Play(0.6);
      player::Tap(object);
    }
    Play(0.6);
  }
  // This is the client's count; it says nothing about the server's until the books are compared.
  static int Held(int item) { return DataManager::my_item().GetitemCount(ItemID{item}); }
};

TEST(ShopRules, FreeStonesGoFirstAndCoinsAreGrouped) {
  // The first number is the paid stones, the second the free ones. A price of 60 comes out of the
  // 100 free ones alone; 120 uses them up and takes the other 20 from the paid 50, leaving 30. A
  // price of 200 is more than the 150 held, and then the paid ones stay at 50.
  EXPECT_EQ((Stones{50, 100}.After(60)), (Stones{50, 40}));
  EXPECT_EQ((Stones{50, 100}.After(120)), (Stones{30, 0}));
  EXPECT_EQ((Stones{50, 100}.After(200)), (Stones{50, 0}));
  // Digits are grouped only where the coin's name follows them, so the second text stays as it is.
  EXPECT_EQ(WithGroupedCoins("10000燈幣", "燈幣"), "10,000燈幣");
  EXPECT_EQ(WithGroupedCoins("燈幣10000", "燈幣"), "燈幣10000");
}

TEST_F(ShopTest, AMinorIsAskedOnceAndShownWhatTheAllowanceCovers) {
  // Overrides what the login brought, so that the shop opens with the question of age. Cancelling
  // it closes the shop, and the question comes again at the next opening.
  DataManager::main_info().purchase_birthdate = false;
  OpenStoneShop(ManaShopTabType::Normal, true);
  Tap({"cancelButton"});
  EXPECT_FALSE(ManaShopController::Instance());
  OpenStoneShop(ManaShopTabType::Normal, true);
  Tap({"okButton", "button2"});
  EXPECT_THAT(server.Requests("game/profileUpdate").back().body, testing::HasSubstr("2025-12-26"));
  EXPECT_EQ(DataManager::purchase_allowance().remaining_money, 20000);
  // Lowers the allowance on the server only, while the client still believes in 20000. The
  // purchase brings the new figure over: 500 - 390 = 110, and a single product is still on offer
  // for that.
  server.EditUser(Util::Uid(), [](Json& user) { user["mana_shop"].Set("credit", 500); });
  Tap({"product11"});
  EXPECT_THAT(player::Find("price")->Find<Label>()->Text(), testing::EndsWith("390"));
  Tap({"okButton", "button2", "button1"});
  EXPECT_EQ(DataManager::purchase_allowance().remaining_money, 110);
  EXPECT_EQ(DataManager::mana_shop_table().GetInfo().size(), 1u);
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(ShopTest, WhoBuysTheLastSpecialOfferStaysOnItsPage) {
  server.EditUser(Util::Uid(), [](Json& user) { user["mana_shop"].Set("credit", 500); });
  OpenStoneShop(ManaShopTabType::Special, true);
  Tap({"product51", "okButton", "button2", "button1"});
  // Nothing is left to sell, so the tab can no longer be touched, but the page the player stands
  // on must stay open instead of vanishing under him.
  EXPECT_TRUE(DataManager::mana_shop_table().GetInfo().empty());
  EXPECT_TRUE(player::Find("page3")->IsActive() && !player::CanTouch("tab3"));
}

TEST_F(ShopTest, WhatIsSoldOutOrHasEndedMeanwhileIsNotPaid) {
  // The limit is changed before the shop opens, so that the list already arrives with product 11
  // sold out.
  server.EditUser(Util::Uid(), [](Json& user) {
    for (Json& product : user["mana_shop"]["items"].Items()) {
      if (product.Get<int>("shop_item_id") == 11) product.Set("limit", 0);
    }
  });
  OpenStoneShop(ManaShopTabType::Normal, true);
  Play(0.6);
  // Taps the place and not the object, since a sold-out product is not meant to react; the proof
  // is that no "okButton" appears.
  player::TapAt(player::PointOf(player::Find("product11")));
  Play(0.6);
  EXPECT_FALSE(player::CanTouch("okButton"));
  Tap({"tab2", "product103"});
  // The clock moves while the confirmation is already open, and to the very moment of end_time:
  // that instant already counts as too late.
  DataManager::SetServerTime(DataManager::mana_shop_pack_info().GetSingleInfo(103).end_time);
  Tap({"okButton"});
  EXPECT_EQ(Dialog().wintext, Localized("HOME_MANA_SHOP_RANKPACK_CONFIRM_WINDOW_BUY_FAILED_TEXT"));
}

TEST_F(ShopTest, ARankOpensItsPackWhichIsAnnouncedOnce) {
  server.EditUser(Util::Uid(), [](Json& user) { user["params"].Set("rank", 30); });
  // The same home request is made twice. The first answer announces the pack opened by rank 30,
  // the second announces nothing, yet the pack can still be bought once in both rounds.
  for (const std::size_t announced : {1, 0}) {
    PostAndWait(HomeApi());
    EXPECT_EQ(DataManager::mana_shop_pack_info().GetNotificationInfo().size(), announced);
    EXPECT_EQ(DataManager::mana_shop_pack_info().GetSingleInfo(104).limit, 1);
  }
}

TEST_F(ShopTest, APackOfMoreThanADayIsCountedDownInWholeHours) {
  OpenStoneShop(ManaShopTabType::Pack, true);
  Play(0.6);
  // The label has to begin with its number, or std::stoi throws. A value above 24 shows that the
  // hours are not turned into days.
  EXPECT_GT(std::stoi(player::Find("time")->Find<Label>()->Text()), 24);
}

TEST_F(ShopTest, ARowBuysUpToItsLimitAndThenGoesToTheEnd) {
  Instantiate<ShopWindow>(scene)->OpenShop(1);
  const int coins = Held(1);
  // The chooser starts at 1, so "plusTen" would ask for 11, but the row's limit holds it at 5: 5 *
  // 4000 = 20,000.
  Tap({"ware3/icon/thisbutton", "okButton", "plusTen"});
  EXPECT_EQ(player::Find("total")->Find<Label>()->Text(), "20,000");
  Tap({"okButton", "button1"});
  EXPECT_EQ(Held(1), coins - 5 * 4000);
  // The row is looked up after the purchase, when the sold-out ware has to be its parent's last
  // child.
  const Ref<Object> row = player::Find("ware3");
  EXPECT_EQ(row->Parent()->Children().back(), row);

  // The counterpart without a tight limit: 1 + 10 = 11 purchases of 5 each bring 55.
  const int powder = Held(305);
  Instantiate<ArchiveShopWindow>(scene)->OpenShop(ArchiveShopId{2}, {});
  Tap({"ware8/buyButton", "plusTen", "okButton", "button1"});
  EXPECT_EQ(Held(305), powder + 11 * 5);
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(ShopTest, WhatIsOwnedIsNotSoldAgain) {
  constexpr int kBackground = 55, kTitle = 9, kMusic = 16;
  // Covers both ways of asking about ownership: the archive ware answers for itself, the three
  // item shop sets go through IsOwnedAlready. The lambda asks afresh at each call, so the same
  // four answers can be compared before and after.
  const ArchiveWare old_background = ArchiveWaresOf(ArchiveShopId{2})[0];
  const auto owned = [&] {
    std::vector<bool> owned{old_background.IsOwned()};
    for (const int ware : {kBackground, kTitle, kMusic}) owned.push_back(IsOwnedAlready(ItemShopSetId{ware}));
    return owned;
  };
  EXPECT_THAT(owned(), testing::Each(false));
  server.EditUser(Util::Uid(), [](Json& user) {
    for (const int background : {10, 17}) user["background_ids"].Add(background);
    user["titles"].Add(11);
    user["bgm_ids"].Add(3);
  });
  // The edit reached only the server; without this request the client would still answer that
  // nothing is owned.
  PostAndWait(HomeApi());
  EXPECT_THAT(owned(), testing::Each(true));
}

TEST_F(ShopTest, TheWayBackFromABoughtCardLeadsToTheSpecialShop) {
  // Both copies get the 1200 by hand, because no home request follows to carry the server's over.
  DataManager::my_item().SetItemCount(ItemID{1001}, 1200);
  server.EditUser(Util::Uid(), [](Json& user) { user["items"].Set("1001", 1200); });
  UseEmptyScenes({"GachaAnimation"});
  OpenHomeWindow("SpecialShopWindow", scene);
  Tap({"ware49/icon/thisbutton", "okButton", "okButton"});
  EXPECT_EQ(SceneAfterChange(), "GachaAnimation");
  // The shop is gone once the scene has changed, so this flag is what remembers the way back.
  EXPECT_TRUE(DataManager::homeScreenDisplayInfo().special_shop_open);
}

TEST_F(ShopTest, TheTimeLeftGoesOnWithTheClock) {
  server.EditUser(Util::Uid(), [](Json& user) {
    for (Json& sale : user["item_shop"].Items()) sale.Set("end_time", "2026-12-29 12:00:00");
  });
  PostAndWait(HomeApi());
  // From 6:30 to 12:00 are five and a half hours, and both the banner and the ware show the 5
  // whole ones.
  DataManager::SetServerTime(DateTime(2026, 12, 29, 6, 30));
  OpenHomeWindow("ShopListWindow", scene);
  EXPECT_EQ(player::Find("shop9")->FindBelow<Label>()->Text(),
            Localized("HOME_GAME_MENU_ITEM_SHOP_BANNER_SHOP_REMAIN_HOUR", 5));
  Tap({"shop9"});
  EXPECT_EQ(player::Find("ware34/date")->Find<Label>()->Text(),
            Localized("HOME_GAME_MENU_SHOP_ITEM_TABLE_REMAIN_HOUR", 5));
}

TEST_F(ShopTest, TheChosenSugarPays) {
  Instantiate<ShopWindow>(scene)->OpenShop(ShopId::kSugar);
  // The sugar is chosen once; the second purchase goes straight to "buyButton", so the choice has
  // to outlast the first. Both counts are compared together to show which sugar paid and which was
  // left alone.
  Tap({"ware18/sugarButton", "sugar2", "ware18/buyButton", "okButton", "button1", "ware18/buyButton",
       "okButton"});
  EXPECT_EQ((std::pair{Held(10), Held(12)}), (std::pair{320, 110}));
}

TEST_F(ShopTest, NothingIsAskedForWithoutMoneyOrRoom) {
  Instantiate<ShopWindow>(scene)->OpenShop(1);
  // Too little for the ware: the window still opens, but its "okButton" must do nothing, hence the
  // tap on its place.
  DataManager::my_item().SetItemCount(Util::en, 2999);
  Tap({"ware1/buyButton"});
  player::TapAt(player::PointOf(player::Find("okButton")));
  Tap({"cancelButton"});
  const ItemID prize{PrizesOf(ItemShopSetId{1})[0].id};
  // The coins are still short here, yet the message speaks of the full stock, so room is checked
  // before money. In neither case may a purchase reach the server.
  DataManager::my_item().SetItemCount(prize, DataManager::item_table().GetInfo(prize).max_num);
  Tap({"ware1/buyButton"});
  EXPECT_EQ(Dialog().wintext, Localized("HOME_GAME_MENU_SHOP_DESCRIPTION_ITEM_HAVE_MAX"));
  EXPECT_TRUE(server.Requests("game/itemBuy").empty());
}

TEST_F(ShopTest, ABoughtPackOfVoicesLeavesTheList) {
  Instantiate<ShopWindow>(scene)->OpenShop(ShopId::kVoicePacks);
  Tap({"ware27/buyButton", "okButton", "button1"});
  EXPECT_EQ(Held(21), 3);
  // Unlike a sold-out row of the coin shop, which moves to the end, a bought pack disappears.
  EXPECT_FALSE(player::CanTouch("ware27"));
}

TEST_F(GameFixture, ABoughtVoiceSaysWhyItsPlayerIsStillClosed) {
  // Logs in without SkipFirstVisits, because the phonograph has to be still locked. The dialog's
  // second button then gives the reason, and no request for the house is sent.
  LogIn();
  Instantiate<LimitedVoiceShopBuyWindow>(scene)->Init(ItemShopSetId{39}, {});
  Play(0.6);
  player::Tap("okButton");
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }, 5));
  PressDialog(2);
  EXPECT_EQ(Dialog().wintext, Localized("UTIL_RELEASE_CONDITION_WIN_PHONOGRAPH_MESSAGE"));
  EXPECT_TRUE(server.Requests("game/wizardsHouseInfo").empty());
}

TEST_F(ShopTest, AWareWhoseSaleHasEndedSendsThePlayerHome) {
  server.EditUser(Util::Uid(), [](Json& user) {
    for (Json& sale : user["item_shop"].Items()) sale.Set("end_time", "2026-12-01 00:00:00");
  });
  // The client has not heard that the sales are over, and the request is posted directly, past the
  // windows, so it is the server that has to refuse. The home request afterwards fetches its count
  // to prove that no coins were taken.
  const int coins = Held(1);
  EXPECT_EQ(PostAndWait(ItemBuyApi(ItemShopSetId{3}, 1, Util::en, 4000)), Outcome::Failed);
  EXPECT_EQ(Dialog().errorNum, "10024");
  PostAndWait(HomeApi());
  EXPECT_EQ(Held(1), coins);
}

TEST_F(ShopTest, AChapterCostsWhatIsStillLocked) {
  const ArchiveWare chapter = ArchiveWaresOf(ArchiveShopId{1})[0];
  const int price = chapter.GetPrice();
  // With the banner and the archive chosen beforehand, the shop list leads straight into archive
  // 1.
  DataManager::homeScreenDisplayInfo().DirectBannerId = ShopId::kArchive;
  DataManager::CurrentSelectArchiveShopId() = ArchiveShopId{1};
  OpenHomeWindow("ShopListWindow", scene);
  Tap({"ware3/buyButton", "okButton", "cancelButton"});
  EXPECT_EQ(chapter.GetPrice(), price - 30);
  // A single part costs 30 and lowers the chapter's price by as much. Both payments together make
  // 30 + (price - 30) = price, which is what must be gone from the 220. If the part was all that
  // was locked, there is nothing more to buy.
  if (chapter.GetPrice() > 0) Tap({"ware1/buyButton", "okButton", "button1"});
  EXPECT_EQ(Held(603), 220 - price);
  EXPECT_TRUE(IsSoldOut(ArchiveShopId{1}));
}

TEST_F(ShopTest, StonesRefillTpAndAFullGaugeCostsNothing) {
  server.EditUser(Util::Uid(), [](Json& user) {  // just enough
    for (const auto& [stones, count] : {std::pair("2", 20), {"3", 10}}) user["items"].Set(stones, count);
  });
  PostAndWait(HomeApi());
  const int tp = DataManager::main_info().tp;
  int refills = 0;
  Instantiate<StaminaRecovery>(scene)->TPInit({this, [&] { ++refills; }});
  Tap({"remedy2/useButton", "useOkButton", "finishButton"});
  // A refill adds a whole gauge to what was there and may pass the maximum; it does not merely
  // fill up.
  EXPECT_EQ(DataManager::main_info().tp, tp + DataManager::main_info().tp_max_val);
  EXPECT_EQ(refills, 1);
  Instantiate<StaminaRecovery>(scene)->TPInit();
  Tap({"remedy4/useButton", "useOkButton"});
  EXPECT_EQ(Dialog().wintext, Localized("HOME_STAMINA_RECOVERY_TP_UPPER_MAX_ALERT"));
  PressDialog(1);
  // Two different refusals are checked: above, a refill that would go past the upper limit, and
  // here a gauge that is exactly full. Neither may send anything, so the count of requests stays
  // at the one real refill.
  DataManager::main_info().tp = DataManager::main_info().tp_max_val;
  Tap({"useOkButton"});
  EXPECT_EQ(Dialog().wintext, Localized("HOME_STAMINA_RECOVERY_TP_MAX_ALERT"));
  EXPECT_EQ(server.Requests("game/staminaRecover").size(), 1u);
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(ShopTest, SeveralRefillsAreAskedForAtOnce) {
  server.EditUser(Util::Uid(), [](Json& user) {
    for (const char* gauge : {"stamina_tp", "stamina_mp"}) user["params"].Set(gauge, 0);
  });
  PostAndWait(HomeApi());
  // A reference, so the later checks read the values after each refill. Both gauges start at 0,
  // which makes the sums exact: two potions give twice their points, and two MP refills give 2.
  const PlayerMainInfo& player = DataManager::main_info();
  const int potions = Held(6);
  Instantiate<StaminaRecovery>(scene)->TPInit();
  Tap({"remedy6/useButton", "chooser/plus", "useOkButton", "finishButton"});
  EXPECT_EQ(Held(6), potions - 2);
  EXPECT_EQ(player.tp, 2 * RemedyOf(Stamina::TP, Util::tp_recover_s).points);
  Instantiate<StaminaRecovery>(scene)->MPInit();
  Tap({"remedy2/useButton", "chooser/plus", "useOkButton", "finishButton"});
  EXPECT_EQ(player.mp, 2);
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(ShopTest, ASpendingWhoseAnswerIsLostIsNotOfferedAgain) {
  // Breaks the connection for one path at a time and expects the call to fail with 1101, taking
  // the error so that the next one starts clean.
  const auto lose = [&](auto api) {
    server.Fail({.how = Failure::BreakOff, .path = api.ApiName()});
    EXPECT_EQ(PostAndWait(api), Outcome::Failed) << api.ApiName();
    EXPECT_THAT(TakeErrors(), testing::HasSubstr("1101")) << api.ApiName();
  };
  const int stones = Stones::Held().Total();
  lose(ItemBuyApi(ItemShopSetId{13}, 1, Util::mana_ishi, 50));
  lose(ArchiveItemBuy(ArchiveShopItemId{8}, 1));
  lose(StaminaRecoverApi::OfTp());
  lose(TrainingCardSlotAddApi(1));
  lose(MissionCardSlotAddApi(1));
  PostAndWait(HomeApi());
  // The server has carried out the spendings although their answers were lost, so offering them
  // again would charge twice. The total falls by 50 for the ware, the price of a TP refill and 1
  // for each slot; the archive purchase takes no stones.
  EXPECT_EQ(Stones::Held().Total(), stones - 50 - DataManager::global_info().NeedMana_Recovery_TP - 1 - 1);
}

TEST_F(ShopTest, TheLastPotionMayPassTheGaugesEnd) {
  DataManager::main_info().tp_max_val = 100;
  // A further potion is allowed as long as the gauge is below its end, even if it overshoots. One
  // potion lifts 50 to 100 or more but leaves 30 short of it, hence one use against two.
  EXPECT_EQ(RemedyOf(Stamina::TP, Util::tp_recover_m).MostUses(30), 2);
  EXPECT_EQ(RemedyOf(Stamina::TP, Util::tp_recover_m).MostUses(50), 1);
  // At 1000 stones a refill, the stones held set the limit, and they pay for three.
  DataManager::global_info().NeedMana_Recovery_MP = 1000;
  EXPECT_EQ(RemedyOf(Stamina::MP, Util::mana_ishi).MostUses(0), 3);
}

}  // namespace
}  // namespace velumen

/*
 * Offers the shop windows one by one, each under a name and filled with the sample account's data,
 * without the taps that lead there in the game. An entry holds a function, not a window: nothing
 * happens until it is opened with a stage. Then AsACustomer logs in first and the entry's own part
 * builds the window, because windows and table look-ups read the shared DataManager. Windows shown
 * with differing arguments go through a small factory, the others bring their own lambda.
 */
#include <functional>

#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "game/core/words/SharedIds.h"
#include "game/data/Ids.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/shops/ArchiveShopTables.h"
#include "game/data/tables/shops/ItemShopTables.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/home/Features.h"
#include "game/shop/archive/ArchiveShopWindows.h"
#include "game/shop/archive/ArchiveWares.h"
#include "game/shop/items/ItemWares.h"
#include "game/shop/items/ShopDescriptionWindow.h"
#include "game/shop/items/ShopItemTable.h"
#include "game/shop/items/ShopWindow.h"
#include "game/shop/recovery/Remedy.h"
#include "game/shop/recovery/StaminaRecovery.h"
#include "game/shop/stones/Confirmations.h"
#include "game/shop/stones/ManaShopController.h"
#include "game/shop/stones/ManaShopTabs.h"
#include "game/shop/stones/RankPackNotificationPopup.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

using Fill = std::function<void(Object& stage)>;

// The order matters: the login supplies the data, the first visits are skipped so that no guide
// gets in the way, and only then does fill build the window. The returned function holds its own
// copy of fill, since the argument is gone long before a showing is opened.
Showing::Open AsACustomer(Fill fill) {
  return [fill](Object& stage) {
    Service<SampleGame>().LogIn();
    Service<SampleGame>().SkipFirstVisits();
    fill(stage);
  };
}

// The flag is written after the login, which would otherwise decide it, and before ManaShopInit,
// which needs it to choose between the shop and the question of age. "ShopAge" is the entry that
// passes false.
Showing::Open StoneShopAt(ManaShopTabType tab, bool knows_birthday = true) {
  return AsACustomer([=](Object& stage) {
    DataManager::main_info().purchase_birthdate = knows_birthday;
    Instantiate<ManaShopController>(&stage)->ManaShopInit(tab);
  });
}

Showing::Open ItemShopOf(int id) {
  return AsACustomer([=](Object& stage) { Instantiate<ShopWindow>(&stage)->OpenShop(id); });
}

// Opens the purchase window with no shop behind it; the stage serves both as its parent and as the
// place for further windows.
Showing::Open PurchaseOf(int product) {
  return AsACustomer([=](Object& stage) {
    Instantiate<ShopDescriptionWindow>(&stage)->OpenPurchase(ItemShopSetId{product}, 0, {.windows = &stage});
  });
}

// Without an item the showing stops at the list of remedies. With one it goes on to the
// confirmation for that item, which is used for MP as well as TP despite its name. The gauge has
// to be set by TPInit or MPInit first.
Showing::Open RefillWith(Stamina gauge, ItemID item = ItemID::none) {
  return AsACustomer([=](Object& stage) {
    const Ref<StaminaRecovery> window = Instantiate<StaminaRecovery>(&stage);
    gauge == Stamina::TP ? window->TPInit() : window->MPInit();
    if (item != ItemID::none) window->ExceptManaTPConfirmInit(item, Spendable(item));
  });
}

ManaShopTable::Info StoneProduct(int id) { return DataManager::mana_shop_table().GetSingleInfo(id); }

// The id is that of a row, not of a shop: ArchiveRow(8) is a ware, while ArchiveShopId{2} names a
// whole shop.
ArchiveShopItemTable::Info ArchiveRow(int id) {
  return DataManager::archive_shop_item_table().GetArchiveShopItemInfo(ArchiveShopItemId{id});
}

// The array is built while static objects are constructed, before anyone has logged in. A look-up
// such as StoneProduct(11) therefore belongs inside a lambda; as an argument to a factory it would
// run at once and find no data.
const Showing shop_showings[] = {
    {"ShopStones", StoneShopAt(ManaShopTabType::Normal)},
    {"ShopPasses", StoneShopAt(ManaShopTabType::Passes)},
    {"ShopPacks", StoneShopAt(ManaShopTabType::Pack)},
    {"ShopSpecialOffers", StoneShopAt(ManaShopTabType::Special)},
    {"ShopAge", StoneShopAt(ManaShopTabType::Normal, false)},
    {"ShopConfirmStones", AsACustomer([](Object& stage) {
       Instantiate<PurchaseCheck>(&stage)->Init(StoneProduct(11), "manashop_illust_1");
     })},
    {"ShopConfirmPass", AsACustomer([](Object& stage) {
       Instantiate<ManaShopPassesConfirmationWindow>(&stage)->Init(StoneProduct(23));
     })},
    {"ShopConfirmPack",
     AsACustomer([](Object& stage) { Instantiate<RankPackConfirmationWindow>(&stage)->Init(103); })},
    {"ShopPackContents", AsACustomer([](Object& stage) { Instantiate<RankPackDetail>(&stage)->Init(103); })},
    {"ShopBonuses",
     AsACustomer([](Object& stage) { Instantiate<ManaBonusList>(&stage)->Initialize(RewardGroupId{521}); })},
    {"ShopHeldPasses",
     AsACustomer([](Object& stage) { Instantiate<ManaShopValidPassesWindow>(&stage)->InitOpen(); })},
    {"ShopHistory", AsACustomer([](Object& stage) { Instantiate<PurchaseHistory>(&stage)->OpenAndAsk(); })},
    {"ShopPackNotice", AsACustomer([](Object& stage) {
       // The packs of the home answer go through the notification check first, because the popup
       // is given just the id 103 and no data of the pack.
       DataManager::mana_shop_pack_info().CheckNotification(
           DataManager::home_answer()["user"]["mana_shop"]["packs"]);
       Instantiate<RankPackNotificationPopup>(&stage)->Init(103, false, {});
     })},

    {"ShopRemedies", RefillWith(Stamina::TP)},
    {"ShopRefillPotion", RefillWith(Stamina::TP, Util::tp_recover_s)},
    {"ShopRefillTp", RefillWith(Stamina::TP, Util::mana_ishi)},
    {"ShopRefillMp", RefillWith(Stamina::MP, Util::mana_ishi)},

    {"ShopList", AsACustomer([](Object& stage) { OpenHomeWindow("ShopListWindow", &stage); })},
    {"ItemShop", ItemShopOf(1)},
    {"ShopSugar", ItemShopOf(ShopId::kSugar)},
    {"ShopVoices", ItemShopOf(10)},
    {"ShopSpecial", AsACustomer([](Object& stage) { OpenHomeWindow("SpecialShopWindow", &stage); })},
    {"ShopSugarChoice", AsACustomer([](Object& stage) {
       // The currency is taken from set 18 itself, so the list of sugars follows the table if that
       // ware's price changes its kind.
       Instantiate<SugarList>(&stage)->Init(
           DataManager::item_shop_table().GetSingleSet(ItemShopSetId{18}).cost_item, {});
     })},
    {"ShopBuyWithCoins", PurchaseOf(3)},
    {"ShopBuyWithStones", PurchaseOf(13)},
    {"ShopBuyVoice", AsACustomer([](Object& stage) {
       Instantiate<LimitedVoiceShopBuyWindow>(&stage)->Init(ItemShopSetId{39}, {});
     })},

    {"ShopArchives", AsACustomer([](Object& stage) { OpenHomeWindow("ArchiveShopTopWindow", &stage); })},
    {"ShopArchive",
     AsACustomer([](Object& stage) { Instantiate<ArchiveShopWindow>(&stage)->OpenShop(ArchiveShopId{2}); })},
    {"ShopArchiveDetail", AsACustomer([](Object& stage) {
       // The three archive windows want different things: this one what the ware shows, the buying
       // window a ware made from the row, and the story window the bare row.
       Instantiate<ArchiveShopItemDetailWindow>(&stage)->Init(ArchiveWare{ArchiveRow(7)}.Shown(), {});
     })},
    {"ShopArchiveBuy", AsACustomer([](Object& stage) {
       Instantiate<ArchiveShopBuyWindow>(&stage)->Init({ArchiveRow(8)}, {});
     })},
    {"ShopStoryBought", AsACustomer([](Object& stage) {
       Instantiate<EventStoryBuyConfirmWindow>(&stage)->Init(ArchiveRow(3), {});
     })},
};

}  // namespace
}  // namespace velumen

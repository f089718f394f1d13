/*
 * Takes one product from its description to the notice that it is bought. OpenDetail starts with
 * the description, and OpenPurchase goes straight to choosing a count. Both use the same window,
 * and `buyflag` tells OnOkButton which of the two stages it is in. From the description, OK sends
 * voices to a window of their own and turns this one into the purchase for the rest. The reply to
 * the purchase goes to OpenFinWin, which shows either the drawn cards or a plain notice.
 */
#include "game/shop/items/ShopDescriptionWindow.h"

#include <algorithm>

#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "engine/values/DateTime.h"
#include "game/core/endpoints/PresentEndpoints.h"
#include "game/core/endpoints/ShopEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/GameDays.h"
#include "game/core/words/SharedIds.h"
#include "game/data/RewardInfo.h"
#include "game/data/RewardType.h"
#include "game/data/ServerClock.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/data/player/shops/ItemShopResultCards.h"
#include "game/data/tables/shops/ItemShopTables.h"
#include "game/house/voicelist/VoiceBuyWindows.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/deals/BuyWin.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ReleaseConditionWin.h"
#include "game/ui/items/ItemRewardTable.h"

namespace velumen {
namespace {

const Registered<ShopDescriptionWindow> registered_description;
const Registered<LimitedVoiceShopBuyWindow> registered_voice_purchase;

/// The shop opens again when the draw's scene has shown the cards, and says that they are bought.
void PresentBoughtCards(const Counter& counter, bool warning) {
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  // The home screen's state has to be set before the scene loads, since this window's counter
  // doesn't outlive the change. It holds the shop to reopen and the card warning, which no notice
  // has shown yet.
  if (counter.is_special) home.special_shop_open = true;
  if (home.actual_screen_name == "Menu") home.SetMenuScreen(MenuScreenStatus::item_shop);
  home.SetItemShop(counter.shop_id, warning, false);
  SceneManager::Instance()->LoadScene("GachaAnimation");
}

void OpenFinWin(const ItemBuyApi& api, const Counter& counter, RewardType kind) {
  const bool warning = BuyWin::HasCardLimitWarning(api.warning_code);
  ItemShopResultCards& cards = DataManager::item_shop_result_cards();
  // On this path `counter.bought` isn't called and no notice opens here.
  if (!cards.GetCardList().empty()) return PresentBoughtCards(counter, warning);
  counter.bought();
  BuyWin::OpenBuyWin({ApiManager::Instance(),
                      [kind] {
                        // The callback posts PresentApi after a title was bought; for other kinds
                        // it does nothing.
                        if (kind == RewardType::title) Post(PresentApi());
                      }},
                     warning);
}

}  // namespace

void OpenVoicePurchase(ItemShopSetId product, const Ref<Object>& parent, Callback<> bought) {
  if (DataManager::item_shop_table().GetSingleSet(product).shop_id != ShopId::kVoicePacks)
    return Instantiate<LimitedVoiceShopBuyWindow>(parent)->Init(product, std::move(bought));
  // The pack window is opened by the voice's id, taken from the first prize, while the limited one
  // gets the product's id.
  Instantiate<PackVoiceBuyWindow>(parent)->Init(PhonographId{PrizesOf(product)[0].id}, true,
                                                std::move(bought));
}

bool IsVoiceWare(ItemShopSetId product) {
  const ItemShopTable::Info& row = DataManager::item_shop_table().GetSingleSet(product);
  // Voices are recognised by their shop or by their tab, so a limited voice may be sold in a shop
  // other than the voice packs'.
  return row.shop_id == ShopId::kVoicePacks || row.tab == ItemShopTab::limited_voice_ticket;
}

void ShopDescriptionWindow::OpenDetail(ItemShopSetId product, int cost_index, const Counter& from) {
  id = product;
  IdIndex = cost_index;
  counter = from;
  // Room for the prizes isn't checked yet. That happens when OK leads on to SetShopMode.
  ShowDetail(WareOf(id, IdIndex));
  Present();
}

void ShopDescriptionWindow::OpenPurchase(ItemShopSetId product, int cost_index, const Counter& from) {
  id = product;
  IdIndex = cost_index;
  counter = from;
  // On false the window has already destroyed its node, so it must not be presented.
  if (SetShopMode()) Present();
}

bool ShopDescriptionWindow::SetShopMode() {
  // Room is checked before anything is built. If an item prize has reached its limit, a notice
  // takes the place of the purchase.
  if (RoomForWare(id) < 1) {
    ShowNotice(Localized("HOME_GAME_MENU_SHOP_DESCRIPTION_ITEM_HAVE_MAX"));
    Node().Destroy();
    return false;
  }
  // From here on OK buys instead of leading on to the purchase.
  buyflag = true;
  const std::vector<RewardInfo> prizes = PrizesOf(id);
  // These lines must exist before ShowPurchase, which calls CountChanged, and that writes the
  // gains for the first count into them.
  for (const RewardInfo& prize : prizes) {
    if (prize.type != RewardType::item) continue;
    gains->SetActive(true);
    reward_item_sets.emplace_back(Instantiate<ItemRewardTable>(gains))
        ->SetRewardItemTable(ItemID{prize.id}, prize.count);
  }
  const Ware shown = WareOf(id, IdIndex);
  if (shown.currency == Util::mana_ishi) ShowOfferPeriod();
  const bool is_one_of_a_kind = prizes[0].type == RewardType::bgm || prizes[0].type == RewardType::background;
  // Money, stock and room all limit the count: if 5 can be paid for but 2 fit, the chooser ends at
  // 2. A first prize that is music or a background is bought singly, without a chooser.
  ShowPurchase(shown, std::min(shown.MostAffordable(), RoomForWare(id)), !is_one_of_a_kind,
               "HOME_GAME_MENU_SHOP_DESCRIPTION_ITEM_HAVE_COUNT");
  return true;
}

void ShopDescriptionWindow::ShowOfferPeriod() {
  const ItemShopTable::Info& product = DataManager::item_shop_table().GetSingleSet(id);
  const bool is_monthly = product.tab == ItemShopTab::manaishi;
  const DateTime restock = NextGameMonth(DataManager::GetAcutalServerTime());
  // A monthly offer runs from one restock to a minute before the next. If the next game month
  // begins on 1 June at 05:00, the text gives 1 May 05:00 to 1 June 04:59. Other products use the
  // times in their row, with seconds.
  const DateTime start = is_monthly ? restock.AddMonths(-1) : product.startTime;
  const DateTime end = is_monthly ? restock.AddMinutes(-1) : product.endTime;
  const char* form = is_monthly ? "yyyy/MM/dd HH:mm" : "yyyy/MM/dd HH:mm:ss";
  const std::string on_sale = PeriodText(start, end, form);
  period->Node().SetActive(!on_sale.empty());
  period->SetText(Localized("SHOP_PERIOD") + "\n" + on_sale);
}

void ShopDescriptionWindow::CountChanged() {
  // The base updates the cost and the balances; the lines below then show what the same count
  // brings in.
  WareSheet::CountChanged();
  for (const Ref<ItemRewardTable>& line : reward_item_sets) line->ChangeRewardItemNum(Count());
}

void ShopDescriptionWindow::OnOkButton() {
  if (buyflag) {
    // OpenFinWin takes a list that isn't empty as a sign that this purchase brought cards, so
    // leftovers from an earlier one must go before the request is sent.
    DataManager::item_shop_result_cards().ResetCardList();
    // The window is dismissed without waiting for the reply. The callback therefore belongs to the
    // ApiManager and carries copies of the counter and the prize kind instead of `this`.
    Post(ItemBuyApi(id, Count(), ware.currency, ware.price),
         {ApiManager::Instance(), [from = counter, kind = PrizesOf(id)[0].type](const ItemBuyApi& api) {
            OpenFinWin(api, from, kind);
          }});
    Dismiss();
  } else if (IsVoiceWare(id)) {
    // The voice window goes under this window's parent, because this window is dismissed next.
    OpenVoicePurchase(id, Node().Parent(), counter.bought);
    Dismiss();
  } else {
    SetShopMode();
  }
}

void LimitedVoiceShopBuyWindow::Init(ItemShopSetId product, Callback<> bought) {
  id = product;
  on_bought = std::move(bought);
  const Ware shown = WareOf(id, 0);
  // Payment is with the first cost item and the count is fixed at 1. A price of 0 leaves the
  // button unlit.
  ShowPurchase(shown, shown.price > 0 ? shown.MostAffordable() : 0, false,
               "HOME_GAME_MENU_BUY_VOICE_CONSUME_ITEM_NAME");
  Present();
}

void LimitedVoiceShopBuyWindow::OnOkButton() {
  // Unlike the window above, this one stays open until the reply comes, so the callback can belong
  // to it and dismiss it then.
  Post(ItemBuyApi(id, 1, ware.currency, ware.price),
       {this, [this] {
          Dismiss();
          on_bought();
          // While the phonograph's tutorial is still needed, the notice gets the greyed form, and
          // its callback opens the window with the condition instead of going to the phonograph.
          const bool is_locked = TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph);
          BuyWin::OpenBuyWinGoToPhonographWithGrayOut(
              {ApiManager::Instance(),
               is_locked ? &ReleaseConditionWin::OpenPhonographConditionWin : &BuyWin::GoToPhonograph},
              is_locked);
        }});
}

}  // namespace velumen

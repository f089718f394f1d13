/*
 * Fills the windows between a tap on an offer and the payment, and the lists of what comes with a
 * product. Each confirmation window's `Init` works out the stones' text, the rewards and the sale
 * period, and gives them to the shared `Confirm`, which keeps the product in `info` and presents
 * the window. `Buy` then goes through `Purchase`, which hands `info.id` to `PurchaserManager`, so
 * `Confirm` has to come first. When the store answers, `OnOffersChanged` fires and the shop behind
 * the window is filled again.
 */
#include "game/shop/stones/Confirmations.h"

#include <algorithm>
#include <optional>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/start/ServerList.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/Overlay.h"
#include "game/data/RewardDisplay.h"
#include "game/data/RewardType.h"
#include "game/data/ServerClock.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/loginbonus/windows/PassDailyLoginBonus.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/shop/common/ShopWords.h"
#include "game/shop/purchase/ManaShopEndpoints.h"
#include "game/shop/purchase/PurchaserManager.h"
#include "game/shop/stones/ManaShopController.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/web/QxWebView.h"

namespace velumen {
namespace {

const Registered<PurchaseCheck> registered_check;
const Registered<ManaShopPassesConfirmationWindow> registered_pass_check;
const Registered<RankPackConfirmationWindow> registered_pack_check;
const Registered<ManaBonusItem> registered_bonus;
const Registered<ManaBonusList> registered_bonus_list;
const Registered<RankPackDetail> registered_pack_detail;

std::vector<RewardInfo> RewardsIn(RewardGroupId group) {
  return DataManager::reward_group_table().GetInfo(group).info;
}

/// The list is as high as its rows, up to `most_rows`.
void ListRewards(const Ref<CellList>& list, RewardGroupId group, float most_rows) {
  // With `most_rows` at 2.5, two rewards give a height of 208, while three or more stop at 260,
  // where the half row shows that the list goes on. `std::min` needs its type spelled out because
  // the size and the limit are of different types.
  constexpr float kRowHeight = 104;
  const std::vector<RewardInfo> rewards = RewardsIn(group);
  list->Node().SetActive(!rewards.empty());
  list->Node().place.SetHeight(kRowHeight * std::min<float>(rewards.size(), most_rows));
  if (!rewards.empty()) list->Show<ManaBonusItem>(rewards);
}

// The text for the free stones is made first and goes into the `whole_key` text as its second
// argument. With no free stones that argument is empty.
std::string StonesIn(const ManaShopTable::Info& product, const char* whole_key, const char* free_key) {
  return Localized(whole_key, Util::Get3DigitSring(product.charge),
                   product.free != 0 ? Localized(free_key, Util::Get3DigitSring(product.free)) : "");
}

// A pack without stones gives an empty text, by which `Confirm` hides the line.
std::string StonesInPack(const ManaShopTable::Info& pack) {
  return pack.num == 0 ? ""
                       : StonesIn(pack, "HOME_MANA_SHOP_RANKPACK_CONFIRM_WINDOW_PRICE",
                                  "HOME_MANA_SHOP_RANKPACK_CONFIRM_WINDOW_CURRENCY_TEXT");
}

void OpenOmakeWindow(const std::string& pass_name) {
  // `std::exchange` takes the presents and leaves an empty record behind, so that the next
  // delivery can't show the same ones again.
  const std::vector<RewardInfo> presents =
      std::exchange(DataManager::passPresentsInfo(), {}).pass_presents_info;
  if (!presents.empty())
    Instantiate<PassDailyLoginBonus>(ShopWindows())->Init(WithLineBreaks(pass_name), presents, {});
}

}  // namespace

Ref<Object> ShopWindows() {
  // The shop may be closed by the time a window is wanted, and then the `Overlay` holds it
  // instead.
  const Ref<ManaShopController> shop = ManaShopController::Instance();
  return shop ? Ref<Object>(&shop->Node()) : DataManager::Overlay();
}

void OpenProductOutLimitWindow() {
  ShowNotice(Localized("HOME_MANA_SHOP_BUY_FAILED_ITEM_DATE_TEXT"), {},
             Localized("HOME_MANA_SHOP_BUY_FAILED_TITLE"));
}

bool HasEnded(DateTime sale_end) {
  // A default `DateTime` stands for a sale without an end. Any other counts as over slightly
  // early: with 0.9 seconds left it has ended, with a full second it has not.
  return sale_end != DateTime{} && DataManager::GetTimeDifference(sale_end).TotalSeconds() < 1;
}

bool CheckItemDate(DateTime end) {
  if (HasEnded(end)) OpenProductOutLimitWindow();
  return !HasEnded(end);
}

void PaidConfirmation::Confirm(const ManaShopTable::Info& product, const std::string& stones,
                               RewardGroupId rewards, std::optional<SaleWindow> period) {
  // Kept for the buttons: `Purchase` reads the id from here and `OtherDatailButton` the page's
  // name, both long after this call.
  info = product;
  productName->SetText(WithLineBreaks(info.name));
  stonesText->Node().SetActive(!stones.empty());
  stonesText->SetText(stones);
  ListRewards(contents, rewards, 2.5f);
  price->SetText(MoneyText(info.price));
  // The test for a period uses this text before the heading is added; with the heading and its
  // line break in front, it would never be empty and the label would stay visible.
  const std::string on_sale = period ? PeriodText(period->start, period->end) : "";
  periodText->Node().SetActive(!on_sale.empty());
  periodText->SetText(Localized("SHOP_PERIOD") + "\n" + on_sale);
  FitToBody();
  Present();
}

// `after_failure` matters only when the purchase fails: a success dismisses the window in either
// case. `Stay` leaves it open with `info` unchanged, so the player can try again.
void PaidConfirmation::Purchase(AfterFailure after_failure, Callback<> delivered) {
  const auto end = [this, after_failure](bool success) {
    Service<ManaShopEvents>().OnOffersChanged.Fire();  // a sale that has just ended leaves the page behind
    if (success || after_failure == AfterFailure::Close) Dismiss();
  };
  PurchaserManager::Instance()->BuyMana(info.id, {this, end}, std::move(delivered));
}
void PaidConfirmation::OtherDatailButton() { OpenShopPage("manashop/" + info.html_name); }

void PaidConfirmation::OnTransactionButton() { OpenLegalNotice(); }

void PurchaseCheck::Init(const ManaShopTable::Info& product, const std::string& picture_name) {
  // Of the confirmation windows here, only this one switches the picture on.
  picture->Node().Parent()->SetActive(true);
  ShowPicture(picture, picture_name);
  // A monthly product shows the current month, and one for new users the window from
  // `SaleWindowOf`. Other products need both a limit date and a start: one that has an end but a
  // default `start_date` shows no period at all.
  std::optional<SaleWindow> period;
  if (product.limitTimeType == ManaShopLimitTimeType::Monthly) {
    period = ThisMonth();
  } else if (product.limitTimeType == ManaShopLimitTimeType::NewUser ||
             (product.has_limit_date() && product.start_date != DateTime{})) {
    period = SaleWindowOf(product);
  }
  Confirm(product,
          StonesIn(product, "HOME_MANA_SHOP_PARCHASE_CHECK_DETAIL_NUM_2",
                   "HOME_MANA_SHOP_PARCHASE_CHECK_DETAIL_NUM_1"),
          product.bonus_reward_group_id, period);
}

void PurchaseCheck::Buy() { Purchase(AfterFailure::Close); }

void ManaShopPassesConfirmationWindow::Init(const ManaShopTable::Info& pass) {
  detailButton->SetActive(true);
  // The pass's own dates come first. An event pass without them takes its window from
  // `SaleWindowOf`, and any other pass shows no period.
  std::optional<SaleWindow> period;
  if (pass.has_limit_date()) {
    period = SaleWindow{pass.start_date, pass.end_date};
  } else if (pass.IsEventPass()) {
    period = SaleWindowOf(pass);
  }
  Confirm(pass, pass.charge != 0 ? Localized("HOME_MANA_SHOP_PASSES_DESC_1", pass.charge) : "",
          RewardGroupId::none, period);
}

void ManaShopPassesConfirmationWindow::Buy() {
  // Asked again at the tap, because the window may have stood open past the event's end. The
  // answer counts only for event passes; the others go straight on to `Purchase`.
  const DateTime sale_end = EventPassWindow(DataManager::event_info_list().GetEventId()).end;
  if (info.IsEventPass() && sale_end < DataManager::GetAcutalServerTime()) return OpenProductOutLimitWindow();
  // This window is dismissed once the purchase ends, and the presents come later. So the callback
  // belongs to `ShopWindows()` and carries its own copy of the name instead of reading `info`.
  Purchase(AfterFailure::Close, {ShopWindows(), [name = info.name] { OpenOmakeWindow(name); }});
}

void RankPackConfirmationWindow::Init(int id) {
  const ManaShopPackInfo::Info offer = DataManager::mana_shop_pack_info().GetSingleInfo(id);
  const ManaShopTable::Info product = DataManager::mana_shop_table().GetSingleInfo(id);
  // The end comes from the player's own offer, not from the product's row, and `Buy` tests this
  // same value.
  sale_end = offer.end_time;
  Confirm(product, StonesInPack(product), DataManager::mana_shop_pack_table().GetSingleInfo(id).RewardGroupId,
          SaleWindow{offer.start_time, offer.end_time});
}

void RankPackConfirmationWindow::InitSpecial(int id) {
  const ManaShopTable::Info product = DataManager::mana_shop_table().GetSingleInfo(id);
  // For special products the row itself gives the end and the rewards. If its `end_date` is a
  // default one, `HasEnded` is false and `Buy` goes on.
  sale_end = product.end_date;
  Confirm(product, StonesInPack(product), product.bonus_reward_group_id,
          product.has_limit_date() ? std::optional(SaleWindowOf(product)) : std::nullopt);
}

void RankPackConfirmationWindow::Buy() {
  // The common start of two keys, which end in `TEXT` and `TITLE`. Packs have their own notice
  // here, so this doesn't go through `CheckItemDate`.
  const std::string key = "HOME_MANA_SHOP_RANKPACK_CONFIRM_WINDOW_BUY_FAILED_";
  if (HasEnded(sale_end)) return ShowNotice(Localized(key + "TEXT"), {}, Localized(key + "TITLE"));
  Purchase(AfterFailure::Stay);
}

void ManaBonusItem::Show(const RewardInfo& reward) {
  icon->Show(reward);
  // The count is written after the name instead, as in "name×3".
  icon->DisableCount();
  icon->DontTap();
  const DataManager::RewardTexts texts = DataManager::GetRewardInfoNameDesc(reward);
  itemName->SetText(texts.name + "×" + Util::Get3DigitSring(reward.count));
  // Items take their text from the item table's `effect_description`; all other rewards use the
  // general description.
  itemDescription->SetText(reward.type == RewardType::item
                               ? DataManager::item_table().GetInfo(ItemID{reward.id}).effect_description
                               : texts.description);
}

void ManaBonusList::Initialize(RewardGroupId group) {
  // Up to five rewards are shown in full, at 520 for five; from six on the height stays at 572 and
  // the list scrolls.
  ListRewards(contents, group, 5.5f);
  FitToBody();
  Present();
}

void RankPackDetail::Init(int id) {
  const ManaShopTable::Info product = DataManager::mana_shop_table().GetSingleInfo(id);
  // Has to be kept before the player can change tabs, as `ShowPage` builds the address from it.
  html_name = product.html_name;
  // The stones are turned into rewards so that they can be drawn as rows like the rest. Paid
  // stones lead, then free ones, then the pack's contents. With a charge of 0 and 50 free stones,
  // the first row falls away and the free ones lead.
  std::vector<RewardInfo> rewards{{RewardType::item, ToInt(Util::mana_ishi_paid), product.charge},
                                  {RewardType::item, ToInt(Util::mana_ishi), product.free}};
  std::erase_if(rewards, [](const RewardInfo& stones) { return stones.count == 0; });
  std::ranges::copy(RewardsIn(DataManager::mana_shop_pack_table().GetSingleInfo(id).RewardGroupId),
                    std::back_inserter(rewards));
  contents->Show<ManaBonusItem>(rewards);
  ShowPage(0);
  Present();
}

void RankPackDetail::ShowPage(int page) {
  // Page 0 is the list of contents and any other page is the web view. The tabs have to stand in
  // the same order as the page numbers.
  for (int tab = 0; tab < std::ssize(tabs); ++tab) tabs[tab]->SetTab(tab == page);
  contents->Node().SetActive(page == 0);
  page == 0 ? webView->Close() : webView->Open(Util::GetURLFromHTMLName("manashop/" + html_name));
}

}  // namespace velumen

/*
 * Lists the item shops and shows the wares of the chosen one. ShopListWindow makes a banner for
 * each listed shop and may go straight on to one that homeScreenDisplayInfo names; SelectBanner
 * then opens the archive, the unlock notice or a ShopWindow. ShopWindow and SpecialShopWindow
 * share ShowWares, which makes the rows and gives them a counter whose callback refreshes the
 * purse. The display info also carries a purchase over the draw's scene, so it is reset only after
 * the window that reports the purchase has read it.
 */
#include "game/shop/items/ShopWindow.h"

#include <algorithm>

#include "engine/objects/Component.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/GameDays.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/ServerClock.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/player/shops/ItemShopResultCards.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/shop/archive/ArchiveShopWindows.h"
#include "game/shop/common/ShopWords.h"
#include "game/shop/items/ShopItemTable.h"
#include "game/ui/deals/BuyWin.h"
#include "game/ui/dialogs/ReleaseConditionWin.h"

namespace velumen {
namespace {

const Registered<ShopListWindow> registered_list;
const Registered<ShopWindow> registered_shop;
const Registered<SpecialShopWindow> registered_special;

bool IsPhonographLocked() { return TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph); }

/// After the draw's scene has shown a bought card.
void SayBought() {
  BuyWin::OpenBuyWin({}, DataManager::homeScreenDisplayInfo().warning_flag);
  DataManager::item_shop_result_cards().ResetCardList();
}

// Needs at least one sale, since the maximum of an empty range is undefined; SetBanner calls it
// only after finding one. With ends on the 3rd and the 9th, the banner counts down to the 9th.
std::string ShopTimeLeft(const std::vector<ItemShopInfo::Info>& sales) {
  const DateTime last_end = std::ranges::max(sales, {}, &ItemShopInfo::Info::end_date).end_date;
  return TimeLeftUntil("HOME_GAME_MENU_ITEM_SHOP_BANNER_SHOP_REMAIN_{0}", last_end);
}

}  // namespace

void ShopListWindow::Init() {
  const Ref<Object> list = ClearedList();
  const std::vector<ItemShopBannerTable::Info> shops = ListedShops();
  for (const ItemShopBannerTable::Info& shop : shops) SetBanner(shop, list);
  ShowNotItemText();

  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  // The wish is taken out and replaced by -1, so it leads to a shop only once. A shop that the
  // player was in takes precedence over it.
  int direct = std::exchange(home.DirectBannerId, -1);
  if (home.actual_shop_current_id > 0) direct = home.actual_shop_current_id;
  // A shop that is no longer listed is not opened.
  if (std::ranges::count(shops, direct, &ItemShopBannerTable::Info::id) > 0) SelectBanner(direct);
  // Must follow SelectBanner, because OpenShop still reads this state to decide whether to report
  // a purchase.
  home.ResetItemShop();
}

void ShopListWindow::SetBanner(const ItemShopBannerTable::Info& shop, const Ref<Object>& list) {
  using namespace ShopId;
  const int id = shop.id;
  const std::vector<ItemShopInfo::Info> sales = SalesOf(id);
  const bool is_locked = id == kVoicePacks && IsPhonographLocked();
  // The archive counts as stocked whatever its sales say; elsewhere one sale that is not sold out
  // is enough.
  const bool has_wares =
      id == kArchive || std::ranges::any_of(sales, [](const auto& sale) { return sale.left_num != 0; });
  const Ref<StallBanner> banner = Instantiate<StallBanner>(list);
  banner->Node().name = Util::Named("shop", id);
  // The program brings the pictures of those that are always there.
  const std::string picture = id >= 1 && id <= kVoicePacks ? Util::Named("shop_banner_", id) : shop.thumb;
  // A locked shop is not passed as empty too; it gets its lock below instead.
  banner->Init("itemshop_banner", picture, !has_wares && !is_locked,
               {this, [this, id] { SelectBanner(id); }});
  if (is_locked) banner->Lock();

  const bool tells_no_time =
      (id >= kVoicePacks && id <= kArchive) || (id >= kFirstSpecial && id < kFirstPremium);
  // Monthly shops name the month of their next stock instead of a time left: 7 while the game
  // month is June.
  if (id >= 1 && id <= kLastMonthly) {
    banner->ShowNote(Localized("HOME_GAME_MENU_ITEM_SHOP_BANNER_UPDATE_SHOP_DATE",
                               NextGameMonth(DataManager::GetAcutalServerTime()).Month()));
  } else if (!tells_no_time &&
             std::ranges::any_of(sales, [](const auto& sale) { return sale.left_day != -1; })) {
    banner->ShowNote(ShopTimeLeft(sales), id == kEvent ? std::nullopt : Color::Parse(shop.days_left_color));
  }
}

// Banners and the direct way from Init both come through here, so the lock holds for either.
void ShopListWindow::SelectBanner(int shop_id) {
  if (shop_id == ShopId::kVoicePacks && IsPhonographLocked())
    return ReleaseConditionWin::OpenPhonographConditionWin();
  if (shop_id == ShopId::kArchive) return Instantiate<ArchiveShopTopWindow>(&Node())->SetUp();
  Instantiate<ShopWindow>(&Node())->OpenShop(shop_id);
}

void ShopWindow::OpenShop(int id) {
  ShowWares({.shop_id = id}, id);
  SetUp();
  const HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  // A current shop in the display info means that the player comes back from a purchase, and that
  // is reported on top of the wares just shown.
  if (home.actual_shop_current_id > 0 && !home.ignore_warning_flag) SayBought();
}

void ShopWindow::ShowWares(const Counter& at, int of_shop) {
  shop_id = of_shop;
  Counter counter = at;
  // Rows open their windows under this one and report purchases to UpdateText, whatever the given
  // counter held for these two.
  counter.windows = &Node();
  counter.bought = {this, &ShopWindow::UpdateText};
  const std::vector<ItemShopInfo::Info> sales = SalesOf(shop_id);
  const Ref<Object> list = ClearedList();
  // All rows are made first, so that those which go to the end keep their order.
  std::vector<std::pair<Ref<ShopItemTable>, ItemShopSetId>> rows;
  for (const ItemShopInfo::Info& sale : sales) {
    // Only the voice pack shop leaves out what is sold out; other shops keep a row for it.
    if (shop_id != ShopId::kVoicePacks || sale.left_num > 0)
      rows.emplace_back(Instantiate<ShopItemTable>(list), sale.id);
  }
  for (const auto& [row, product] : rows) row->SetWindow(product, counter);

  // The purse follows the cost of a single product: the last sale in the special shop, the first
  // one elsewhere. Without sales the currencies stay as they were.
  if (!sales.empty())
    currencies = DataManager::item_shop_table()
                     .GetSingleSet((at.is_special ? sales.back() : sales.front()).id)
                     .cost_item;
  // Only the sugar shop shows every cost item, as its rows let the player choose among them.
  if (shop_id != ShopId::kSugar && !currencies.empty()) currencies.resize(1);
  UpdateText();
}

void ShopWindow::UpdateText() {
  ShowNotItemText();
  purse->Node().SetActive(!currencies.empty());
  // The label below reads currencies[0], so an empty list must end here.
  if (currencies.empty()) return;
  if (shop_id == ShopId::kCollaboration) return purse->Show(Localized("SHOP_GUEST_NOTE"), {});
  if (shop_id == ShopId::kSugar) return purse->Show("", currencies);
  purse->Show(shop_id == ShopId::kStones || shop_id == ShopId::kMoreStones
                  ? Localized("HOME_GAME_MENU_SHOP_HAVE_MANA_LABEL")
                  : Localized("HOME_GAME_MENU_SHOP_HAVE_ITEM_LABEL",
                              DataManager::item_table().GetInfo(currencies[0]).name),
              currencies);
}

void SpecialShopWindow::Init() {
  ShowWares({.is_special = true}, DataManager::item_shop_banner_table().GetSpecialShopId());
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  // The flag is cleared as it is read, so a purchase is reported once and an ordinary opening
  // stops here.
  if (!std::exchange(home.special_shop_open, false)) return;
  SayBought();
  home.ResetItemShop();
}

}  // namespace velumen

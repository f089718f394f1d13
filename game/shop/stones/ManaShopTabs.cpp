/*
 * Fills the pages of the stone shop with cells and opens the window of passes held.
 * `ManaShopUpdate` is the frame that all pages share: it shows or hides the page, clears the old
 * cells, and then puts in either the top-up banner or whatever the page's own `Fill` makes. Most
 * pages pick released products by type, while the pack page reads the offers made to this player.
 * The cells get their data once, in their `Init`, so a change in the offers reaches them only by
 * filling the page anew.
 */
#include "game/shop/stones/ManaShopTabs.h"

#include <algorithm>
#include <optional>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/objects/Component.h"
#include "game/core/start/DeviceData.h"
#include "game/core/start/Environment.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/resources/language/Localized.h"
#include "game/shop/stones/Confirmations.h"
#include "game/shop/stones/OfferCells.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<ManaShopTabNormal> registered_normal;
const Registered<ManaShopTabPasses> registered_passes;
const Registered<ManaShopTabPack> registered_pack;
const Registered<ManaShopTabSpecial> registered_special;
const Registered<ManaShopValidPassesWindow> registered_valid_passes;

Ref<Object> ContentOf(const Ref<Object>& list) { return list->Child("viewport/content"); }

template <class Fits>
std::vector<ManaShopTable::Info> ReleasedProducts(Fits fits) {
  // A copy, so that the erasing leaves the shared table whole.
  std::vector<ManaShopTable::Info> products = DataManager::mana_shop_table().GetInfo();
  std::erase_if(products,
                [&](const ManaShopTable::Info& row) { return !row.IsReleased() || !fits(row.productType); });
  return products;
}

}  // namespace

void ManaShopTabBase::ManaShopUpdate(bool isOpen) {
  Node().SetActive(isOpen);
  // A page that is hidden keeps its old cells until it is next shown.
  if (!isOpen) return;
  const Ref<Object> content = ContentOf(list);
  for (const Ref<Object>& cell : content->Children()) cell->Destroy();
  // The order matters: where the top-up banner applies, `Fill` isn't called at all and no products
  // are listed. `NoProduct` shows only when both give false.
  NoProduct->SetActive(!TryGenTopupBanner(content) && !Fill(content));
}

bool ManaShopTabBase::TryGenTopupBanner(const Ref<Object>& content) {
  if (!Util::IsTopup()) return false;
  topupMycardBanner.Make<QxButton>(content)->OnClick.Add(this, [] {
    // Asked for at the tap and not when the banner is made. Without an address the player gets a
    // notice and no browser opens.
    const std::optional<std::string> url = Util::GetMycardUrl();
    if (!url) return ShowNotice(Localized("SHOP_STONES_NO_STORE"));
    // The query is the player's signed ticket to that page.
    log::Message("Open mycard url: \"" + url->substr(0, url->find('?')) + "\"");
    Service<Device>().OpenInBrowser(*url);
  });
  return true;
}

bool ManaShopTabNormal::Fill(const Ref<Object>& content) {
  // A limit on the count or on the time makes an offer wide.
  std::vector<ManaShopTable::Info> wide, small;
  for (const auto& row : ReleasedProducts([](auto type) { return type == ManaShopProductType::Nomal; }))
    (row.limit != ManaShopTable::kNoLimit || row.has_limit_date() ? wide : small).push_back(row);
  // Only the wide offers are sorted, by id; the small ones keep the table's order.
  std::ranges::sort(wide, {}, &ManaShopTable::Info::id);
  for (const auto& row : wide) Instantiate<ManaStoneSetWide>(content)->Init(row);
  // Made after the wide cells, so that it comes below them.
  const Ref<Object> grid = Instantiate("ManaStoneGrid", content);
  for (const auto& row : small) Instantiate<ManaStoneSet>(grid)->Init(row);
  return !wide.empty() || !small.empty();
}

bool ManaShopTabPasses::Fill(const Ref<Object>& content) {
  const auto passes = ReleasedProducts([](auto type) { return type != ManaShopProductType::Nomal; });
  for (const auto& row : passes) Instantiate<ManaShopPasses>(content)->InitSalePassItem(row);
  return !passes.empty();
}

void ManaShopTabPasses::PageButton() { Instantiate<ManaShopValidPassesWindow>(ShopWindows())->InitOpen(); }

bool ManaShopTabSpecial::Fill(const Ref<Object>& content) {
  const auto specials = ReleasedProducts([](auto type) { return type == ManaShopProductType::Special; });
  for (const auto& row : specials) Instantiate<ManaShopPasses>(content)->InitSpecialItem(row);
  return !specials.empty();
}

bool ManaShopTabPack::Fill(const Ref<Object>& content) {
  // The coming pack is only announced. It doesn't count in the result, so `NoProduct` can appear
  // along with it.
  if (const auto& next = DataManager::next_pack_info().archive)
    Instantiate<NextPackContent>(content)->Init(*next);
  const auto all = DataManager::mana_shop_pack_info().GetInfo();
  std::vector offers(all.begin(), all.end());
  // What ends soonest comes first, and the id settles ties: of offers 7 and 3 with the same end, 3
  // leads.
  std::ranges::sort(offers, {}, [](const auto& offer) { return std::pair(offer.end_time, offer.Id); });
  for (const auto& offer : offers) Instantiate<ManaShopPackContent>(content)->Init(offer);
  return !offers.empty();
}

void ManaShopTabPack::PageButton() { OpenShopPage("manashop/pack_info"); }

void ManaShopValidPassesWindow::InitOpen() {
  const std::vector<ValidPassesInfo::Info>& held = DataManager::valid_passes_info().GetInfo();
  // Nothing is cleared beforehand, so this is meant to run once per window; `PageButton` makes a
  // new one each time.
  for (const ValidPassesInfo::Info& pass : held) {
    Instantiate<ManaShopPasses>(ContentOf(list))
        ->InitPurchasedPassItem(DataManager::mana_shop_table().GetSingleInfo(pass.id));
  }
  NoProduct->SetActive(held.empty());
  Present();
}

}  // namespace velumen

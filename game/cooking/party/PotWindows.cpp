/*
 * Holds the two windows that ask before something is spent: ingredients for the party's pot, or
 * coins for a new one. Both keep the caller's callback from Init. The first only reports the
 * consent and leaves the request to its caller, while the second posts the purchase itself.
 */
#include "game/cooking/party/PotWindows.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/cooking/data/CookingEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<PotConfirmWindow, CookwareBuyConfirmWindow> registered;

}  // namespace

void PotConfirmWindow::Init(const std::map<ItemID, int>& ingredients, Callback<> ok) {
  constexpr int kColumns = 4, kMostRows = 5, kRowHeight = 128, kFrameHeight = 368;
  on_ok = std::move(ok);
  std::vector<RewardInfo> items;
  for (const auto& [id, count] : ingredients) items.push_back({RewardType::item, ToInt(id), count});
  // The rarest come first. The sort is stable, so items of equal rarity keep the map's order, by
  // id.
  std::ranges::stable_sort(items, std::greater(), [](const RewardInfo& item) {
    return DataManager::item_table().GetInfo(ItemID{item.id}).rarity;
  });
  // Rounds up to full rows: 9 items make (9 + 3) / 4 = 3 rows and a sheet 368 + 3 * 128 = 752
  // high. 25 items would need 7 rows, but the sheet stops growing at 5.
  const int rows = std::min((static_cast<int>(items.size()) + kColumns - 1) / kColumns, kMostRows);
  sheet->place.SetHeight(static_cast<float>(kFrameHeight + rows * kRowHeight));
  list->Show<PresentItem>(std::move(items));
  Present();
}

void CookwareBuyConfirmWindow::Init(ItemID item, Callback<> bought) {
  itemId = item;
  on_bought = std::move(bought);
  const int limit = DataManager::party_mode_cooking_info().cookwareInfo.GetBuyLimit(item);
  const int price = DataManager::cooking_global_table().cauldronPrice,
            held = DataManager::my_item().GetitemCount(Util::en);
  icon->Show({RewardType::item, ToInt(item), -1});
  itemNameText->SetText(DataManager::item_table().GetInfo(item).name);
  limitText->SetText(Localized("KITCHEN_POT_LIMIT", limit));
  infoText->SetKey(limit == 0 ? "PARTY_COOKING_LIMIT_BUY_MESSAGE" : "PARTY_COOKING_CONFIRM_BUY_MESSAGE");
  priceText->SetText(Util::Get3DigitSring(price));
  // Never shows a debt: with 300 held and a price of 500 it reads 300 → 0, and the mask below bars
  // the purchase.
  useEnText->SetText(Format("{0:#,0} → {1:#,0}", held, std::max(held - price, 0)));
  okButtonMask->SetActive(held < price || limit == 0);
  Present();
}

void CookwareBuyConfirmWindow::OnOkButton() {
  // The mask doubles as the rule: it is on when the coins fall short or the limit is used up.
  if (!okButtonMask->IsSwitchedOn()) Start(Buy());
}

Routine CookwareBuyConfirmWindow::Buy() {
  const TouchBlock block;
  // A failed request leaves the window open and on_bought uncalled, so the player can try again.
  if (!co_await Posted(CookingPartyModeCookwareBuy(itemId))) co_return;
  // Called before the window goes, so the screen beneath is already up to date when it comes into
  // view.
  on_bought();
  Dismiss();
}

}  // namespace velumen

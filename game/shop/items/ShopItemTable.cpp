/*
 * Shows one product of an item shop as a row and answers the row's buttons. SetWindow stores the
 * product and the shop's counter, then Fill reads the tables and the player's sale data afresh.
 * Fill runs again after a purchase or a change of sugar, so the row follows both. Windows opened
 * from here get the row's own counter or its callback, through which a purchase reaches the row
 * first and the shop after it. SugarList reports the index of the picked cost item, and the row
 * keeps it for its price and for the purchase.
 */
#include "game/shop/items/ShopItemTable.h"

#include <algorithm>

#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardDisplay.h"
#include "game/data/RewardInfo.h"
#include "game/data/RewardType.h"
#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/shops/ItemShopTables.h"
#include "game/shop/common/ShopWords.h"
#include "game/shop/items/ShopDescriptionWindow.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<ShopItemTable> registered_row;
const Registered<SugarList> registered_sugar_list;

// Line breaks go first, so they don't count towards the limit. Ten letters are shown whole; of
// eleven, ten remain with an ellipsis after them.
std::string GetVoiceText(PhonographId voice) {
  constexpr std::size_t kLongest = 10;
  const std::vector<std::string> letters =
      Util::GetStringArray(ReplaceAll(DataManager::character_voice_table().GetInfo(voice).text, "\n", ""));
  std::string text;
  for (std::size_t at = 0; at < std::min(letters.size(), kLongest); ++at) text += letters[at];
  return letters.size() > kLongest ? text + "…" : text;
}

}  // namespace

void ShopItemTable::SetWindow(ItemShopSetId product, const Counter& at) {
  id = product;
  counter = at;
  Node().name = Util::Named("ware", id);
  Fill();
}

void ShopItemTable::Fill() {
  const ItemShopTable::Info& product = DataManager::item_shop_table().GetSingleSet(id);
  const ItemShopInfo::Info sale = DataManager::item_shop_info().GetSingleSet(id);
  Ware ware = WareOf(id, IdIndex);
  // The prize is read before the tab is tested, so PrizesOf must give at least one prize for a
  // product of whatever tab.
  if (const int voice = PrizesOf(id)[0].phonograph_id;
      product.tab == ItemShopTab::limited_voice_ticket && voice > 0)
    ware.mini_description +=
        "\n<size=21><color=#2273e0>" + GetVoiceText(PhonographId{voice}) + "</color></size>";
  ShowWare(ware, IsOwnedAlready(id));
  // A left_day of -1 stands for a sale without an end to show, which leaves the label empty.
  Date->SetText(
      sale.left_day == -1 ? "" : TimeLeftUntil("HOME_GAME_MENU_SHOP_ITEM_TABLE_REMAIN_{0}", sale.end_date));
  // A sold-out product offers no choice, nor does one with a single cost item.
  const bool has_choice =
      counter.shop_id == ShopId::kSugar && product.cost_item.size() > 1 && sale.left_num != 0;
  SugarSelectButton->SetActive(has_choice);
  if (has_choice) Date->Node().SetActive(false);
}

Counter ShopItemTable::OwnCounter() {
  Counter own = counter;
  own.bought = {this, [this] {
                  // Copied first, because destroying the row may take its counter along, and the
                  // shop must still be told.
                  const Callback<> tell_shop = counter.bought;
                  counter.shop_id == ShopId::kVoicePacks ? Node().Destroy() : Fill();
                  tell_shop();
                }};
  return own;
}

void ShopItemTable::OnItemIconButton() {
  Instantiate<ShopDescriptionWindow>(counter.windows)->OpenDetail(id, IdIndex, OwnCounter());
}

void ShopItemTable::OnBuyButton() {
  // The voice windows take only the callback, not the cost index.
  if (IsVoiceWare(id)) return OpenVoicePurchase(id, counter.windows, OwnCounter().bought);
  Instantiate<ShopDescriptionWindow>(counter.windows)->OpenPurchase(id, IdIndex, OwnCounter());
}

void ShopItemTable::OnSugarSelectButton() {
  // The list is built from the same cost_item in the same order, so the index it returns fits
  // IdIndex.
  Instantiate<SugarList>(counter.windows)
      ->Init(DataManager::item_shop_table().GetSingleSet(id).cost_item, {this, [this](int index) {
                                                                           IdIndex = index;
                                                                           Fill();
                                                                         }});
}

void SugarList::Init(const std::vector<ItemID>& sugars, Callback<int> chosen) {
  for (int index = 0; index < std::ssize(sugars); ++index) {
    const Ref<PresentItem> cell = Instantiate<PresentItem>(row);
    const RewardInfo held{RewardType::item, ToInt(sugars[index]), Spendable(sugars[index])};
    cell->Node().name = Util::Named("sugar", index);
    cell->Init(DataManager::GetRewardInfoSpriteNames(held), held.count);
    // The index is captured by value, so every cell reports its own place in the list.
    cell->thisbutton->OnClick.Add(this, [this, chosen, index] {
      chosen(index);
      Dismiss();
    });
  }
  FitToBody();
  Present();
}

}  // namespace velumen

/*
 * Answers what the workshop may take of the player's items: materials for synthesis, items for
 * sale and what a pot can be hurried with. Both lists start from the same held items of a tab and
 * then apply their own filter, so an item can be in one list and not in the other. Nothing is
 * cached: counts are read afresh from the player's items on each call.
 */
#include "game/house/workshop/WorkshopItems.h"

#include "engine/values/Random.h"
#include "game/core/words/Dates.h"
#include "game/core/words/SharedIds.h"
#include "game/data/RewardDisplay.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

// The training tab joins two item types, with the lures behind the rest. Entries whose count has
// gone down to 0 are dropped here, so the callers need not check.
std::vector<ItemInfo> HeldInTab(int tab) {
  const MyItem& items = DataManager::my_item();
  std::vector<ItemInfo> held =
      items.GetItemByType(tab == kTrainingTab ? ItemType::ikusei : ItemType::mission);
  if (tab == kTrainingTab) {
    for (const ItemInfo& lure : items.GetItemByType(ItemType::super_class_yakusai_appear_up))
      held.push_back(lure);
  }
  std::erase_if(held, [](const ItemInfo& item) { return item.count <= 0; });
  return held;
}

}  // namespace

int WorkshopTabOf(ItemID item) {
  return DataManager::item_table().GetInfo(item).type == ItemType::mission ? kMissionTab : kTrainingTab;
}

std::vector<ItemID> SynthesisMaterials(int tab) {
  std::vector<ItemID> ids;
  for (const ItemInfo& item : HeldInTab(tab)) {
    if (DataManager::item_table().GetInfo(item.id).rarity <= Rarity::r) ids.push_back(item.id);
  }
  return ids;
}

std::vector<ItemID> PickMaterials(std::vector<ItemID> kinds, std::size_t wanted, RandomSource& random) {
  if (kinds.size() < wanted) return kinds;
  // Shuffling before the cut gives each kind the same chance. With 8 kinds and 5 wanted, the first
  // 5 of the mixed order remain; with exactly 5 the set stays whole but its order changes.
  random.Shuffle(kinds);
  kinds.resize(wanted);
  return kinds;
}

std::optional<ItemID> TimeShorteningItem() {
  const MyItem& items = DataManager::my_item();
  for (const ItemInfo& hourglass : items.GetItemByType(ItemType::synthesis_time_shortering)) {
    if (hourglass.count > 0) return hourglass.id;
  }
  for (const ItemID stone : {Util::mana_ishi, Util::mana_ishi_paid}) {
    if (items.GetitemCount(stone) > 0) return stone;
  }
  return {};
}

std::vector<ItemID> ExchangeableItems(int tab) {
  std::vector<ItemID> ids;
  for (const ItemInfo& item : HeldInTab(tab)) {
    const bool is_lure =
        DataManager::item_table().GetInfo(item.id).type == ItemType::super_class_yakusai_appear_up;
    // A lure that has an end date is not for sale, though it can still be a synthesis material.
    if (!is_lure || item.end_time == Util::null_date) ids.push_back(item.id);
  }
  return ids;
}

std::int64_t GetTotalEn(const ExchangeSelection& selection, ItemID without) {
  std::int64_t total = 0;
  for (const auto& [id, count] : selection) {
    // Widened before the multiplication, so a large count times its price cannot overflow an int.
    // Two items at 100 and three at 50 give 350, or 200 without the second kind.
    if (id != without) total += std::int64_t{count} * DataManager::item_table().GetInfo(id).trade_en;
  }
  return total;
}

void ShowItemIn(PresentItem& cell, ItemID item, int count) {
  cell.Init(DataManager::GetRewardInfoSpriteNames({RewardType::item, ToInt(item), 1}), count);
}

void OfferItemDetails(PresentItem& cell, ItemID item) {
  cell.thisbutton->long_click = true;
  cell.thisbutton->OnLongClick.Replace(&cell, [item] { DataManager::OpenItemInfo(item); });
}

}  // namespace velumen

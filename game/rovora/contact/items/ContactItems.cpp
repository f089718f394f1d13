/*
 * Finds the items that act on the beast's recovery and works out how many can be used. An item's
 * first effect alone decides its kind and its strength, and further effects are ignored.
 */
#include "game/rovora/contact/items/ContactItems.h"

#include <algorithm>

#include "engine/values/Numbers.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/rewards/ItemEffectTable.h"
#include "game/data/tables/rewards/ItemTable.h"

namespace velumen {
namespace {

bool IsOfKind(ItemID item, ContactItemKind kind) {
  // An item without effects belongs to neither kind.
  const auto effects = DataManager::item_effect_table().GetInfo(item);
  return !effects.empty() && effects.front().effect_type == ToInt(kind);
}

}  // namespace

std::vector<ItemInfo> HeldContactItems(ContactItemKind kind) {
  std::vector<ItemInfo> items = DataManager::my_item().GetItemByType(ItemType::contact_point_recover_item);
  std::erase_if(items, [kind](const ItemInfo& item) { return !IsOfKind(item.id, kind); });
  std::ranges::stable_sort(items, {}, &ItemInfo::end_time);
  return items;
}

ItemID SatietyResetItem() {
  constexpr ContactItemKind kind = ContactItemKind::ResetSatietyDegreeType;
  const std::vector<ItemInfo> known = HeldContactItems(kind);
  // Being sorted by end time, the first record with a count above 0 is the one to expire soonest.
  // Failing that, an empty record serves, then a table item whose end has not yet come, and
  // finally -1.
  for (const ItemInfo& item : known) {
    if (item.count > 0) return item.id;
  }
  if (!known.empty()) return known.front().id;
  for (const ItemTable::Info& item :
       DataManager::item_table().GetItemsbyType(ItemType::contact_point_recover_item)) {
    if (!HasStarted(OrNever(item.end)) && IsOfKind(item.id, kind)) return item.id;
  }
  return ItemID{-1};
}

float ContactItemEffect(ItemID item) {
  const auto effects = DataManager::item_effect_table().GetInfo(item);
  return effects.empty() ? 0 : effects.front().effect_value;
}

int MostContactItemsToUse(float effect, int lacking, int held) {
  // Rounds up so that the last item covers the rest: lacking 50 with an effect of 30 gives 2.
  // Holding only 1 lowers that to 1, and holding 0 still gives 1.
  const int enough = effect > 0 ? CeilToInt(static_cast<float>(lacking) / effect) : 1;
  return std::max(std::min(enough, held), 1);
}

}  // namespace velumen

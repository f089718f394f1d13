/*
 * Reads the held count once, when the item is set, and works out later totals from that number, so
 * a changed stock shows after `SetRewardItemTable` is called again.
 */
#include "game/ui/items/ItemRewardTable.h"

#include "game/data/player/MyItem.h"
#include "game/resources/language/Localized.h"
#include "game/ui/deals/ShopDialog.h"

namespace velumen {
namespace {

const Registered<ItemRewardTable> registered;

}  // namespace

void ItemRewardTable::SetRewardItemTable(ItemID id, int amount_per_unit) {
  item = id;
  add_value = amount_per_unit;
  actual_posses_count = DataManager::my_item().GetitemCount(id);
  ChangeRewardItemNum(0);
}

void ItemRewardTable::ChangeRewardItemNum(int select_count) {
  // The factor is widened before the product: 10,000,000 units of 500 make 5,000,000,000, more
  // than a 32-bit int holds.
  Node().Find<ChangeLine>()->Show(Localized("SHOP_HELD"), item, actual_posses_count,
                                  actual_posses_count + std::int64_t{select_count} * add_value);
}

}  // namespace velumen

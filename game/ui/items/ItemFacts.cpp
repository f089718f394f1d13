/*
 * Fills one item's picture, name, description and effect from the item table, and hides the
 * effect's label when there is no text for it.
 */
#include "game/ui/items/ItemFacts.h"

#include "engine/text/Label.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<ItemFacts> registered;

}  // namespace

void ItemFacts::Show(ItemID id) {
  const ItemTable& table = DataManager::item_table();
  const ItemTable::Info& item = table.GetInfo(id);
  // A count of -1 leaves the cell without a number, since a `PresentItem` hides counts below 1.
  icon->Show({RewardType::item, ToInt(id), -1});
  icon->DontTap();
  item_name->SetText(item.name);
  description->SetText(item.description);
  const std::string& does =
      item.type == ItemType::cook ? table.GetCookingItemEffectDesc(id) : item.effect_description;
  effect->SetText(does);
  effect->Node().SetActive(!does.empty());
}

}  // namespace velumen

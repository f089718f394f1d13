#include "game/ui/items/ItemShosaiWin.h"

#include "engine/text/Label.h"
#include "game/data/tables/ItemTable.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<ItemShosaiWin> registered;

}  // namespace

void ItemShosaiWin::Init(ItemID id) {
  const ItemTable::Info& item = DataManager::item_table().GetInfo(id);
  item_name->SetText(item.name);
  description->SetText(item.effect_description.empty()
                           ? item.description
                           : item.description + "\n<color=#ff1568>" + item.effect_description + "</color>");
  icon->Show({RewardType::item, ToInt(id), -1});
  icon->DontTap();
  Present();
}

}  // namespace velumen

/*
 * Shows one row of the growth item list: `Init` writes what belongs to the item and how many are
 * held, `SetUseItemCount` what changes with the choice, and the desk that makes the row connects
 * its buttons.
 */
#include "game/cards/growth/CardGrowItem.h"

#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<CardGrowItem> registered;

}  // namespace

void CardGrowItem::Init(ItemID id) {
  itemId = id;
  // The id makes the name unique, so item 301 can be found as "growItem301".
  Node().name = Util::Named("growItem", id);
  const ItemTable::Info& item = DataManager::item_table().GetInfo(id);
  itemIcon->Show({RewardType::item, ToInt(id), 0});
  itemNameText->SetText(item.name);
  itemEffectText->SetText(item.effect_description);
  itemCountText->SetText(
      Localized("CARD_GROW_HELD", Util::Get3DigitSring(DataManager::my_item().GetitemCount(id))));
}

void CardGrowItem::SetUseItemCount(int count, int selectNum) {
  itemSelectCountText->SetText(Util::Get3DigitSring(count));
  selectFrame->SetActive(count > 0);
  selectItemNumText->SetText(std::to_string(selectNum));
}

}  // namespace velumen

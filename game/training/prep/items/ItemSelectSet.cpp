/*
 * Shows a set of items as slots and opens the window that fills them. ItemSelectSet::Init creates
 * the ItemSelectSetData and shares it with its view and with each ItemSelectWin that a tap opens.
 * A change made in either place therefore fires the same OnChanged, which redraws the views and
 * tells the caller.
 */
#include "game/training/prep/items/ItemSelectSet.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "game/data/ItemType.h"
#include "game/data/RewardType.h"
#include "game/resources/language/Localized.h"
#include "game/training/prep/items/ItemSelectWin.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

const Registered<ItemSelectIcon, ItemSelectSetView, ItemSelectSet> registered;

}  // namespace

void ItemSelectIcon::Build() {
  Button->OnLongClick.Add(this, [this] {
    if (!grayOut->IsSwitchedOn()) DataManager::OpenItemInfo(shown);
  });
}

void ItemSelectIcon::SetItem(ItemID id, std::string_view trouble_key) {
  shown = id;
  emptyFrame->SetActive(id == ItemID::none);
  item->Node().SetActive(id != ItemID::none);
  grayOut->SetActive(!trouble_key.empty());
  if (!trouble_key.empty()) statusText->SetKey(trouble_key);
  // The item cell is hidden by now, so there is nothing to draw into it.
  if (id == ItemID::none) return;
  item->Show({RewardType::item, ToInt(id), 1});
  item->DisableCount();
  item->DontTap();
}

void ItemSelectSetView::Init(std::shared_ptr<ItemSelectSetData> data, bool tells_trouble,
                             Callback<int> onItemButton) {
  setData = std::move(data);
  isSelectWindow = tells_trouble;
  setData->OnChanged.Add(this, &ItemSelectSetView::Redraw);
  for (int slot = 0; slot < std::ssize(itemIcon); ++slot)
    itemIcon[slot]->Button->OnClick.Replace(this, [onItemButton, slot] { onItemButton(slot); });
  // OnChanged only tells of later changes, so the first picture is drawn here.
  Redraw();
}

void ItemSelectSetView::Redraw() {
  using enum ItemSelectSetData::SlotState;
  const int set = setData->CurrentSet();
  currentSetText->SetText(set == 0 ? Localized("TRAINING_WINDOWS_ITEMS")
                                   : Localized("TRAINING_PREP_PRESET", set));
  for (int slot = 0; slot < std::ssize(itemIcon); ++slot) {
    const ItemSelectSetData::SlotState state = setData->StateOf(slot);
    // Chosen() has already blanked what can't come along, while the window shows the raw id with
    // the reason. With one item held but placed in two slots, the second looks empty here and
    // greyed there.
    if (!isSelectWindow) {
      itemIcon[slot]->SetItem(setData->Chosen()[slot]);
    } else {
      itemIcon[slot]->SetItem(setData->GetItemId(slot),
                              state == Unequipable ? "HOME_GAME_PARTY_ITEM_SELECT_UNEQUIPABLE"
                              : state == NotEnough ? "HOME_GAME_PARTY_ITEM_SELECT_NOT_ENOUGH"
                                                   : "");
    }
  }
}

void ItemSelectSet::Init(ItemType itemType, ResinId resinId,
                         Callback<const ItemSelectSetData::Items&> itemChangeCallback,
                         const Ref<Object>& windowParent) {
  const auto setData = std::make_shared<ItemSelectSetData>(itemType, resinId);
  // The handler lives inside the data's own event, so it takes a reference; a shared_ptr would
  // make the data keep itself alive.
  setData->OnChanged.Add(this, [&data = *setData, itemChangeCallback] { itemChangeCallback(data.Chosen()); });
  Node().Find<ItemSelectSetView>()->Init(
      setData, false,
      {this, [=](int slot) { Instantiate<ItemSelectWin>(windowParent)->Init(setData, slot); }});
}

}  // namespace velumen

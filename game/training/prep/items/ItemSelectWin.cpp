/*
 * Two windows that pick items from a list of held ones, both drawing their tiles with DrawTile.
 * ItemSelectWin edits the shared ItemSelectSetData directly, and the data's OnChanged redraws the
 * tiles. EventItemSelectWin keeps a single id of its own and hands it over only when it is
 * dismissed.
 */
#include "game/training/prep/items/ItemSelectWin.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/ItemType.h"
#include "game/data/RewardType.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/training/prep/items/ItemSelectSet.h"
#include "game/training/prep/items/ItemSelectSetData.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<ItemSelectWin, EventItemSelectWin> registered;

void DrawTile(Object& tile, ItemID id, int count, bool is_usable) {
  const ItemTable::Info& item = DataManager::item_table().GetInfo(id);
  const Ref<PresentItem> cell = tile.FindBelow<PresentItem>();
  tile.name = Util::Named("item", id);
  cell->Show({RewardType::item, ToInt(id), 1}, DataManager::my_item().GetInfo(id).end_time);
  cell->DisableCount();
  cell->DontTap();
  tile.Child("name")->Find<Label>()->SetText(item.name);
  tile.Child("effect")->Find<Label>()->SetText(item.effect_description);
  // The count left can be negative when a preset holds more than the player has, so it is shown as
  // 0 at least.
  tile.Child("count")->Find<Label>()->SetText("×" + Util::Get3DigitSring(std::max(0, count)));
  tile.Find<CanvasGroup>()->SetAlpha(is_usable && count > 0 ? 1 : 0.5f);
  // A tile is drawn again after each change, so the handler is replaced rather than added to the
  // earlier ones.
  tile.Find<QxButton>()->OnLongClick.Replace(&tile, [id] { DataManager::OpenItemInfo(id); });
}

}  // namespace

void ItemSelectWin::Init(std::shared_ptr<ItemSelectSetData> data, int slot) {
  setData = std::move(data);
  // A tap on a slot empties it and puts the cursor there, ready for another item.
  setView->Init(setData, true, {this, [this](int tapped) {
                                  SetCurrentSlot(tapped);
                                  setData->ChangeItem(tapped, ItemID::none);
                                }});
  SetCurrentSlot(slot);
  if (setData->GetItemId(slot) != ItemID::none) GoToNextItem();
  tiles->Show<Object>(setData->Offered(),
                      [data = setData](Object& tile, ItemID id) {
                        DrawTile(tile, id, data->CountLeft(id), data->IsUsable(id));
                      },
                      {this, [this](ItemID id) {
                         // IsUsable has to be asked first, because ChangeItem only checks the
                         // number held. The cursor moves on only when the item was really placed.
                         if (setData->IsUsable(id) && setData->ChangeItem(currentSlot, id)) GoToNextItem();
                       }});
  setData->OnChanged.Add(Ref<CellList>(tiles), &CellList::Redraw);
  Present();
}

void ItemSelectWin::SetCurrentSlot(int slot) {
  currentSlot = slot;
  // Keeping the local values puts the frame at the same spot within the new slot.
  kazari_select->SetParent(&setView->itemIcon[slot]->Node(), Object::Keep::LocalValues);
}

void ItemSelectWin::GoToNextItem() {
  // Looks at the other two slots, round the end: from slot 1 it tries 2, then 0. If both are
  // taken, the cursor stays.
  for (int step = 1; step < ItemSelectSetData::kSlotCount; ++step) {
    const int slot = (currentSlot + step) % ItemSelectSetData::kSlotCount;
    if (setData->GetItemId(slot) == ItemID::none) return SetCurrentSlot(slot);
  }
}

void ItemSelectWin::Reset() {
  // Each call fires OnChanged, and in a preset each one is saved as well.
  for (int slot = 0; slot < ItemSelectSetData::kSlotCount; ++slot) setData->ChangeItem(slot, ItemID::none);
}

void EventItemSelectWin::Init(ItemID selected, Callback<ItemID> chosen) {
  std::vector<ItemID> ids;
  for (const ItemType type : {ItemType::yakusai_appearance_rate, ItemType::disaster_fixed_item}) {
    for (const ItemInfo& held : DataManager::my_item().GetItemByType(type)) ids.push_back(held.id);
  }
  tiles->Show<Object>(std::move(ids),
                      [this](Object& tile, ItemID id) {
                        // The picked item is taken off the count: two held and one picked show 1.
                        DrawTile(tile, id, DataManager::my_item().GetitemCount(id) - (id == selected_id),
                                 true);
                      },
                      {this, &EventItemSelectWin::AddSelectItem});
  slot->Button->OnClick.Add(this, [this] { AddSelectItem(ItemID::none); });
  // Goes through the same check as a tap, so an item that is no longer held leaves the choice at
  // none.
  AddSelectItem(selected);
  OnDismiss.Add(this, [this, chosen] { chosen(selected_id); });
  Present();
}

void EventItemSelectWin::AddSelectItem(ItemID id) {
  if (id != ItemID::none && DataManager::my_item().GetitemCount(id) < 1) return;
  selected_id = id;
  slot->SetItem(id);
  tiles->Redraw();
}

}  // namespace velumen

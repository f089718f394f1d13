/*
 * Keeps the look of one material place in step with its item: a filled place shows the cell and
 * the removal mark, an empty one the empty look.
 */
#include "game/house/synthesis/SynthesisItem.h"

#include "engine/templates/Registered.h"
#include "game/house/workshop/WorkshopItems.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<SynthesisItem> registered;

}  // namespace

void SynthesisItem::SetIcon(ItemID item) {
  saveItemID = item;
  const bool is_filled = item != ItemID::none;
  cell->Node().SetActive(is_filled);
  emptyLook->SetActive(!is_filled);
  SwitchHazusuObj(is_filled);
  if (!is_filled) return;
  ShowItemIn(*cell, item);
  cell->DontTap();
}

}  // namespace velumen

/*
 * Fills in the facts about an item first, then presents the window.
 */
#include "game/ui/items/ItemShosaiWin.h"

#include "game/ui/items/ItemFacts.h"

namespace velumen {
namespace {

const Registered<ItemShosaiWin> registered;

}  // namespace

void ItemShosaiWin::Init(ItemID id) {
  facts->Show(id);
  Present();
}

}  // namespace velumen

/*
 * Registers showings for the item box, once at its first state and once at another tab, and for
 * the description of a single item.
 */
#include "engine/templates/Showing.h"
#include "game/home/items/ItemDescription.h"
#include "game/home/items/ItemWin.h"

namespace velumen {
namespace {

const Showing box("ItemWin", [](Object& stage) { Instantiate<ItemWin>(&stage)->SetUp(); });

const Showing others("ItemWinOthers", [](Object& stage) {
  const Ref<ItemWin> window = Instantiate<ItemWin>(&stage);
  window->SetUp();
  // SetUp comes first; the tab is then switched as a tap would do it.
  window->OnTabButton(4);
});

const Showing description("ItemDescription",
                          [](Object& stage) { Instantiate<ItemDescription>(&stage)->Init(ItemID{35}, {}); });

}  // namespace
}  // namespace velumen

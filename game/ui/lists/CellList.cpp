/*
 * Shows rows in a small set of cells that are reused as the view scrolls. `ShowRows` starts the
 * recycler when there is a first row, and the recycler then calls back to make a cell, wire its
 * button once and bind it to a row. `slots` records which row each cell last showed; taps and
 * `CellOf` go by it.
 */
#include "game/ui/lists/CellList.h"

#include "engine/lists/ScrollView.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<CellList> registered;

/// In the order of the tree, without that of a `PresentItem`, which opens its details.
Ref<QxButton> FirstButton(const Object& in) {
  if (in.Find<PresentItem>()) return nullptr;
  if (const Ref<QxButton> here = in.Find<QxButton>()) return here;
  for (const Ref<Object>& child : in.Children()) {
    if (const Ref<QxButton> found = FirstButton(*child)) return found;
  }
  return nullptr;
}

}  // namespace

void CellList::ReadTemplate(Attributes& attributes) {
  std::string scrolls;
  attributes.Read("scrolls", scrolls);
  sideways = scrolls == "horizontal";
}

Ref<ScrollView> CellList::View() const { return Node().Find<ScrollView>(); }

void CellList::ShowRows(std::size_t how_many, bool keep_place) {
  count = static_cast<int>(how_many);
  if (empty_line) empty_line->SetActive(count == 0);
  // Starting means measuring a real cell, so a list that is still empty puts this off.
  if (!recycler && count > 0) StartRecycler();
  if (recycler) keep_place ? recycler->Change(count) : recycler->Show(count);
}

void CellList::StartRecycler() {
  const Ref<Object> first = MakeCell();
  const Recycler::Shape shape{.sideways = sideways,
                              .in_a_line = columns,
                              .cell = first->place.Size() * first->place.Scale(),
                              .spacing = spacing,
                              .padding = padding};
  // The cell made for measuring is handed out as the first one. Cells are looked up in `slots` by
  // number, so they must be numbered in the order in which they are made.
  const auto make = [this, spare = first](Object&) mutable {
    return spare ? std::exchange(spare, nullptr) : MakeCell();
  };
  const auto wire = [this](int cell) {
    const Object& shown = *slots[cell].object;
    // A `PresentItem`'s button is taken when the cell has no other.
    const Ref<QxButton> own = FirstButton(shown), button = own ? own : shown.FindBelow<QxButton>();
    if (button)
      button->OnClick.Add(this, [this, cell] {
        // The row is read at the tap, not at wiring: a cell that moved from row 0 to row 12
        // reports 12. A row past the current count is ignored. The function is copied because its
        // listener may call `Show`, which replaces `tap_row` while it runs.
        if (slots[cell].row < count) std::function{tap_row}(slots[cell].row);
      });
  };
  const auto bind = [this](int cell, int row) {
    slots[cell].row = row;
    // Routines that the cell starts for its row need it switched on.
    slots[cell].object->SetActive(true);
    draw_row(*slots[cell].object, row);
  };
  recycler.emplace(View(), shape, Recycler::Cells{make, wire, bind});
  View()->OnMoved.Add(this, [this] { recycler->Follow(); });
}

Ref<Object> CellList::MakeCell() {
  const Ref<Object> cell = cell_template.Make(&View()->Content());
  // One that fills the list's width keeps that width when it is hung on a point.
  const Vec2 size = cell->place.Size();
  cell->place.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  cell->place.SetSize(size);
  slots.push_back({cell});
  return cell;
}

void CellList::Redraw() {
  if (recycler) recycler->Refresh();
}

void CellList::JumpTo(int row) {
  if (recycler) recycler->JumpTo(row);
}

Ref<Object> CellList::CellOf(int row) const {
  for (const Slot& slot : slots) {
    // A cell out of use keeps its last row number, so it must also be switched on to count.
    if (slot.row == row && slot.object->IsSwitchedOn()) return slot.object;
  }
  return nullptr;
}

}  // namespace velumen

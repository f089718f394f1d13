/*
 * Lays out a list of any length over a few cells: the content is sized for all rows, and a ring of
 * cells moves along it, bound to the lines in view. Show and Change set the number of rows and
 * bind the whole ring; Follow binds only what has come in. All three let MakeMissingCells grow the
 * ring first, because BindLines finds a line's cells by the remainder of dividing by `lines`.
 */
#include "engine/lists/Recycler.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/base/Guard.h"
#include "engine/layout/Arranger.h"
#include "engine/lists/ScrollView.h"

namespace velumen {

Recycler::Recycler(Ref<ScrollView> view, Shape wanted, Cells cells)
    : view(view), shape(wanted), cells(std::move(cells)) {
  // Put as a negation so that NaN is refused too; the divisions by Pitch() rely on it.
  if (!(Pitch() >= 1)) throw std::invalid_argument("the cells of '" + view->Node().Path() + "' have no size");
  shape.in_a_line = std::max(1, shape.in_a_line);
  // The content is as long as all rows, not as the few cells in it.
  if (const Ref<Arranger> group = view->Content().Find<Arranger>()) group->SetEnabled(false);
  Place& content = view->Content().place;
  content.SetPivot({0, 1});
  content.SetAnchors(shape.sideways ? Vec2{0, 0} : Vec2{0, 1}, shape.sideways ? Vec2{0, 1} : Vec2{1, 1});
}

void Recycler::Show(int count) {
  rows = std::max(0, count);
  view->StopMovement();
  view->Content().place.SetSizeOffset(shape.sideways ? Vec2{Length(), 0} : Vec2{0, Length()});
  view->Content().place.SetAnchored({});
  first_line = 0;
  MakeMissingCells();
  Refresh();
  view->SetOffset({});
}

void Recycler::Change(int count) {
  const float offset = Along(view->Offset());
  rows = std::max(0, count);
  view->Content().place.SetSizeOffset(shape.sideways ? Vec2{Length(), 0} : Vec2{0, Length()});
  MakeMissingCells();
  if (const float end = Along(view->Range()); offset > end) {
    view->StopMovement();
    view->SetOffset(shape.sideways ? Vec2{end, 0} : Vec2{0, end});
  }
  first_line = FirstLineDue();
  Refresh();
}

void Recycler::Refresh() { BindLines(first_line, first_line + lines); }

void Recycler::JumpTo(int row) {
  const float offset =
      std::clamp(Pitch() * static_cast<float>(row / shape.in_a_line), 0.0f, Along(view->Range()));
  view->StopMovement();
  view->SetOffset(shape.sideways ? Vec2{offset, 0} : Vec2{0, offset});
}

void Recycler::Follow() {
  const bool ring_changed = MakeMissingCells();
  // Only lines new to the ring are bound. With a ring of 6 and first_line going from 10 to 12,
  // these are 16 and 17; going back to 8, they are 8 and 9. If it stays, the range is empty.
  const int before = std::exchange(first_line, FirstLineDue());
  if (ring_changed) {
    Refresh();
  } else if (first_line < before) {
    BindLines(first_line, std::min(before, first_line + lines));
  } else {
    BindLines(std::max(first_line, before + lines), first_line + lines);
  }
}

float Recycler::Length() const {
  return Lead() + Pitch() * static_cast<float>(AllLines()) +
         (shape.sideways ? shape.padding.right : shape.padding.bottom);
}

int Recycler::FirstLineDue() const {
  const float last = static_cast<float>(std::max(0, AllLines() - lines));
  return static_cast<int>(std::clamp((Along(view->Offset()) - Lead()) / Pitch(), 0.0f, last));
}

bool Recycler::MakeMissingCells() {
  // The extra line is for a view that cuts a line at both ends: 500 units at a pitch of 120 make 5
  // lines, so the ring gets 6.
  const int needed = static_cast<int>(std::ceil(std::max(0.0f, Along(view->ViewSize())) / Pitch())) + 1;
  if (needed <= lines) return false;
  while (std::ssize(slots) < needed * shape.in_a_line) {
    const Ref<Object> cell = cells.make(view->Content());
    cell->place.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    cell->place.SetPivot({0.5f, 0.5f});
    slots.push_back({cell});
  }
  // Raised only once all its cells exist, since BindLines indexes `slots` by it.
  lines = needed;
  return true;
}

void Recycler::BindLines(int from, int to) {
  for (int line = from; line < to; ++line) {
    for (int in_line = 0; in_line < shape.in_a_line; ++in_line) {
      const int cell = line % lines * shape.in_a_line + in_line;
      const int row = line * shape.in_a_line + in_line;
      const Ref<Object> object = slots[cell].object;
      object->place.SetAnchored(PlaceOf(line, in_line));
      // One row that can't be drawn must not leave the rest of the ring out of step.
      Guarded("a cell of a list", [&] {
        if (row >= rows) return;
        // The flag goes up before the call, so a cell is wired at most once, even if `wire`
        // throws.
        if (!std::exchange(slots[cell].wired, true)) cells.wire(cell);
        cells.bind(cell, row);
      });
      object->SetActive(row < rows);
    }
  }
}

Vec2 Recycler::PlaceOf(int line, int in_line) const {
  const Vec2 pitch = shape.cell + shape.spacing;
  // Measured from the content's middle, where MakeMissingCells anchors the cells.
  const float along = Lead() + Along(shape.cell) / 2 + Pitch() * static_cast<float>(line) - Length() / 2;
  const float across = static_cast<float>(in_line) - static_cast<float>(shape.in_a_line - 1) / 2;
  const Edges& padding = shape.padding;
  if (shape.sideways) return {along, (padding.bottom - padding.top) / 2 - pitch.y * across};
  return {(padding.left - padding.right) / 2 + pitch.x * across, -along};
}

}  // namespace velumen

/*
 * Turns a list's settings into a `Recycler` and passes rows, jumps and moves on to it.
 * `StartRecycler` has to succeed first; until then the other calls find no recycler and do
 * nothing. After that, the recycler calls back into `Wire` and `Bind` of the derived list, and a
 * move of the scroll view arrives through `Scrolled`.
 */
#include "game/ui/lists/ContentLoopBase.h"

#include "engine/base/Log.h"

namespace velumen {

Ref<ScrollView> ContentLoopBase::GetScrollRect() const {
  return scroll ? Ref<ScrollView>(scroll) : Node().FindBelow<ScrollView>();
}

bool ContentLoopBase::StartRecycler() {
  if (recycler) return true;
  const Ref<ScrollView> view = GetScrollRect();
  Ref<Object> first = contentBasePrefab ? contentBasePrefab.Make(&view->Content()) : nullptr;
  if (!first || !Adopt(*first)) {
    if (first) first->Destroy();
    log::Error("contentBasePrefabにLoopContentBaseを継承していないオブジェクトが指定されています。");
    return false;
  }
  // The cell made to test the template is not wasted: the first call hands it out and empties
  // `first`, and later calls make new ones.
  const auto make = [this, first](Object& parent) mutable {
    if (first) return std::exchange(first, nullptr);
    const Ref<Object> cell = contentBasePrefab.Make(&parent);
    Adopt(*cell);
    return cell;
  };
  recycler.emplace(view, Shape(),
                   Recycler::Cells{make, [this](int cell) { Wire(cell); },
                                   [this](int cell, int row) { Bind(cell, row); }});
  view->OnMoved.Add(this, &ContentLoopBase::Scrolled);
  return true;
}

Recycler::Shape ContentLoopBase::Shape() const {
  Recycler::Shape shape{
      .sideways = sideways,
      .in_a_line = std::max<int>(1, sideways ? verticalContentCount : horizontalContentCount),
      .cell = {prefabWidth, prefabHeight},
      .spacing = {horizontalSpace, verticalSpace},
      .padding = {leftSpace, topSpace, rightSpace, bottomSpace}};
  if (sideways) {  // its rows hang from the top
    // Two rows of 120 with 10 between them take 130 * 2 - 10 = 250; in a view of 500 with
    // `topSpace` 30, the bottom padding becomes 220.
    const float rows = (prefabHeight + verticalSpace) * static_cast<float>(shape.in_a_line) - verticalSpace;
    shape.padding.bottom = GetScrollRect()->ViewSize().y - topSpace - rows;
  } else {
    // Equal and opposite paddings keep the width and move the middle by exactly `leftSpace`.
    shape.padding.right = -leftSpace;
  }
  return shape;
}

void ContentLoopBase::ShowRows(std::size_t count) {
  row_count = static_cast<int>(count);
  ResetScroll();
}

void ContentLoopBase::ResetScroll() {
  if (recycler) recycler->Show(row_count);
}

void ContentLoopBase::RedrawCells() {
  if (recycler) recycler->Refresh();
}

void ContentLoopBase::JumpTo(std::size_t row) {
  if (recycler) recycler->JumpTo(static_cast<int>(row));
}

void ContentLoopBase::Recycle() {
  if (recycler) recycler->Follow();
}

}  // namespace velumen

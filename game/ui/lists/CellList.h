#pragma once

#include <any>
#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/lists/Recycler.h"
#include "engine/objects/Event.h"
#include "engine/templates/Link.h"

namespace velumen {

class ScrollView;

/// Shows any number of rows in as few cells as cover the view. A cell is as large as its template says.
///
///     <CellList name="list" cell="WareCell" columns="2" spacing="step" empty="SHOP_NOTHING" size="fill"/>
///
///     list->Show<WareCell>(wares, {this, &Shop::Buy});  // `WareCell::Show(const Ware&)` draws a row
///     list->Show<Object>(names, [](Object& cell, const std::string& name) { … });
///
/// In place of `cell` a `<Template name="cell">` may stand inside. `<CellStrip>` runs sideways.
class CellList : public Component {
 public:
  template <class Row>
  using Tapped = std::type_identity_t<Callback<const Row&>>;

  /// From the top. `draw` is called for each row that comes into view, with the `Cell` on the root of a cell,
  /// which may have shown another row before; it is kept, so it captures nothing by reference. `tapped` hears
  /// the cell's first button, before that of a `PresentItem`. Further buttons get their row in `draw`:
  /// `cell.heart->OnClick.Replace(this, [this, row] { … })`.
  template <class Cell, class Row, std::invocable<Cell&, const Row&> Draw>
  void Show(std::vector<Row> shown, Draw draw, Tapped<Row> tapped = {}) {
    const auto held = std::make_shared<std::vector<Row>>(std::move(shown));
    rows = held;
    draw_row = [held, draw = std::move(draw)](Object& cell, int row) mutable {
      std::invoke(draw, As<Cell>(cell), std::as_const(*held)[row]);
    };
    // A copy of the row: whoever hears it may change the list.
    tap_row = [held, tapped = std::move(tapped)](int row) { tapped(Row((*held)[row])); };
    ShowRows(held->size(), /*keep_place=*/false);
  }
  template <class Cell, class Row>
  void Show(std::vector<Row> shown, Tapped<Row> tapped = {}) {
    Show<Cell>(std::move(shown), [](Cell& cell, const Row& row) { cell.Show(row); }, std::move(tapped));
  }

  /// After `Show`: other rows of the same type. The list keeps its place, as far as it is still that long.
  template <class Row>
  void Change(std::vector<Row> shown) {
    Held<Row>() = std::move(shown);
    ShowRows(Held<Row>().size(), /*keep_place=*/true);
  }
  template <class Row>
  const std::vector<Row>& Rows() const {
    return Held<Row>();
  }
  int Count() const { return count; }

  /// Draws the rows in view again, after a selection changed; nothing moves.
  void Redraw();
  /// The row's line comes to the top, or as far up as the list's end lets it.
  void JumpTo(int row);
  /// None while the row is out of view.
  Ref<Object> CellOf(int row) const;
  Ref<ScrollView> View() const;

  void ReadTemplate(Attributes& attributes) override;

 private:
  struct Slot {
    Ref<Object> object;
    int row = -1;
  };

  template <class Cell>
  static Cell& As(Object& cell) {
    if constexpr (std::is_same_v<Cell, Object>) {
      return cell;
    } else {
      return *cell.Find<Cell>();
    }
  }
  template <class Row>
  std::vector<Row>& Held() const {
    return *std::any_cast<const std::shared_ptr<std::vector<Row>>&>(rows);
  }

  void ShowRows(std::size_t how_many, bool keep_place);
  void StartRecycler();
  Ref<Object> MakeCell();

  TemplateLink cell_template{this, "cell"};
  OptionalLink<Object> empty_line{this, "emptyLine"};
  /// Cells side by side; in a strip, one below the other.
  Setting<int> columns{this, "columns", 1};
  Setting<Vec2> spacing{this, "spacing"};
  Setting<Edges> padding{this, "padding"};
  bool sideways = false;

  std::any rows;
  std::function<void(Object& cell, int row)> draw_row;
  std::function<void(int row)> tap_row;
  std::optional<Recycler> recycler;
  std::vector<Slot> slots;
  int count = 0;
};

}  // namespace velumen

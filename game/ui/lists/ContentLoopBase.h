#pragma once

#include <optional>

#include "engine/lists/Recycler.h"
#include "engine/lists/ScrollView.h"
#include "engine/templates/Link.h"

namespace velumen {

/// What `ContentLoopVertical` and `ContentLoopHorizontal` do whatever their rows are. Before `Init`, and
/// after one that failed, all of it does nothing.
class ContentLoopBase : public Component {
 public:
  /// Back to the top; every cell is bound again.
  void ResetScroll();
  /// Draws the rows in view again, after a selection changed; nothing moves.
  void RedrawCells();
  Ref<ScrollView> GetScrollRect() const;

 protected:
  explicit ContentLoopBase(bool sideways) : sideways(sideways) {}

  /// Gives false, and says why, if there can be no list.
  bool StartRecycler();
  void ShowRows(std::size_t count);
  void JumpTo(std::size_t row);
  void Recycle();

 private:
  /// Takes a new cell into the list; false if the object is none.
  virtual bool Adopt(const Object& cell) = 0;
  virtual void Wire(int cell) = 0;
  virtual void Bind(int cell, int row) = 0;
  virtual void Scrolled(Vec2 position) = 0;
  Recycler::Shape Shape() const;

  /// The cell's template: `cell="ShopCell"`, or a `<Template name="cell">`.
  TemplateLink contentBasePrefab{this, "cell"};
  /// Without one of that name: the scroll view on its own object, or the first below.
  OptionalLink<ScrollView> scroll{this, "scroll"};
  /// The room of a cell; the template's own size is not measured.
  Setting<float> prefabWidth{this, "prefabWidth"};
  Setting<float> prefabHeight{this, "prefabHeight"};
  Setting<float> horizontalSpace{this, "horizontalSpace"};
  Setting<float> verticalSpace{this, "verticalSpace"};
  Setting<float> topSpace{this, "topSpace"};
  Setting<float> bottomSpace{this, "bottomSpace"};
  /// In a vertical list the columns stand in the middle, and this shifts them to the right.
  Setting<float> leftSpace{this, "leftSpace"};
  Setting<float> rightSpace{this, "rightSpace"};
  /// Columns of a vertical list, rows of a horizontal one.
  Setting<int> horizontalContentCount{this, "horizontalContentCount", 1};
  Setting<int> verticalContentCount{this, "verticalContentCount", 1};

  const bool sideways;
  std::optional<Recycler> recycler;
  int row_count = 0;
};

}  // namespace velumen

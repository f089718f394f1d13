#pragma once

#include <functional>
#include <vector>

#include "engine/base/Edges.h"
#include "engine/objects/Object.h"

namespace velumen {

class ScrollView;

/// Shows any number of rows in a scroll view with only as many cells as cover it, and one line more. The
/// cells form a ring: those of a line that leaves the view take the line that comes in.
class Recycler {
 public:
  struct Shape {
    /// Lines follow each other to the right instead of downwards.
    bool sideways = false;
    /// Cells in a line. They stand in the middle of the room that the padding leaves.
    int in_a_line = 1;
    Vec2 cell;
    Vec2 spacing;
    Edges padding;
  };

  /// Cells are told by their number: they are counted in the order they are made.
  struct Cells {
    std::function<Ref<Object>(Object& parent)> make;
    /// Once for a cell, before it gets its first row.
    std::function<void(int cell)> wire;
    std::function<void(int cell, int row)> bind;
  };

  /// Throws if lines would lie on top of each other.
  Recycler(Ref<ScrollView> view, Shape shape, Cells cells);

  /// Shows this many rows, from the top.
  void Show(int rows);
  /// This many rows, from where the view is, as far as there are still that many.
  void Change(int rows);
  /// Binds every cell that shows a row again; nothing moves.
  void Refresh();
  /// The row's line comes to the top, or as far up as the list's end lets it.
  void JumpTo(int row);
  /// Call it whenever the view has moved. It costs nothing unless another line is the first now.
  void Follow();

 private:
  struct Slot {
    Ref<Object> object;
    bool wired = false;
  };

  float Along(Vec2 both) const { return shape.sideways ? both.x : both.y; }
  float Pitch() const { return Along(shape.cell + shape.spacing); }
  float Lead() const { return shape.sideways ? shape.padding.left : shape.padding.top; }
  int AllLines() const { return (rows + shape.in_a_line - 1) / shape.in_a_line; }
  float Length() const;
  int FirstLineDue() const;
  bool MakeMissingCells();
  void BindLines(int from, int to);
  Vec2 PlaceOf(int line, int in_line) const;

  Ref<ScrollView> view;
  Shape shape;
  Cells cells;
  std::vector<Slot> slots;
  int rows = 0;
  int lines = 0;
  int first_line = 0;
};

}  // namespace velumen

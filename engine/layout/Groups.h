#pragma once

#include <vector>

#include "engine/base/Edges.h"
#include "engine/layout/Fit.h"
#include "engine/objects/Ref.h"

namespace velumen {

/// Places those of its children that are switched on, in their order. They keep their own sizes; scales don't
/// count, so a button that shrinks under a finger moves nothing. With `fit` it is as large as they need.
///
///     <Column spacing="gap" padding="inside" gather="top" stretch="true" fit="height">
class Group : public Fit, public HasPreferredSize {
 public:
  Group() : Fit(Axes::None) {}
  void ReadTemplate(Attributes& attributes) override;

 protected:
  using Members = std::vector<Ref<Object>>;

  Members Placed() const;
  /// Its size without the padding.
  Vec2 Room() const;
  /// Where something that leaves `spare` of the room begins: right of and below the room's upper left.
  Vec2 Offset(Vec2 spare) const { return spare * Vec2{alignment.x, 1 - alignment.y}; }
  void Put(Object& child, Vec2 offset, Vec2 size) const;

  Edges padding;

 private:
  void Arrange() final;
  virtual void PlaceChildren() = 0;

  // Where the children gather when there is room to spare: (0, 1) is the upper left.
  Vec2 alignment{0.5f, 0.5f};
};

/// What a row and a column have in common.
class Line : public Group {
 public:
  void ReadTemplate(Attributes& attributes) override;

  void SetSpacing(float to) { Change(spacing, to); }

  float PreferredWidth() const override;
  float PreferredHeight(float width) const override;

 protected:
  Line(float Vec2::* along, float Vec2::* across) : along(along), across(across) {}

 private:
  void PlaceChildren() override;
  /// What the children take; those that grow take nothing.
  Vec2 Needed(const Members& members) const;

  float Vec2::* const along;
  float Vec2::* const across;
  float spacing = 0;
  bool stretching = false;
};

/// From left to right.
class Row : public Line {
 public:
  Row() : Line(&Vec2::x, &Vec2::y) {}
};

/// From the top down.
class Column : public Line {
 public:
  Column() : Line(&Vec2::y, &Vec2::x) {}
};

/// Cells of one size, line by line. A last line that is not full begins where the others do.
///
///     <Grid cellSize="120" spacing="step" columns="4">
class Grid : public Group {
 public:
  void ReadTemplate(Attributes& attributes) override;

  void SetSpacing(Vec2 to) { Change(spacing, to); }
  /// 0: as many as there is room for.
  void SetColumns(int to) { Change(columns, to); }

  float PreferredWidth() const override;
  float PreferredHeight(float width) const override;

 private:
  void PlaceChildren() override;
  int ColumnsIn(float width) const;
  Vec2 Needed(int count, int in_a_line) const;

  Vec2 cell{100, 100};
  Vec2 spacing;
  int columns = 0;
};

/// How one child takes part in its parent's group: `with="LayoutItem" grow="1"`, or `ignored="true"`.
class LayoutItem : public Component {
 public:
  void ReadTemplate(Attributes& attributes) override;

  /// The group leaves it alone: a backdrop, a badge on a corner.
  bool IsIgnored() const { return ignored; }
  void SetIgnored(bool on);
  /// Its share of the room that the others in its row or column leave. 0: it keeps its size.
  float Grow() const { return grow; }
  void SetGrow(float share);

 private:
  bool ignored = false;
  float grow = 0;
};

}  // namespace velumen

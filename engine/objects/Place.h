#pragma once

#include "engine/base/Vec2.h"

namespace velumen {

class Object;

namespace detail {
inline bool layout_unsettled = false;  // asked by every reader of a place, so it is no service
void SettleLayout();
}  // namespace detail

/// Where an object is: a rectangle tied to its parent's. Units are those of the 720 wide canvas, y goes up.
///
/// The anchors are two points of the parent's rectangle, from (0, 0) at its lower left to (1, 1). The
/// rectangle is as large as the space between them plus `SizeOffset`. The pivot is the point of the rectangle
/// that all positions speak of, and about which it grows and turns.
///
/// One point, three positions:
///   Anchored  from the anchors' place for it; what layouts are written in
///   Local     from the parent's pivot
///   World     from the origin of the whole tree
class Place {
 public:
  explicit Place(Object& object) : object(object) {}
  Place(const Place&) = delete;

  Vec2 Anchored() const { return anchored; }
  void SetAnchored(Vec2 to) { anchored = to; }
  void SetAnchoredX(float x) { SetAnchored({x, anchored.y}); }
  void SetAnchoredY(float y) { SetAnchored({anchored.x, y}); }

  Vec2 Local() const { return AnchorPoint() + anchored; }
  void SetLocal(Vec2 to) { SetAnchored(to - AnchorPoint()); }
  void SetLocalX(float x) { SetLocal({x, Local().y}); }
  void SetLocalY(float y) { SetLocal({Local().x, y}); }

  /// Below a parent that is scaled to nothing there is no way back from the world: setting does nothing then.
  Vec2 World() const;
  void SetWorld(Vec2 to);
  void SetWorldX(float x) { SetWorld({x, World().y}); }
  void SetWorldY(float y) { SetWorld({World().x, y}); }

  Vec2 Size() const;
  void SetSize(Vec2 to) { SetSizeOffset(to - AnchorSpace()); }
  void SetWidth(float width) { SetSize({width, Size().y}); }
  void SetHeight(float height) { SetSize({Size().x, height}); }
  Vec2 SizeOffset() const { return size_offset; }
  void SetSizeOffset(Vec2 to) { size_offset = to; }

  /// Changing anchors or pivot keeps the anchored position, so the picture moves.
  Vec2 AnchorMin() const { return anchor_min; }
  Vec2 AnchorMax() const { return anchor_max; }
  void SetAnchors(Vec2 min, Vec2 max) { anchor_min = min, anchor_max = max; }
  Vec2 Pivot() const { return pivot; }
  void SetPivot(Vec2 to) { pivot = to; }

  Vec2 Scale() const { return scale; }
  void SetScale(Vec2 to) { scale = to; }
  void SetScale(float both) { SetScale({both, both}); }
  void SetScaleX(float x) { SetScale({x, scale.y}); }
  void SetScaleY(float y) { SetScale({scale.x, y}); }

  /// In degrees, counter-clockwise. Values beyond a full turn are kept as they are.
  float Angle() const { return angle; }
  void SetAngle(float degrees) { angle = degrees; }
  /// About the vertical axis: at 90 the object is seen from its edge, beyond that from behind.
  float Turn() const { return turn; }
  void SetTurn(float degrees) { turn = degrees; }

  /// A point given from this object's pivot, in the world; and back. The way back is missing (and gives the
  /// pivot) where something between here and the top is scaled to nothing.
  Vec2 ToWorld(Vec2 point) const;
  Vec2 FromWorld(Vec2 point) const;

 private:
  friend class Object;

  /// Maps points from this object's pivot to the world: x' = a·x + c·y + tx, y' = b·x + d·y + ty.
  struct Matrix {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Vec2 Map(Vec2 point) const;
    Matrix Times(const Matrix& inner) const;
    bool CanInvert() const;
    Matrix Inverse() const;
  };
  Matrix LocalMatrix() const;
  Matrix WorldMatrix() const;
  void SetFrom(const Matrix& world);

  const Place* Parent() const;
  Vec2 AnchorSpace() const;
  Vec2 AnchorPoint() const;

  Object& object;
  Vec2 anchored;
  Vec2 size_offset;
  Vec2 anchor_min{0.5f, 0.5f};
  Vec2 anchor_max{0.5f, 0.5f};
  Vec2 pivot{0.5f, 0.5f};
  Vec2 scale{1, 1};
  float angle = 0;
  float turn = 0;
};

}  // namespace velumen

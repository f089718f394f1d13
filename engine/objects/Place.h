#pragma once

#include "engine/base/Matrix.h"
#include "engine/objects/Changes.h"

namespace velumen {

class Object;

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
///
/// Reading a size or a position lets the layout settle first.
class Place {
 public:
  Place(Object& object, Changes& changes) : object(object), changes(changes) {}
  Place(const Place&) = delete;

  Vec2 Anchored() const { return Settled(anchored); }
  void SetAnchored(Vec2 to) { Set(anchored, to); }
  void SetAnchoredX(float x) { SetAnchored({x, anchored.y}); }
  void SetAnchoredY(float y) { SetAnchored({anchored.x, y}); }

  Vec2 Local() const;
  void SetLocal(Vec2 to) { SetAnchored(to - AnchorPoint()); }
  void SetLocalX(float x) { SetLocal({x, Local().y}); }
  void SetLocalY(float y) { SetLocal({Local().x, y}); }

  /// Below a parent that is scaled to nothing there is no way back from the world: setting does nothing then.
  Vec2 World() const;
  void SetWorld(Vec2 to);
  void SetWorldY(float y) { SetWorld({World().x, y}); }

  Vec2 Size() const;
  void SetSize(Vec2 to) { SetSizeOffset(to - AnchorSpace()); }
  void SetWidth(float width) { SetSize({width, Size().y}); }
  void SetHeight(float height) { SetSize({Size().x, height}); }
  Vec2 SizeOffset() const { return Settled(size_offset); }
  void SetSizeOffset(Vec2 to);
  /// Whether anybody has given it a size or let it stretch.
  bool HasSize() const { return size_offset != Vec2{} || anchor_min != anchor_max; }
  /// Its rectangle, from its own pivot.
  Rect Bounds() const { return BoundsAt(Size()); }
  Rect BoundsAt(Vec2 size) const { return {size * pivot * -1, size - size * pivot}; }

  /// Changing anchors or pivot keeps the anchored position, so the picture moves.
  Vec2 AnchorMin() const { return anchor_min; }
  Vec2 AnchorMax() const { return anchor_max; }
  void SetAnchors(Vec2 min, Vec2 max);
  Vec2 Pivot() const { return pivot; }
  void SetPivot(Vec2 to);

  Vec2 Scale() const { return scale; }
  void SetScale(Vec2 to) { Set(scale, to); }
  void SetScale(float both) { SetScale({both, both}); }
  void SetScaleX(float x) { SetScale({x, scale.y}); }
  void SetScaleY(float y) { SetScale({scale.x, y}); }

  /// In degrees, counter-clockwise. Values beyond a full turn are kept as they are.
  float Angle() const { return angle; }
  void SetAngle(float degrees) { Set(angle, degrees); }
  /// About the vertical axis: at 90 the object is seen from its edge, beyond that from behind.
  float Turn() const { return turn; }
  void SetTurn(float degrees) { Set(turn, degrees); }

  /// A point given from this object's pivot, in the world; and back. The way back is missing (and gives the
  /// pivot) where something between here and the top is scaled to nothing.
  Vec2 ToWorld(Vec2 point) const;
  Vec2 FromWorld(Vec2 point) const;
  /// From its pivot to its parent's, and to the world.
  Matrix LocalMatrix() const { return MatrixAt(Local()); }
  Matrix WorldMatrix() const;

  /// For a walk down the tree, which knows the parent's rectangle already.
  struct Standing {
    Matrix world;
    Rect bounds;
  };
  Standing Within(const Standing& parent) const;

 private:
  friend class Object;

  void SetFrom(const Matrix& world);
  template <class T>
  T Settled(const T& value) const {
    changes.Settle();
    return value;
  }
  template <class T>
  void Set(T& value, T to) {
    if (value == to) return;
    value = to;
    changes.Note();
  }
  void NoteResized();

  Matrix MatrixAt(Vec2 local) const;
  const Place* Parent() const;
  Vec2 AnchorSpace() const;
  Vec2 AnchorPoint() const;

  Object& object;
  Changes& changes;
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

/*
 * Turns pairs of getter and setter on `Place` into tweens. Whole values go through `Move` and
 * single axes through `MoveAxis`; both give `Animate` the object, a closure that reads the value,
 * one that writes it, the end value and the time. `TurnTo` brings its own reader, because it has
 * to shift the starting angle.
 */
#include "engine/objects/Moves.h"

#include <cmath>

namespace velumen {
namespace {

/// Tweens one value of the place. A tween ends with its target, so the pointer holds as long as it is used.
template <class T>
Tween Move(const Ref<Object>& object, T (Place::*get)() const, void (Place::*set)(T), T to, float seconds) {
  // A place can't be copied and sits inside its object, so this address stays good even when the
  // object gets another parent.
  Place* place = &object->place;
  return Animate(object, [=] { return (place->*get)(); }, [=](T now) { (place->*set)(now); }, to, seconds);
}

/// Tweens one axis of a vector and leaves the other as others set it.
Tween MoveAxis(const Ref<Object>& object, Vec2 (Place::*get)() const, float Vec2::* axis,
               void (Place::*set)(float), float to, float seconds) {
  Place* place = &object->place;
  // The setter for one axis fetches the other one anew at each write. With `MoveToX` and `MoveToY`
  // running together, `SetAnchoredX` therefore passes on the y that the other tween wrote last.
  return Animate(
      object, [=] { return (place->*get)().*axis; }, [=](float now) { (place->*set)(now); }, to, seconds);
}

}  // namespace

Tween MoveTo(const Ref<Object>& object, Vec2 anchored, float seconds) {
  return Move(object, &Place::Anchored, &Place::SetAnchored, anchored, seconds);
}
Tween MoveToX(const Ref<Object>& object, float anchored, float seconds) {
  return MoveAxis(object, &Place::Anchored, &Vec2::x, &Place::SetAnchoredX, anchored, seconds);
}
Tween MoveToY(const Ref<Object>& object, float anchored, float seconds) {
  return MoveAxis(object, &Place::Anchored, &Vec2::y, &Place::SetAnchoredY, anchored, seconds);
}
Tween MoveLocalTo(const Ref<Object>& object, Vec2 local, float seconds) {
  return Move(object, &Place::Local, &Place::SetLocal, local, seconds);
}
Tween MoveLocalToX(const Ref<Object>& object, float local, float seconds) {
  return MoveAxis(object, &Place::Local, &Vec2::x, &Place::SetLocalX, local, seconds);
}
Tween MoveLocalToY(const Ref<Object>& object, float local, float seconds) {
  return MoveAxis(object, &Place::Local, &Vec2::y, &Place::SetLocalY, local, seconds);
}

Tween ScaleTo(const Ref<Object>& object, Vec2 scale, float seconds) {
  // `SetScale` also takes a single float; naming `Vec2` picks the overload for vectors.
  return Move<Vec2>(object, &Place::Scale, &Place::SetScale, scale, seconds);
}
Tween ScaleToX(const Ref<Object>& object, float scale, float seconds) {
  return MoveAxis(object, &Place::Scale, &Vec2::x, &Place::SetScaleX, scale, seconds);
}
Tween ScaleToY(const Ref<Object>& object, float scale, float seconds) {
  return MoveAxis(object, &Place::Scale, &Vec2::y, &Place::SetScaleY, scale, seconds);
}

Tween ResizeTo(const Ref<Object>& object, Vec2 size, float seconds) {
  return Move(object, &Place::Size, &Place::SetSize, size, seconds);
}
Tween ResizeToWidth(const Ref<Object>& object, float width, float seconds) {
  return MoveAxis(object, &Place::Size, &Vec2::x, &Place::SetWidth, width, seconds);
}
Tween ResizeToHeight(const Ref<Object>& object, float height, float seconds) {
  return MoveAxis(object, &Place::Size, &Vec2::y, &Place::SetHeight, height, seconds);
}
Tween MovePivotTo(const Ref<Object>& object, Vec2 pivot, float seconds) {
  return Move(object, &Place::Pivot, &Place::SetPivot, pivot, seconds);
}

Tween TurnTo(const Ref<Object>& object, float degrees, float seconds) {
  // `std::remainder` gives a difference between -180 and 180. From 350 to 10 it makes -20 out of
  // 340, so the tween runs from -10 up to 10 instead of back through 340 degrees.
  Place* place = &object->place;
  // It starts from the angle nearest to its target that looks the same.
  return Animate(
      object, [=] { return degrees + std::remainder(place->Angle() - degrees, 360.0f); },
      [=](float now) { place->SetAngle(now); }, degrees, seconds);
}
Tween SpinTo(const Ref<Object>& object, float degrees, float seconds) {
  return Move(object, &Place::Angle, &Place::SetAngle, degrees, seconds);
}
Tween FlipTo(const Ref<Object>& object, float degrees, float seconds) {
  // `Place::MatrixAt` multiplies the width by the cosine of this value: it shrinks to nothing at
  // 90 and is mirrored at 180.
  return Move(object, &Place::Turn, &Place::SetTurn, degrees, seconds);
}

}  // namespace velumen

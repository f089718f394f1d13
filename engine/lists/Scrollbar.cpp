/*
 * Turns a value from 0 to 1 into the thumb's place and a finger's place back into a value. Both
 * ways go through Travel(), the track's length less the thumb's. OnPointerDown has to set `grip`
 * before OnDrag can use it, and changes reach listeners through SetValue.
 */
#include "engine/lists/Scrollbar.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Screen.h"

namespace velumen {

const Registered<Scrollbar> registered;

void Scrollbar::SetValue(float to, ChangedBy by) {
  // NaN fails the comparison and becomes 0.
  to = to > 0 ? std::min(to, 1.0f) : 0;
  if (std::exchange(value, to) == to) return;
  PlaceThumb();
  OnChanged.Fire(value, by);
}

void Scrollbar::SetShare(float to) {
  share = to;
  PlaceThumb();
}

void Scrollbar::OnPointerDown(const PointerEvent& event) {
  grip = Reach(event.position) - value * Travel();
  // A press on the thumb holds it where it was touched; one beside it brings the thumb's middle to
  // the finger.
  if (grip >= 0 && grip <= ThumbLength()) return;
  grip = ThumbLength() / 2;
  OnDrag(event);
}

void Scrollbar::OnDrag(const PointerEvent& event) {
  // A thumb as long as its track has no way to go, and the division below would be by 0.
  if (Travel() <= 0 || !CanvasGroup::AllowsInteraction(Node())) return;
  SetValue((Reach(event.position) - grip) / Travel(), ChangedBy::Finger);
}

float Vec2::* Scrollbar::Axis() const {
  const Vec2 size = Node().place.Size();
  return size.x > size.y ? &Vec2::x : &Vec2::y;
}

float Scrollbar::ThumbLength() const {
  const float track = Node().place.Size().*Axis();
  return std::min(track, std::max(*shortestThumb, track * share));
}

float Scrollbar::Travel() const { return Node().place.Size().*Axis() - ThumbLength(); }

float Scrollbar::Reach(Vec2 screen_point) const {
  return (FromScreen(Node(), screen_point) - Node().place.Bounds().min).*Axis();
}

void Scrollbar::PlaceThumb() {
  const auto along = Axis();
  Vec2 size = thumb->place.Size();
  size.*along = ThumbLength();
  Vec2 middle;
  // With 300 to travel, value 1 puts the thumb's middle 150 from the track's middle.
  middle.*along = (value - 0.5f) * Travel();
  thumb->place.SetSize(size);
  thumb->place.SetAnchored(middle);
}

}  // namespace velumen

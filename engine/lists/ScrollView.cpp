/*
 * Scrolls by moving the content's place; the offset is never stored but worked out from where the
 * content and its parent lie. Finger, wheel, bar and code all end in SetOffset, which moves only
 * the axes that scroll and then calls Report to update the bar and tell the listeners. OnDrag
 * places the content directly, while OnAnimated measures the finger's speed; once the finger is
 * gone, Glide uses that speed to fly on, works off the wheel's way or springs back.
 */
#include "engine/lists/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Screen.h"
#include "engine/lists/Scrollbar.h"

namespace velumen {
namespace {

const Registered<ScrollView> registered;

// Rates: how many times a second something shrinks to about a third.
constexpr float kFriction = 2.4f;
constexpr float kSpring = 16;
// At 60 frames a second, a frame covers 1 - exp(-18 / 60), about 26%, of the way that the wheel
// has left.
constexpr float kWheelRate = 18;
constexpr float kForgetting = 24;  // of the speed that a finger had

constexpr float kWheelStep = 120;
constexpr float kResting = 12;  // units a second
constexpr float kFlying = 240;
constexpr float kFastest = 9000;
constexpr float kNear = 0.25f;
// `last_time` starts at 0 and goes stale when OnAnimated has not run for a while; without this
// limit the next frame would make one huge step.
constexpr float kLongestFrame = 0.1f;

/// Beyond an end the content follows the finger ever less, and never by a whole view.
float Stretched(float beyond, float view) {
  // With a view of 500, pulling 100 beyond the end shows 55 * 500 / (55 + 500), about 50.
  constexpr float kGive = 0.55f;
  return view > 0 ? beyond * kGive * view / (std::abs(beyond) * kGive + view) : 0;
}

}  // namespace

void ScrollView::ReadTemplate(Attributes& attributes) {
  attributes.ReadChoice("scrolls", scrolls, {"vertical", "horizontal", "both"});
}

void ScrollView::Build() {
  if (!bar) return;
  bar->OnChanged.Add(this, [this](float value, ChangedBy) {
    // Report sets the bar too, and the bar keeps its value within 0 and 1. Taking that as a wish
    // would stop the movement and snap content that is pulled beyond an end back to it.
    if (setting_bar) return;
    StopMovement();
    Moves(&Vec2::y) ? SetVerticalPosition(value) : SetHorizontalPosition(value);
  });
}

void ScrollView::OnDisable() {
  drag.reset();
  StopMovement();
}

Vec2 ScrollView::ViewSize() const { return content->Parent()->place.Size(); }

Rect ScrollView::ContentBounds() const {
  const Place& place = content->place;
  const Rect own = place.Bounds();
  return {place.Local() + own.min * place.Scale(), place.Local() + own.max * place.Scale()};
}

Vec2 ScrollView::Range() const {
  const Vec2 more = content->place.Size() * content->place.Scale() - ViewSize();
  return {std::max(0.0f, more.x), std::max(0.0f, more.y)};
}

Vec2 ScrollView::Offset() const {
  const Rect view = content->Parent()->place.Bounds();
  const Rect bounds = ContentBounds();
  // y points up, so the upper edges are compared: content that has moved up by 30 from the top
  // gives an offset of 30.
  return {view.min.x - bounds.min.x, bounds.max.y - view.max.y};
}

void ScrollView::SetOffset(Vec2 to) {
  // SetOffset does not clamp, as dragging and springing need offsets beyond the ends; it only
  // turns away NaN and infinity, which the place could not recover from.
  if (!std::isfinite(to.x + to.y)) return;
  const Vec2 way = to - Offset();
  const Vec2 shift{Moves(&Vec2::x) ? -way.x : 0, Moves(&Vec2::y) ? way.y : 0};
  content->place.SetAnchored(content->place.Anchored() + shift);
  Report();
}

float ScrollView::VerticalPosition() const { return Range().y > 0 ? 1 - Offset().y / Range().y : 1; }
float ScrollView::HorizontalPosition() const { return Range().x > 0 ? Offset().x / Range().x : 0; }
void ScrollView::SetVerticalPosition(float to) { SetOffset({Offset().x, (1 - to) * Range().y}); }
void ScrollView::SetHorizontalPosition(float to) { SetOffset({to * Range().x, Offset().y}); }

void ScrollView::Report() {
  const Standing now{Offset(), Range(), ViewSize()};
  // The new standing is stored before anyone is told, so a listener that calls SetOffset without
  // changing anything ends here instead of going round in circles. The first report always goes
  // out.
  if (std::exchange(reported, now) == now) return;
  const Vec2 position{HorizontalPosition(), VerticalPosition()};
  if (bar) {
    const Axis axis = Moves(&Vec2::y) ? &Vec2::y : &Vec2::x;
    const bool any = now.range.*axis > kNear;
    setting_bar = true;
    bar->Node().SetActive(any);
    // A view of 500 with 700 more to scroll gives 500 / 1200, a thumb of about 42%.
    bar->SetShare(any ? now.view.*axis / (now.view.*axis + now.range.*axis) : 1);
    bar->SetValue(position.*axis);
    setting_bar = false;
  }
  OnMoved.Fire(position);
}

void ScrollView::OnAnimated() {
  // On the wall clock: a list feels the same at every speed of the game.
  const double now = Engine::Get().time.real;
  const float seconds = std::min(static_cast<float>(now - std::exchange(last_time, now)), kLongestFrame);
  Vec2 offset = Offset();
  const Vec2 range = Range();
  for (const Axis axis : {&Vec2::x, &Vec2::y}) {
    if (!Moves(axis) || seconds <= 0) continue;
    if (drag) {
      const float speed = std::clamp((offset - last_offset).*axis / seconds, -kFastest, kFastest);
      // A frame of 1/60 s keeps exp(-24 / 60), about 67%, of the old speed. A finger that rests
      // before letting go thus lets the speed fade, and the content does not fly on.
      velocity.*axis = std::lerp(speed, velocity.*axis, std::exp(-kForgetting * seconds));
      last_offset.*axis = offset.*axis;
    } else {
      offset.*axis = Glide(axis, offset.*axis, range.*axis, seconds);
    }
  }
  // Called even when nothing moved, so that Report notices content or a view that has changed its
  // size.
  SetOffset(offset);
}

float ScrollView::Glide(Axis axis, float offset, float range, float seconds) {
  float& speed = velocity.*axis;
  // The wheel goes before flight and spring. Its last quarter of a unit is taken whole, which
  // brings `way` to exactly 0.
  if (float& way = wheel_way.*axis; way != 0) {
    const float step = std::abs(way) < kNear ? way : way * (1 - std::exp(-kWheelRate * seconds));
    way -= step;
    return std::clamp(offset + step, 0.0f, range);
  }

  const float end = std::clamp(offset, 0.0f, range);
  const float beyond = offset - end;
  if (std::abs(speed) < kResting && std::abs(beyond) < kNear) {
    speed = 0;
    // What is left beyond an end is the rounding of a float; mending that every frame would never rest.
    return std::abs(beyond) < kNear / 8 ? offset : end;
  }
  if (beyond == 0) {
    speed *= std::exp(-kFriction * seconds);
    const float next = offset + speed * seconds;
    return elastic ? next : std::clamp(next, 0.0f, range);
  }
  // A spring that just does not swing.
  const float fading = std::exp(-kSpring * seconds);
  // The exact solution for a critically damped spring, so the frame length hardly matters. From 40
  // beyond and at rest, 1/60 s gives a push of 10.7 and leaves about 38.8.
  const float push = (speed + kSpring * beyond) * seconds;
  const float next = (beyond + push) * fading;
  speed = (speed - kSpring * push) * fading;
  // Content that would cross the end stops there, rather than carry the spring's speed back into
  // the list.
  if (elastic && next * beyond > 0) return end + next;
  speed = 0;
  return end;
}

bool ScrollView::CatchesPress(const PointerEvent&) {
  const Vec2 offset = Offset(), range = Range();
  const auto flies = [&](Axis axis) {
    return std::abs(velocity.*axis) > kFlying && offset.*axis > 0 && offset.*axis < range.*axis;
  };
  // Has to be asked before StopMovement clears the speed. Springing back from beyond an end does
  // not count as flying.
  const bool was_flying = flies(&Vec2::x) || flies(&Vec2::y);
  StopMovement();
  return was_flying;
}

bool ScrollView::WantsDrag(Vec2 way) const {
  return Moves(std::abs(way.x) > std::abs(way.y) ? &Vec2::x : &Vec2::y);
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  if (drag || !CanvasGroup::AllowsInteraction(Node())) return;
  StopMovement();
  last_offset = Offset();
  // The start is where the finger was before this event's movement, so that the movement is not
  // lost. OnDrag measures from here each time, and so its stretching does not add up.
  drag = Drag{event.finger, FromScreen(*content->Parent(), event.position - event.delta), last_offset};
}

void ScrollView::OnDrag(const PointerEvent& event) {
  if (!drag || drag->finger != event.finger) return;
  const Vec2 way = FromScreen(*content->Parent(), event.position) - drag->from;
  Vec2 offset = drag->offset + Vec2{-way.x, way.y};
  for (const Axis axis : {&Vec2::x, &Vec2::y}) {
    const float end = std::clamp(offset.*axis, 0.0f, Range().*axis);
    offset.*axis = end + (elastic ? Stretched(offset.*axis - end, ViewSize().*axis) : 0);
  }
  SetOffset(offset);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
  if (drag && drag->finger == event.finger) drag.reset();
}

void ScrollView::OnWheel(const PointerEvent&, float steps) {
  if (drag || !CanvasGroup::AllowsInteraction(Node())) return;
  const Axis axis = Moves(&Vec2::y) ? &Vec2::y : &Vec2::x;
  const float offset = Offset().*axis;
  velocity = {};
  // Steps add to what is still to go, but the goal stays within the range: at 650 of 700, one step
  // down asks for 50, not 120.
  wheel_way.*axis = std::clamp(wheel_way.*axis - steps * kWheelStep, -offset, Range().*axis - offset);
}

Tween ScrollTo(const Ref<ScrollView>& view, float position, float seconds) {
  // Otherwise Glide would go on moving the content against the tween.
  view->StopMovement();
  return Animate(
      view, [view] { return view->VerticalPosition(); }, [view](float to) { view->SetVerticalPosition(to); },
      position, seconds);
}

}  // namespace velumen

/*
 * Turns the finger's place on a track into a number. OnDrag works out the value, and SetValue
 * limits, shows and reports it; Build and CopyLook show a value without reporting it.
 */
#include "engine/controls/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Screen.h"

namespace velumen {

const Registered<Slider> registered;

void Slider::ReadTemplate(Attributes& attributes) {
  attributes.Read("value", value);
  attributes.Bind("onChanged", OnChanged);
}

void Slider::Build() {
  value = Allowed(value);
  Show();
}

void Slider::CopyLook(const Component& original) {
  const auto& other = static_cast<const Slider&>(original);
  min = *other.min;
  max = *other.max;
  value = other.value;
  Show();
}

float Slider::Allowed(float wanted) const {
  if (whole) wanted = std::round(wanted);
  // Written so that NaN and an empty range both give min.
  return wanted > min && max > min ? std::min(wanted, *max) : *min;
}

void Slider::SetValue(float to, ChangedBy by) {
  const float before = std::exchange(value, Allowed(to));
  Show();
  if (value != before) OnChanged.Fire(value, by);
}

void Slider::Show() {
  const float part = max > min ? (value - min) / (max - min) : 0;
  knob->place.SetAnchors({part, 0.5f}, {part, 0.5f});
  if (fill) fill->place.SetAnchors({0, 0}, {part, 1});
}

bool Slider::WantsDrag(Vec2 way) const { return std::abs(way.x) >= std::abs(way.y); }

void Slider::OnPointerClick(const PointerEvent& event) {
  // During a drag OnDrag has already set the value.
  if (!dragged) OnDrag(event);
}

void Slider::OnDrag(const PointerEvent& event) {
  if (!CanvasGroup::AllowsInteraction(Node())) return;
  const Object& track = *knob->Parent();
  const Rect bounds = track.place.Bounds();
  // On a track from -100 to 100, a finger at 50 gives 150 / 200 = 0.75. Beyond the ends the share
  // leaves 0 to 1, and Allowed cuts the value off.
  const float part = (FromScreen(track, event.position).x - bounds.min.x) / std::max(1.0f, bounds.Width());
  SetValue(min + (max - min) * part, ChangedBy::Finger);
}

}  // namespace velumen

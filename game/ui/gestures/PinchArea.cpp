/*
 * Turns the fingers on a picture into drags and zooms, which a subclass carries out. The distance
 * between the first two fingers is compared from frame to frame, and drags are held back while a
 * pinch lasts.
 */
#include "game/ui/gestures/PinchArea.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/touch/Input.h"

namespace velumen {
namespace {

/// Fingers that spread by this much add 1 to the zoom.
constexpr float kPinchWay = 800;
constexpr float kWheelZoom = 0.1f;

}  // namespace

void PinchArea::OnFrame() {
  const std::vector<Finger>& fingers = Service<Input>().Fingers();
  // A single finger leaves the flag as it was, so the one left over from a pinch doesn't drag.
  if (fingers.size() != 1) is_pinching = !fingers.empty();
  const Vec2 apart = fingers.size() < 2 ? Vec2{} : fingers[0].Position() - fingers[1].Position();
  const float distance = std::hypot(apart.x, apart.y), before = std::exchange(last_distance, distance);
  // The first frame of a pinch has nothing to compare with. Spreading from 200 to 280 then adds
  // 0.1.
  if (distance > 0 && before > 0) ZoomBy((distance - before) / kPinchWay);
}

void PinchArea::OnDisable() {
  last_distance = 0;
  is_pinching = false;
}

void PinchArea::OnDrag(const PointerEvent& event) {
  if (!is_pinching) DragBy(event.delta);
}

void PinchArea::OnWheel(const PointerEvent&, float steps) { ZoomBy(steps * kWheelZoom); }

Vec2 PinchArea::Within(Vec2 place, Vec2 spare) {
  const auto within = [](float value, float half) { return half > 0 ? std::clamp(value, -half, half) : 0; };
  return {within(place.x, spare.x), within(place.y, spare.y)};
}

}  // namespace velumen

/*
 * Adds up how far a finger travels over each part of the body and names the gesture from that.
 * `BeginNade` clears the sums, `AddNade` may report a stroke during the movement, and `EndNade`
 * judges what is left as a tap, a flick or nothing. Only the count and time of the last tap
 * outlive a touch.
 */
#include "game/house/room/NadeGesture.h"

#include <cmath>
#include <utility>

namespace velumen {
namespace {

constexpr float nadeThreshold = 1500, nadeHandThreshold = 2000, tapThreshold = 50, flickThreshold = 170;
constexpr float kFlickOnBody = 30;
constexpr double flickBaseTime = 0.25, tap_fast_time = 0.65;
constexpr int kMostQuickTaps = 4;

}  // namespace

void NadeGesture::BeginNade(Vec2 at, double now) {
  ways = {};
  nadePos = at;
  pressed_at = now;
  canDrag = true;
}

NadeGesture::Gesture NadeGesture::AddNade(BodyType part, Vec2 at) {
  if (!canDrag) return Gesture::None;
  const Vec2 step = at - std::exchange(nadePos, at);
  // `Foot` and `LowerBody` share the last sum.
  float& way = part == BodyType::Other  ? ways.other
               : part == BodyType::Head ? ways.head
               : part == BodyType::Arm  ? ways.arm
                                        : ways.lower_body;
  // The two axes are added, not measured as a straight line: a step of (3, -4) counts 7.
  way += std::abs(step.x) + std::abs(step.y);

  const Gesture stroke = ways.head > nadeThreshold         ? Gesture::NadeHead
                         : ways.arm > nadeHandThreshold    ? Gesture::NadeArm
                         : ways.lower_body > nadeThreshold ? Gesture::NadeFoot
                                                           : Gesture::None;
  // After a stroke the touch yields nothing more until the next `BeginNade`, so lifting the finger
  // isn't also taken for a flick.
  canDrag = stroke == Gesture::None;
  return stroke;
}

NadeGesture::Gesture NadeGesture::EndNade(BodyType part, double now) {
  if (!canDrag) return Gesture::None;
  const float on_body = ways.head + ways.arm + ways.lower_body, total = on_body + ways.other;
  if (total >= tapThreshold) {
    const bool is_flick =
        total > flickThreshold && on_body > kFlickOnBody && now - pressed_at < flickBaseTime;
    return is_flick ? Gesture::Flick : Gesture::None;
  }
  if (part == BodyType::Other) return Gesture::None;
  // The first tap counts 0 and each one at most 0.65 s after the last adds 1, so the sixth quick
  // tap is the first `OverTap`. A longer pause starts again at 0.
  touch_count = now - std::exchange(last_tap_touch, now) <= tap_fast_time ? touch_count + 1 : 0;
  if (touch_count > kMostQuickTaps) return Gesture::OverTap;
  return part == BodyType::Foot ? Gesture::TapFoot : Gesture::TapOtherFoot;
}

}  // namespace velumen

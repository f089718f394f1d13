#pragma once

#include <cmath>

#include "game/data/CookingKinds.h"

namespace velumen {

// Where the needles of the frying pan and the soup pot have to stop.

inline constexpr float kNeedleSweepSeconds = 0.7f;
/// From the middle of the bar to either end.
inline constexpr float kHeatBarReach = 278;
/// Clockwise, and then it jumps back.
inline constexpr float kDialSweep = -270;

inline CookResult RankOnHeatBar(float x) {
  return x <= -0.5f ? CookResult::Complete : x <= 193.7f ? CookResult::Success : CookResult::GreatSuccess;
}

inline CookResult RankOnDial(float degrees) {
  const float angle = degrees - 360 * std::floor(degrees / 360);
  if (angle < 180 || angle >= 315) return CookResult::Complete;
  return angle >= 225 ? CookResult::Success : CookResult::GreatSuccess;
}

}  // namespace velumen

#pragma once

#include <array>

#include "engine/base/Vec2.h"

namespace velumen {

/// Where values lie on the chart of a mini character. Its axes are the five parameters, the mission skill and
/// the leader skill.
struct RadarScale {
  static constexpr int kAxes = 7;
  /// The axes in their order round the chart, from the top.
  static constexpr std::array<int, kAxes> kClockwise = {0, 2, 4, 5, 6, 3, 1};
  /// In the extended range the values up to this one have an inner ring to themselves.
  static constexpr float kInnerRing = 480;

  bool extended = false;
  float maxParameter = 2000;
  float max_skill_level = 5;

  /// For the range that holds now.
  static RadarScale For(int skill_lv_max);
  static Vec2 OuterEnd(int axis);
  /// From the middle. A value beyond the scale lies at its end.
  Vec2 GetGraphPointPositionVec(int axis, float value) const;
};

}  // namespace velumen

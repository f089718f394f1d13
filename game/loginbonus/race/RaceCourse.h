#pragma once

#include <array>

#include "engine/values/Random.h"
#include "game/data/Ids.h"

namespace velumen {

/// The first anniversary's three lanes. Each pair of barricades swaps the middle lane with one at its side,
/// as in a ghost-leg lottery.
struct RaceCourse {
  static constexpr int kLanes = 3, kMiddle = 1, barricadeCount = 4;
  static constexpr float barricadePos[barricadeCount] = {200, 1000, 2700, 3400};

  /// Each side gets at least one pair.
  static RaceCourse Drawn(RandomSource& dice);
  int LaneAfter(int pair, int lane) const;
  int GoalLane(int start_lane) const;

  std::array<int, barricadeCount> barricadeLaneNum{};  ///< the side lane of each pair: 0 or 2
};

/// A leg takes ten seconds divided by it.
float RunnerSpeed(MissionCharaId id);

}  // namespace velumen

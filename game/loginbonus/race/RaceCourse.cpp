/*
 * Draws and follows the course, and gives each runner id its speed, with the middle one for an id
 * in neither list.
 */
#include "game/loginbonus/race/RaceCourse.h"

#include <algorithm>

namespace velumen {

RaceCourse RaceCourse::Drawn(RandomSource& dice) {
  RaceCourse course;
  auto& sides = course.barricadeLaneNum;
  // The first three sides are drawn freely as 0 or 2. The last is 2 if there is a 0 among them,
  // else 0: {2, 2, 2} is followed by 0.
  std::generate(sides.begin(), sides.end() - 1, [&] { return dice.Range(0, 2) * 2; });
  sides.back() = std::count(sides.begin(), sides.end() - 1, 0) > 0 ? 2 : 0;
  return course;
}

int RaceCourse::LaneAfter(int pair, int lane) const {
  const int side = barricadeLaneNum.at(pair);
  return lane == side ? kMiddle : lane == kMiddle ? side : lane;
}

int RaceCourse::GoalLane(int lane) const {
  for (int pair = 0; pair < barricadeCount; ++pair) lane = LaneAfter(pair, lane);
  return lane;
}

float RunnerSpeed(MissionCharaId id) {
  constexpr float firstSpeed = 0.95f, secondSpeed = 1.15f, thirdSpeed = 1.38f;
  constexpr int kSlow[] = {295, 303, 304, 307, 308, 309, 312}, kFast[] = {293, 294, 298, 300, 302, 306, 310};
  if (std::ranges::count(kSlow, ToInt(id))) return firstSpeed;
  return std::ranges::count(kFast, ToInt(id)) ? thirdSpeed : secondSpeed;
}

}  // namespace velumen

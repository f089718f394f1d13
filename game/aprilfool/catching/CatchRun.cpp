/*
 * Simulates a catching game in fixed steps, with no drawing. The constructor turns the table of
 * appearances into items with a random column; Press and Release set the direction, and each Step
 * moves the player, places the items by their age and takes out those caught or fallen past. Time
 * is counted only in `steps`, so positions, stun and the end all follow from it.
 */
#include "game/aprilfool/catching/CatchRun.h"

#include <cmath>
#include <numbers>

#include "game/aprilfool/kit/AfStage.h"

namespace velumen {
namespace {

constexpr float kColumns[] = {-240, 0, 240};
constexpr float kStride = 5.4f, kLeftmost = -330, kRightmost = 230;
constexpr float kHalfItem = 88;
constexpr int kStunSteps = 60;

struct Fall {
  float seconds, drift, swings;
};
/// By kind. Paper flutters; what is worth more is harder to get under.
constexpr Fall kFalls[] = {{4.6f, 30, 1.5f}, {4, 0, 0},    {3, 40, 1},
                           {3.6f, 0, 0},     {3.4f, 0, 0}, {5, 70, 2.5f}};

}  // namespace

CatchRun::CatchRun(const std::vector<AF2020ItemMotionTable::Appearance>& appearances, RandomSource& dice,
                   bool tall)
    : top(kHalfItem + (tall ? 780 : 640)) {
  for (const auto& [second, item] : appearances) {
    // Drawn before the kind is checked, so an entry that is left out still uses up a draw.
    const float column = kColumns[dice.Range(0, 3)];
    if (item >= 1 && item <= kKinds)
      items.push_back({static_cast<Kind>(item - 1), second, column, {column, top}});
  }
}

float CatchRun::Seconds() const { return steps * kAfStep; }

bool CatchRun::Press(Direction to) {
  if (dir != Direction::nopush || IsStunned()) return false;
  dir = to;
  return true;
}

std::vector<CatchRun::Kind> CatchRun::Step() {
  std::vector<Kind> reached;
  if (IsOver()) return reached;
  ++steps;
  const float next = x + (dir == Direction::right ? kStride : -kStride);
  is_moving =
      dir != Direction::nopush && !IsStunned() && !IsOver() && next >= kLeftmost && next <= kRightmost;
  // The step that uses up the time moves nothing: at step 2700 the remaining time is 45 - 45.
  if (IsOver()) return reached;
  if (is_moving) x = next;

  for (Item& item : items) {
    const Fall& fall = kFalls[item.kind];
    const float t = (Seconds() - item.start) / fall.seconds;
    if (t < 0) continue;
    const float drift = fall.drift * std::sin(2 * std::numbers::pi_v<float> * fall.swings * t);
    // Falls from `top` to -`top`: at t = 0.5 it is at height 0. The left column drifts as a mirror
    // image.
    item.at = {item.column + (item.column < 0 ? -drift : drift), top - 2 * top * t};
  }
  std::erase_if(items, [&](const Item& item) {
    // Caught from 130 to 200 above kCharaY, so between -276 and -206.
    const Vec2 off = item.at - Vec2{x, kCharaY};
    if (off.x <= -20 || off.x > 130 || off.y < 130 || off.y > 200) return item.at.y < -top;
    reached.push_back(item.kind);
    ++score.counts[item.kind];
    score.TotalScore += kPoints[item.kind];
    if (item.kind == kEraser) stunned_until = steps + kStunSteps;
    return true;
  });
  return reached;
}

}  // namespace velumen

/*
 * Simulates a ride in fixed steps, with the step count as its only clock. In each step new
 * obstacles are planned and placed, the rider is steered, the obstacles move, and then hits are
 * counted, so they are judged by the places just reached. Stamina and score change through `Gain`
 * alone; once stamina is 0, `Step` does nothing more. All chance comes from the dice handed in.
 */
#include "game/aprilfool/bike/BikeRun.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/aprilfool/kit/AfStage.h"

namespace velumen {
namespace {

using enum ObstacleType;

constexpr float kSteering[] = {1, 0.6f, 0.3f};
constexpr Vec2 kReach{70, 125};
// Three hits alone take 100 to 67, 34 and 1, so the drain or a fourth hit ends the ride.
constexpr int kThird = 33, kMaxScore = 999999;
// Counted for each obstacle by itself: a hit by one does not shield the rider from another.
constexpr float kInvincibleTime = 1;
constexpr int kHeartCheckSteps = 5 * 60, kHeartWindowSteps = 10 * 60;

// `seconds` is the time for the whole way across; `drift` is how far it swings to either side of
// its line.
struct Passage {
  float seconds, drift;
};
/// By type.
constexpr Passage kPassages[] = {{4.2f, 0}, {8, 100}, {3.5f, 100}, {5, 0}, {3, 0},
                                 {3.7f, 0}, {5, 100}, {5, 100},    {5, 0}};

// Types count from 1. `RollWave` drops items outside the enum, which keeps this index in range.
const Passage& PassageOf(ObstacleType type) { return kPassages[ToInt(type) - 1]; }
bool IsBird(ObstacleType type) { return type == rightBard || type == leftBard; }

/// No value comes twice until all five have been taken.
float TakePlace(std::vector<float>& left, std::initializer_list<float> all, RandomSource& dice) {
  if (left.empty()) left = all;
  const auto drawn = left.begin() + dice.Range(0, static_cast<int>(left.size()));
  const float place = *drawn;
  left.erase(drawn);
  return place;
}

}  // namespace

BikeRun::BikeRun(AF2021Global numbers, std::vector<AF2021ItemMotionTable::Info> waves, bool tall)
    : numbers(std::move(numbers)), waves(std::move(waves)), tall(tall) {}

float BikeRun::PlayTime() const { return steps * kAfStep; }

std::vector<ObstacleType> BikeRun::Step(Vec2 drag, RandomSource& dice) {
  if (IsOver()) return {};
  ++steps;
  InsObstacle(dice);
  // At 50 stamina a drag of 10 moves him by 6.
  const Vec2 to = rider + drag * kSteering[Tiredness()];
  rider = {std::clamp(to.x, -200.0f, 200.0f), std::clamp(to.y, tall ? -600.0f : -500.0f, 270.0f)};
  MoveObstacles();
  std::vector<ObstacleType> met = Collide();
  if (PlayTime() - last_drain > 1) {
    last_drain = PlayTime();
    Gain(-numbers.staminaSpeed, numbers.scoreIncrease);
  }
  return met;
}

/// A coin at each check, but no window without a heart.
bool BikeRun::IsHeartDue(RandomSource& dice) {
  if (steps - last_heart_check < kHeartCheckSteps) return false;
  last_heart_check = steps;
  // Windows last 600 steps and checks come every 300. If the coin fails at step 300, the check at
  // 600 ends the window and must give a heart; if it succeeded, 600 is a plain coin again.
  const bool window_ends = steps - heart_window >= kHeartWindowSteps;
  const bool is_due = dice.Range(0, 2) == 1 || (window_ends && !had_heart);
  // A heart given at the window's end belongs to the old window, so the new one starts without.
  had_heart = !window_ends && (had_heart || is_due);
  if (window_ends) heart_window = steps;
  return is_due;
}

void BikeRun::RollWave(std::vector<ObstacleType>& plan, RandomSource& dice) {
  const std::vector<float>& intervals = numbers.occurrenceProb;
  // Phases beyond the list keep its last interval; an empty list means no waves at all.
  if (intervals.empty() || PlayTime() - last_wave <= intervals[std::min(phase, intervals.size() - 1)]) return;
  last_wave = PlayTime();
  std::size_t first = 0;
  // Finds the first row of the latest group begun, so rows must be sorted by start. With starts 0,
  // 0, 10, 10 at second 12 this is row 2.
  for (std::size_t i = 0; i < waves.size(); ++i) {
    if (waves[i].start_time < PlayTime() && waves[i].start_time != waves[first].start_time) first = i;
  }
  for (std::size_t i = first; i < waves.size() && waves[i].start_time <= PlayTime(); ++i) {
    const ObstacleType type = waves[i].item;
    // Draws run from 0 to 100, so 101 is certain and 100 misses once in 101.
    if (dice.Range(0, 101) < waves[i].prob && type >= hurdle && type <= heart) plan.push_back(type);
  }
}

void BikeRun::InsObstacle(RandomSource& dice) {
  // The last phase has no successor and holds until the ride ends.
  if (phase + 1 < numbers.occurrence.size() && PlayTime() > numbers.occurrence[phase]) ++phase;
  std::vector<ObstacleType> plan;
  if (IsHeartDue(dice)) plan.push_back(heart);
  RollWave(plan, dice);

  const float top = tall ? 1560 : 1280;
  // New for each call, so places are kept apart within one wave but may recur in the next.
  std::vector<float> lanes, heights;
  for (const ObstacleType type : plan) {
    const Vec2 from = IsBird(type)
                          ? Vec2{type == rightBard ? 500.0f : -500.0f,
                                 TakePlace(heights, {-450, -250, -50, 150, 350}, dice)}
                          : Vec2{TakePlace(lanes, {-150, -75, 0, 75, 150}, dice), type == downFastBike ? -top
                                                                                  : type == heart ? top + 200
                                                                                                  : top};
    obstacles.push_back({type, PlayTime(), from, from, {}});
  }
}

void BikeRun::MoveObstacles() {
  const auto way = [this](const Obstacle& each) {
    return (PlayTime() - each.start) / PassageOf(each.type).seconds;
  };
  std::erase_if(obstacles, [&](const Obstacle& each) { return way(each) > 1; });
  for (Obstacle& each : obstacles) {
    // Two full swings on the way. A `shakingBike` from 1280 is, at t = 0.125, 100 to the right and
    // at height 960.
    const float t = way(each),
                drift = PassageOf(each.type).drift * std::sin(4 * std::numbers::pi_v<float> * t);
    each.at = IsBird(each.type) ? Vec2{each.from.x * (1 - 2 * t), each.from.y + drift}
                                : Vec2{each.from.x + drift, each.from.y * (1 - 2 * t)};
  }
}

std::vector<ObstacleType> BikeRun::Collide() {
  std::vector<ObstacleType> met;
  for (Obstacle& each : obstacles) {
    const Vec2 off = each.at - rider;
    if (std::abs(off.x) > kReach.x || std::abs(off.y) > kReach.y) continue;
    // An obstacle that still overlaps after a second hits again.
    if (each.hitTime && PlayTime() - *each.hitTime < kInvincibleTime) continue;
    each.hitTime = PlayTime();
    each.type == heart ? Gain(kThird, numbers.heartPoint) : Gain(-kThird, 0);
    met.push_back(each.type);
  }
  // Caught hearts vanish; other obstacles ride on after a hit.
  std::erase_if(obstacles, [](const Obstacle& each) { return each.type == heart && each.hitTime; });
  return met;
}

void BikeRun::Gain(int stamina, int points) {
  // A hit at 20 stamina leaves 0, not -13, and a heart at 90 gives 100.
  hp = std::clamp(hp + stamina, 0, kFullHp);
  score = std::min(score + points, kMaxScore);
}

}  // namespace velumen

/*
 * Computes where everything in the sea fight is at a given time, and where a moving point first
 * meets a box. Ship and fire positions follow from the time and a few stored values, so they can
 * be asked for at any moment. A drifter also remembers whether it was opened and which half of its
 * lane it was in, so its updates must come often enough to see both halves. MakeDrifters turns
 * timetable rows into drifters before the fight.
 */
#include "game/aprilfool/pirates/rules/SeaUnits.h"

#include <algorithm>
#include <cmath>

namespace velumen::Aprilfool2023 {
namespace {

/// Seconds in which a drifter of speed 1 crosses.
constexpr double kTimetableBaseInterval = 10;
constexpr double kDelayTime = 1.7;
constexpr float kLaneEnd = 500, kLaneHeights[] = {40, -55, -150};
/// No sea has room for more, whatever a table asks for.
constexpr int kMostCopies = 64;

constexpr double kMoveCycleTime = 10;
constexpr float kShipReach = 190, kFireExitLength = 420;

}  // namespace

std::optional<float> Sweep(Vec2 from, Vec2 to, const Rect& box) {
  float enters = 0, leaves = 1;
  // Each axis narrows the stretch of the way that lies inside the box. Going from 0 to 10 against
  // a box from 4 to 20 gives 0.4 to 1, so the touch is at 0.4.
  for (const auto axis : {&Vec2::x, &Vec2::y}) {
    const float way = to.*axis - from.*axis, low = box.min.*axis - from.*axis,
                high = box.max.*axis - from.*axis;
    // Without movement on this axis the division below is impossible: the point is between the two
    // sides throughout, or the box is missed.
    if (way == 0) {
      if (low > 0 || high < 0) return std::nullopt;
      continue;
    }
    enters = std::max(enters, std::min(low / way, high / way));
    leaves = std::min(leaves, std::max(low / way, high / way));
  }
  return enters <= leaves ? std::optional(enters) : std::nullopt;
}

double Drifter::Progress(double time) const {
  // fmod keeps the sign of its first argument, so the result is negative before the start. At
  // speed 2 a crossing takes 5 s.
  return speed * std::fmod(time - start + head_start, period) / kTimetableBaseInterval;
}

void Drifter::Update(double time) {
  const double p = Progress(time);
  // Falling back from the second half to the first means a new crossing, for which the chest is
  // closed again. One opened in the first half stays open, as upperTrigger is still false.
  if (p < 0.5 && upperTrigger) isOpen = false;
  upperTrigger = p >= 0.5;
  // Before its start the remainder can come round to 0.
  shown = p >= 0 && p <= 1 && time - start + head_start >= 0;
  // An opened chest stays where it was hit.
  if (shown && !isOpen)
    at = {static_cast<float>(2 * p - 1) * (ComesFromRight() ? -kLaneEnd : kLaneEnd), kLaneHeights[Lane()]};
}

std::vector<Drifter> MakeDrifters(const std::vector<Af2023TimetableInfoTable::Info>& rows) {
  std::vector<Drifter> drifters;
  for (const auto& row : rows) {
    if (!(row.Interval > 0 && row.SpeedMagnification > 0) || row.AppearSpot < 1 || row.AppearSpot > 6)
      continue;
    const double wanted = std::ceil(kTimetableBaseInterval / row.Interval / row.SpeedMagnification);
    // The limit is applied before the cast, since a tiny interval could give a number too large
    // for an int.
    const int copies = static_cast<int>(std::min<double>(wanted, kMostCopies));
    const bool is_chest = row.TimetableType == Af2023TimetableInfoTable::kTreasure;
    for (int copy = 0; copy < copies; ++copy) {
      // For waves the type is their number, so 0 or less makes none. Each further wave is 0.17 of
      // a crossing ahead, which is 170 units at any speed.
      for (int delay = 0; delay < (is_chest ? 1 : std::min(row.TimetableType, kMostCopies)); ++delay) {
        drifters.push_back({.is_chest = is_chest,
                            .spot = row.AppearSpot,
                            .speed = row.SpeedMagnification,
                            .start = row.StartTime + static_cast<double>(row.Interval) * copy / copies,
                            .period = static_cast<double>(row.Interval) * copies,
                            .head_start = kDelayTime * delay / row.SpeedMagnification});
      }
    }
  }
  return drifters;
}

void Ship::Sail(double time) {
  // The quarter turn puts the ship in the middle at time 0, heading left; it reaches -190 at 2.5 s
  // and 190 at 7.5 s.
  const double turn = std::fmod(time / kMoveCycleTime + 0.25, 1);
  heads_left = turn < 0.5;
  x = std::lerp(-kShipReach, kShipReach, static_cast<float>(std::abs(2 * turn - 1)));
}

void Fire::Enter(State to, double now, double length) {
  state = to;
  since = now;
  nextTime = now + length;
}

Vec2 Fire::At(double time) const {
  const auto part = [&](double wait, double length) {
    return static_cast<float>(std::clamp((time - since - wait) / length, 0.0, 1.0));
  };
  const Vec2 spot = kSpots[position];
  switch (state) {
    case State::MoveStart: {
      // Up a little, and then down on the deck.
      const float u = part(kHoldTime, kMoveTime);
      // At a quarter of the way the factor is -0.125, which lifts the fire 99 above 312; it is
      // back at that height halfway and lands at 1.
      return {std::lerp(from.x, spot.x, u), std::lerp(from.y, spot.y, u * (2 * u - 1))};
    }
    case State::Attacking:
      return spot + (from - spot) * part(0, 0.1);
    case State::Exit:
      return from + Vec2{drifts_off ? (position ? 1 : -1) * kFireExitLength * part(0, kExitTime) : 0, 0};
    default:
      return spot;
  }
}

}  // namespace velumen::Aprilfool2023

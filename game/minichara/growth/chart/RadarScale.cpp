/*
 * Turns a value on an axis into a point on the chart, as a share of the way from the middle to the
 * axis end. In the extended range the five parameters run in two stretches, with a bend at the
 * inner ring.
 */
#include "game/minichara/growth/chart/RadarScale.h"

#include <algorithm>

#include "game/data/player/ReleaseFlags.h"
#include "game/data/tables/GlobalInfo.h"

namespace velumen {
namespace {

constexpr std::array<Vec2, RadarScale::kAxes> kOuterEnds = {
    {{0, 162.3f}, {-133, 97}, {133, 97}, {-165.4f, -48}, {165.4f, -48}, {75, -162.3f}, {-75, -162.3f}}};
constexpr std::array<Vec2, 5> kInnerEnds = {
    {{0, 58.2f}, {-48.7f, 34.4f}, {48.7f, 34.4f}, {-60.8f, -18.4f}, {60.8f, -18.4f}}};

// A scale without length puts the value at the end instead of dividing by zero.
float ShareOf(float value, float most) { return most > 0 ? std::clamp(value / most, 0.0f, 1.0f) : 1; }

}  // namespace

RadarScale RadarScale::For(int skill_lv_max) {
  RadarScale scale{.extended = DataManager::third_anniv_gacha_release_flag()};
  if (scale.extended)
    scale.maxParameter = static_cast<float>(DataManager::global_info().MAX_miss_chara_ALL_val);
  // The skill scale never falls below 5. With a cap of 7, level 5 lies at 5/7 of the axis.
  scale.max_skill_level = std::max(scale.max_skill_level, static_cast<float>(skill_lv_max));
  return scale;
}

Vec2 RadarScale::OuterEnd(int axis) { return kOuterEnds.at(axis); }

Vec2 RadarScale::GetGraphPointPositionVec(int axis, float value) const {
  const Vec2 outer = OuterEnd(axis);
  // The skills must leave here, as `kInnerEnds` has no entry for them.
  if (axis >= std::ssize(kInnerEnds)) return outer * ShareOf(value, max_skill_level);
  if (!extended) return outer * ShareOf(value, maxParameter);
  const Vec2 inner = kInnerEnds[axis];
  if (value <= kInnerRing) return inner * ShareOf(value, kInnerRing);
  // Both stretches meet at 480. With a maximum of 2500, a value of 1490 lies halfway between the
  // inner and outer ends.
  return inner + (outer - inner) * ShareOf(value - kInnerRing, maxParameter - kInnerRing);
}

}  // namespace velumen

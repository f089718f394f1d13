/*
 * Finds parameters and parts by name, and turns one value for each channel into a joint for each
 * part. `Pose` first works out a part within its parent and then applies the parent's finished
 * joint, so that movement and alpha pass down the tree.
 */
#include "engine/figures/Rig.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace velumen {
namespace {

template <class Named>
std::optional<int> IndexOf(const std::vector<Named>& all, std::string_view name) {
  const auto found = std::ranges::find(all, name, &Named::name);
  if (found == all.end()) return std::nullopt;
  return static_cast<int>(found - all.begin());
}

bool IsShown(const Rig::Part& part, std::span<const float> values) {
  return std::ranges::all_of(part.when, [&](const Rig::Condition& condition) {
    // `from` belongs to the range and `below` does not. A part without conditions is shown.
    return values[condition.parameter] >= condition.from && values[condition.parameter] < condition.below;
  });
}

/// Within its parent. `own` are the part's channels.
Rig::Joint OwnJoint(const Rig::Part& part, std::span<const float> own, std::span<const float> values) {
  Vec2 move{own[Rig::kX], own[Rig::kY]}, size{own[Rig::kWidth], own[Rig::kHeight]};
  float turn = own[Rig::kTurn], sway = 0;
  std::optional<float> alpha;
  for (const Rig::Pull& pull : part.by) {
    const float value = values[pull.parameter];
    move = move + Vec2{pull.x, pull.y} * value;
    size = size + Vec2{pull.w, pull.h} * value;
    turn += pull.turn * value;
    sway += pull.sway * value;
    // Pulls on alpha add up from 0 and then scale the channel; without any, the channel counts
    // alone.
    if (pull.alpha) alpha = alpha.value_or(0) + *pull.alpha * value;
  }

  // A short part would be slanted out of shape if its lower end went the whole way.
  constexpr float kLeastReach = 100;
  // Sway is how far the lower end moves. 200 units below the pivot, a sway of 20 gives a slant of
  // 0.1 and the full 20; 50 units below, it gives 0.2 and only 10.
  const float slant = part.at ? sway / std::max(part.at->max.y - part.pivot.y, kLeastReach) : 0;
  Matrix matrix{size.x, 0, slant * size.y, size.y};
  if (turn != 0) {
    const float angle = turn * std::numbers::pi_v<float> / 180, cos = std::cos(angle), sin = std::sin(angle);
    matrix = Matrix{cos, sin, -sin, cos}.Times(matrix);
  }
  // Sizing, slanting and turning would shift the pivot; this puts it at its place at rest plus the
  // move.
  const Vec2 shift = part.pivot + move - matrix.Map(part.pivot);
  matrix.tx = shift.x;
  matrix.ty = shift.y;
  return {matrix, IsShown(part, values) ? std::clamp(own[Rig::kAlpha] * alpha.value_or(1), 0.0f, 1.0f) : 0};
}

}  // namespace

std::optional<int> Rig::FindParameter(std::string_view name) const { return IndexOf(parameters, name); }

std::optional<int> Rig::FindPart(std::string_view name) const { return IndexOf(parts, name); }

void Rig::Pose(std::span<const float> values, std::vector<Joint>& joints) const {
  joints.resize(parts.size());
  for (const int index : parents_first) {
    const Part& part = parts[index];
    // The part sees its own channels from index 0, but pulls and conditions look up parameters in
    // all the values.
    Joint& joint = joints[index] = OwnJoint(part, values.subspan(FirstChannelOf(index)), values);
    if (!part.parent) continue;
    const Joint& parent = joints[*part.parent];
    // A hidden parent has alpha 0 and so hides what hangs on it.
    joint = {parent.matrix.Times(joint.matrix), parent.alpha * joint.alpha};
  }
}

}  // namespace velumen

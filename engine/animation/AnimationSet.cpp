/*
 * Works out a track's value from the two keys around a moment, and lets a state write its tracks
 * into the shared row of values.
 */
#include "engine/animation/AnimationSet.h"

#include <algorithm>
#include <cmath>

#include "engine/time/Ease.h"

namespace velumen {

float Track::At(double second, bool loops) const {
  const double length = keys.back().second;
  second += ahead;
  // Rounding down also brings times before 0 into the loop: with 2 s, -0.5 becomes 1.5. A pose has
  // no length to divide by.
  if (loops && length > 0) second -= std::floor(second / length) * length;

  // Strictly later, so of several keys at one moment the last counts, and the two keys divided
  // between below are never at the same time.
  const auto next = std::ranges::find_if(keys, [&](const Key& key) { return key.second > second; });
  if (next == keys.begin()) return next->value;
  const Key& last = *(next - 1);
  if (next == keys.end() || pace == Pace::Jumps || last.value == next->value) return last.value;
  const auto part = static_cast<float>((second - last.second) / (next->second - last.second));
  return last.value + (next->value - last.value) * (pace == Pace::Even ? part : Eased(Ease::InOutSine, part));
}

float AnimationState::Length() const {
  float length = 0;
  for (const Track& track : tracks) length = std::max(length, track.keys.back().second);
  return length;
}

void AnimationState::Write(double second, std::span<float> values) const {
  for (const Track& track : tracks) values[track.channel] = track.At(second, loops);
}

const AnimationState* AnimationSet::Find(std::string_view name) const {
  const auto found = std::ranges::find(states, name, &AnimationState::name);
  return found == states.end() ? nullptr : &*found;
}

}  // namespace velumen

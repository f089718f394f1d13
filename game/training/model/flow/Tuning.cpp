/*
 * Logs tuning values that make no sense and, where a single number can be put right, gives back
 * the nearest legal one.
 */
#include "game/training/model/flow/Tuning.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/values/Format.h"

namespace velumen::Ikusei {

int TunedWithin(std::string_view name, int value, int least, int most) {
  // `least` must not exceed `most`. With 1 and 5, a 7 becomes 5 and is logged, a 3 passes
  // silently.
  const int legal = std::clamp(value, least, most);
  if (legal != value) log::Warning(Format("the tuning value {0} is {1}; {2} is taken", name, value, legal));
  return legal;
}

void CheckTunedWeights(std::string_view name, std::span<const int> weights) {
  // Emptiness is tested first because `min` and `max` need at least one element; {0, 0} is
  // reported, {0, 3} is not.
  if (weights.empty() || std::ranges::min(weights) < 0 || std::ranges::max(weights) == 0)
    log::Warning(Format("the tuning values {0} are no weights to draw by", name));
}

void CheckTunedRange(std::string_view name, int least, int most) {
  if (most < least) log::Warning(Format("the tuning values {0} go from {1} down to {2}", name, least, most));
}

}  // namespace velumen::Ikusei

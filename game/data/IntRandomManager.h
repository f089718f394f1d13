#pragma once

#include <numeric>
#include <vector>

#include "engine/Engine.h"
#include "engine/values/Random.h"

namespace velumen::IntRandomManager {

/// Each number from 0 to `count` - 1 once, in random order.
inline std::vector<int> GetRandom(int count) {
  std::vector<int> numbers(count > 0 ? count : 0);
  std::iota(numbers.begin(), numbers.end(), 0);
  Service<Random>().Shuffle(numbers);
  return numbers;
}

}  // namespace velumen::IntRandomManager

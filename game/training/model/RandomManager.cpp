/*
 * Turns one kind of draw, a whole number below a bound, into chances and weighted choices.
 */
#include "game/training/model/RandomManager.h"

#include <climits>
#include <numeric>
#include <stdexcept>

namespace velumen::Ikusei {

int RandomManager::RollDice(int numberSides) const {
  if (numberSides < 1) throw std::out_of_range("numberSlides");
  if (!dice) throw std::logic_error("the run is not built yet");
  return dice->Range(0, numberSides);
}

bool RandomManager::Judge(float percent) const {
  constexpr int kStepsPerPercent = 100'000;
  // One percent is 100'000 of 10'000'000 steps, so 0.5 wins on rolls below 50'000. Each roll is
  // below 2^24 and so exact as a float.
  return percent * kStepsPerPercent > static_cast<float>(RollDice(100 * kStepsPerPercent));
}

std::optional<int> RandomManager::Lottery(std::span<const int> weights) const {
  const auto total = std::accumulate(weights.begin(), weights.end(), std::int64_t{0});
  if (total > INT_MAX) throw std::overflow_error("the weights of a lottery are too large");
  if (total <= 0) return std::nullopt;
  // With weights {2, 0, 3} and a roll of 2, `left` goes 0, 0, -3 and index 2 wins. A weight of 0
  // is passed over.
  std::int64_t left = RollDice(static_cast<int>(total));
  int index = 0;
  while ((left -= weights[index]) >= 0) ++index;  // the roll is below the total, so this ends in the list
  return index;
}

}  // namespace velumen::Ikusei

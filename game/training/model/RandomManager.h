#pragma once

#include <optional>
#include <span>

#include "engine/values/Random.h"

namespace velumen::Ikusei {

/// The draws that the rules make. The dice must outlive it.
class RandomManager {
 public:
  RandomManager() = default;
  explicit RandomManager(Dice& dice) : dice(&dice) {}

  /// From 0 to one less than `numberSides`, which must be 1 or more.
  int RollDice(int numberSides) const;
  /// Both draw even when the outcome is certain.
  bool Judge(int percent) const { return RollDice(100) < percent; }
  bool Judge(float percent) const;

  /// An index, as likely as its weight. None, and no draw, unless the weights add up to more than 0.
  std::optional<int> Lottery(std::span<const int> weights) const;

  /// One of a list that is not empty.
  template <class List>
  typename List::value_type Pick(const List& list) const {
    return list[RollDice(static_cast<int>(list.size()))];
  }

 private:
  Dice* dice = nullptr;
};

}  // namespace velumen::Ikusei

#pragma once

#include <algorithm>
#include <array>
#include <span>
#include <utility>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/filters/SortKinds.h"

namespace velumen {

/// What a row is sorted by, the weightiest first. Each key ascends; negate it to make it descend:
/// `{dir * rarity, -level, -time}`. No keys at all leave the order alone.
using SortKeys = std::array<double, 6>;

/// The factor for the keys that follow the player's choice of direction.
inline double Direction(bool descending) { return descending ? -1 : 1; }

template <class Value>
double Key(Value value) {
  return static_cast<double>(value);
}
inline double Key(DateTime time) { return (time - DateTime()).TotalSeconds(); }

/// One of the five parameters, or their sum. One that the list lacks counts as 0.
inline double BonusKey(std::span<const int> parameters, SortBonus bonus) {
  constexpr std::size_t kParameters = 5;
  double sum = 0;
  for (std::size_t i = 0; i < std::min(parameters.size(), kParameters); ++i) {
    if (bonus == SortBonus::all || i == static_cast<std::size_t>(bonus)) sum += parameters[i];
  }
  return sum;
}

/// Rows with equal keys keep their order. The keys are asked for once a row, so they may look into tables.
template <class Row, class KeysOf>
std::vector<Row> SortedBy(std::vector<Row> rows, KeysOf keys_of) {
  std::vector<std::pair<SortKeys, std::size_t>> order;
  order.reserve(rows.size());
  for (const Row& row : rows) order.emplace_back(keys_of(row), order.size());
  std::sort(order.begin(), order.end());

  std::vector<Row> sorted;
  sorted.reserve(rows.size());
  for (const auto& [keys, index] : order) sorted.push_back(std::move(rows[index]));
  return sorted;
}

}  // namespace velumen

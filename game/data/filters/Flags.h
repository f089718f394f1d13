#pragma once

#include <algorithm>
#include <array>
#include <cstddef>

namespace velumen {

/// The ticks of one criterion of a filter: one for each value from 1 to `kCount`.
template <std::size_t kCount>
struct Flags : std::array<bool, kCount> {
  Flags() { this->fill(false); }

  /// A value without a tick of its own, such as the 0 of a card that is not released, is never admitted.
  template <class Value>
  bool Admits(Value value) const {
    const int number = static_cast<int>(value);
    return number >= 1 && number <= static_cast<int>(kCount) && (*this)[number - 1];
  }

  template <class Values>
  bool AdmitsAny(const Values& values) const {
    return std::ranges::any_of(values, [this](auto value) { return this->Admits(value); });
  }

  bool Any() const { return std::ranges::find(*this, true) != this->end(); }
};

/// Two ticks: only those that have something, only those that have not. With both, nothing is left.
struct OnlyOrWithout : Flags<2> {
  bool Admits(bool has) const { return !(*this)[has ? 1 : 0]; }
};

}  // namespace velumen

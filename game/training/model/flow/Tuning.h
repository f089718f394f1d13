#pragma once

#include <climits>
#include <concepts>
#include <ranges>

#include "engine/values/Numbers.h"
#include "game/training/model/tables/ConstantTables.h"

namespace velumen::Ikusei {

/// Reads a place's tuning values by position, from 0, into the members named. Whole numbers are truncated, an
/// array takes one value for each of its members, and `std::ignore` passes over one.
///
///     ReadTuning(SpecialCommandId::Talk, necessaryLoveValue, consumeTurn, consumeStamina);
template <class... Members>
void ReadTuning(SpecialCommandId place, Members&... members) {
  int position = 0;
  const auto read = [&]<class Member>(const auto& self, Member& member) -> void {
    if constexpr (std::ranges::range<Member>) {
      for (auto& each : member) self(self, each);
    } else {
      const float value = DataManager::special_command_constant_table().GetValue(place, position++);
      if constexpr (std::same_as<Member, int>) {
        member = TruncateToInt(value);
      } else {
        static_assert(!std::integral<Member>, "tuning values are int or float");
        member = value;
      }
    }
  };
  (read(read, members), ...);
}

// A value that makes no sense is logged when the run is built, and the rules make the best of it.

/// Gives the nearest that does.
int TunedWithin(std::string_view name, int value, int least, int most = INT_MAX);
/// What is drawn from them needs a weight above 0, and none below.
void CheckTunedWeights(std::string_view name, std::span<const int> weights);
/// Two values between which one is drawn.
void CheckTunedRange(std::string_view name, int least, int most);

}  // namespace velumen::Ikusei

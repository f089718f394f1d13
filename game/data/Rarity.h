#pragma once

#include <string>

namespace velumen {

enum class Rarity : int { none, n, r, sr, ssr };

/// The member's name, as it stands in the names of frames; the number, if no member has it.
inline std::string NameKey(Rarity rarity) {
  constexpr const char* kNames[] = {"none", "n", "r", "sr", "ssr"};
  const int number = static_cast<int>(rarity);
  return rarity >= Rarity::none && rarity <= Rarity::ssr ? kNames[number] : std::to_string(number);
}

}  // namespace velumen

#pragma once

#include <array>

namespace velumen::sample {

// Where ingredients are found. Those who hand them out and the kitchen's list of sources both ask here.

inline constexpr int kFirstIngredient = 3001;

/// Two common ones and a rare one.
inline std::array<int, 3> IngredientsOfSpot(int spot) {
  constexpr int kCommon = 25, kRare = 8;
  return {kFirstIngredient + spot % kCommon, kFirstIngredient + spot * 7 % kCommon,
          kFirstIngredient + kCommon + spot % kRare};
}

/// What a sparring on one of its stages brings. The five countries have all there are between them.
inline std::array<int, 7> IngredientsOfCountry(int kuni) {
  std::array<int, 7> found;
  for (int i = 0; i < 7; ++i) found[i] = kFirstIngredient + kuni - 1 + 5 * i;
  return found;
}

/// The events' own. A Disaster that falls leaves one of them.
inline constexpr std::array kIngredientsOfDisasters{3031, 3034};

}  // namespace velumen::sample

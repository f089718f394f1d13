#pragma once

#include <vector>

#include "game/data/CharaId.h"
#include "game/data/CookingKinds.h"
#include "game/data/KuniType.h"
#include "game/data/filters/RecipeShibori.h"

namespace velumen {

// What the recipe list's filter admits, and what a tap in its window does. A group whose ticks are all on
// or all off is open: it admits everything.

/// A dish in one taste.
struct RecipeKey {
  FoodId food{};
  Taste taste{};

  friend bool operator==(const RecipeKey&, const RecipeKey&) = default;
};

/// The cooked recipes that it admits, in its order.
std::vector<RecipeKey> ListRecipes(const RecipeShibori& filter);
bool IsMatch(const RecipeShibori& filter, RecipeKey recipe);
bool IsRestricting(const RecipeShibori& filter);

bool HasEverybody(const RecipeShibori& filter);
bool HasWholeCountry(const RecipeShibori& filter, KuniType country);
void TapWizard(RecipeShibori& filter, CharaId wizard);
void TapCountry(RecipeShibori& filter, KuniType country);

template <std::size_t kCount>
bool IsOpen(const Flags<kCount>& group) {
  return std::ranges::count(group, group[0]) == kCount;
}

/// `value` counts from 1; 0 is "all".
template <std::size_t kCount>
void TapValue(Flags<kCount>& group, int value) {
  if (value == 0) return group.fill(true);
  if (IsOpen(group)) group.fill(false);
  group.at(value - 1) = !group.at(value - 1);
}

}  // namespace velumen

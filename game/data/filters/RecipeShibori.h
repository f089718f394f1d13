#pragma once

#include <tuple>

#include "game/data/DataManager.h"
#include "game/data/filters/Flags.h"
#include "game/data/filters/SavedFilter.h"

namespace velumen {

/// The settings of the kitchen's list of recipes, as they are saved. What they admit is said in
/// game/cooking/rules/RecipeFilter.h.
struct RecipeShibori {
  static constexpr char kFile[] = "/recipe_shibori.sh";

  Flags<21> kyara_shibori;
  Flags<6> taste_shibori;
  Flags<3> cooktook_shibori;
  Flags<3> cooktday_shibori;
  bool isSort = false;

  auto Fields() { return std::tie(kyara_shibori, taste_shibori, cooktook_shibori, cooktday_shibori, isSort); }

  void ResetCharacters() { kyara_shibori.fill(true); }
  void ResetRecipe() {
    taste_shibori.fill(true);
    cooktook_shibori.fill(true);
    cooktday_shibori.fill(true);
  }
  void AllReset() {
    ResetCharacters();
    ResetRecipe();
    isSort = false;
  }

  /// Without a sound file everything is ticked.
  void LoadShibori() {
    const std::optional<RecipeShibori> saved = ReadFilter<RecipeShibori>(kFile);
    // The window never leaves the wizards without a tick: that list was nil, or cut.
    if (!saved || !saved->kyara_shibori.Any()) return AllReset();
    *this = *saved;
  }
  void SaveShibori() const { WriteFilter(kFile, *this); }
  void DeleteShiboriInfo() {
    RemoveFilter(kFile);
    AllReset();
  }
};

namespace DataManager {
inline RecipeShibori& cooking_recipe_shibori() { return Record<RecipeShibori>(); }
}  // namespace DataManager

}  // namespace velumen

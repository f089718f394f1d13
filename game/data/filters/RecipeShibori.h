#pragma once

#include <tuple>

#include "game/data/DataManager.h"
#include "game/data/filters/Flags.h"
#include "game/data/filters/SavedFilter.h"

namespace velumen {

/// The settings of the kitchen's list of recipes, as they are saved. What they admit is the kitchen's to say.
struct RecipeShibori {
  static constexpr char kFile[] = "/recipe_shibori.sh";

  Flags<21> kyara_shibori;
  Flags<6> taste_shibori;
  Flags<3> cooktook_shibori;
  Flags<3> cooktday_shibori;
  bool isSort = false;

  auto Fields() { return std::tie(kyara_shibori, taste_shibori, cooktook_shibori, cooktday_shibori, isSort); }

  void LoadShibori() { *this = ReadFilter<RecipeShibori>(kFile).value_or(RecipeShibori()); }
  void SaveShibori() const { WriteFilter(kFile, *this); }
  void DeleteShiboriInfo() {
    RemoveFilter(kFile);
    *this = {};
  }
};

namespace DataManager {
inline RecipeShibori& cooking_recipe_shibori() { return Record<RecipeShibori>(); }
}  // namespace DataManager

}  // namespace velumen

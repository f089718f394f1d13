/*
 * Lists the cooked recipes that pass the filter and changes the wizard ticks when a wizard or a
 * country is tapped. A recipe has to pass all four groups: wizards, taste, cookware and day. The
 * wizard group differs from the others in that it counts as open with every tick on, not with
 * every tick off, so both tap functions tick everybody again rather than leave it empty.
 */
#include "game/cooking/rules/RecipeFilter.h"

#include <algorithm>

#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/cooking/CookingTables.h"

namespace velumen {
namespace {

// Wizards count from 1 and the ticks from 0, hence the 1 taken off.
void SetCountry(RecipeShibori& filter, KuniType country, bool on) {
  for (const CharaId wizard : WizardsOf(country)) filter.kyara_shibori[ToInt(wizard) - 1] = on;
}

/// A dish that names no cookware, or no day, goes with each.
template <class Kind>
bool AdmitsOrAny(const Flags<3>& group, Kind kind) {
  return IsOpen(group) || kind == Kind::All || group.Admits(kind);
}

}  // namespace

std::vector<RecipeKey> ListRecipes(const RecipeShibori& filter) {
  // Without a single tick the wizard group would turn recipes away in `IsMatch`, so that case
  // skips the test and lists everything.
  const bool has_a_tick = filter.kyara_shibori.Any() || filter.taste_shibori.Any() ||
                          filter.cooktook_shibori.Any() || filter.cooktday_shibori.Any();
  std::vector<RecipeKey> recipes;
  for (const auto& [key, cooked] : DataManager::cooking_info().cooking_recipe_dict) {
    const RecipeKey recipe{cooked.food_id, cooked.taste};
    if (!has_a_tick || IsMatch(filter, recipe)) recipes.push_back(recipe);
  }
  // Higher food ids come first; the tastes of one dish keep the order they had in the dictionary.
  if (filter.isSort) std::ranges::stable_sort(recipes, std::greater(), &RecipeKey::food);
  return recipes;
}

bool IsMatch(const RecipeShibori& filter, RecipeKey recipe) {
  const auto cooked = DataManager::cooking_info().GetCookedRecipeInfo(recipe.food, recipe.taste);
  const auto& dish = DataManager::cookingFoodBasicTable().GetInfo(recipe.food);
  // One ticked wizard who favours or likes the dish is enough.
  return (HasEverybody(filter) || filter.kyara_shibori.AdmitsAny(cooked.favorite_chara_ids) ||
          filter.kyara_shibori.AdmitsAny(cooked.like_chara_ids)) &&
         (IsOpen(filter.taste_shibori) || filter.taste_shibori.Admits(recipe.taste)) &&
         AdmitsOrAny(filter.cooktook_shibori, dish.tool) && AdmitsOrAny(filter.cooktday_shibori, dish.day);
}

bool IsRestricting(const RecipeShibori& filter) {
  return !HasEverybody(filter) || !IsOpen(filter.taste_shibori) || !IsOpen(filter.cooktook_shibori) ||
         !IsOpen(filter.cooktday_shibori);
}

bool HasEverybody(const RecipeShibori& filter) {
  return std::ranges::count(filter.kyara_shibori, false) == 0;
}

bool HasWholeCountry(const RecipeShibori& filter, KuniType country) {
  return std::ranges::all_of(WizardsOf(country),
                             [&](CharaId wizard) { return filter.kyara_shibori.Admits(wizard); });
}

void TapWizard(RecipeShibori& filter, CharaId wizard) {
  // From "everybody", a tap means "this one alone", so the ticks are cleared before the wizard's
  // is turned on.
  if (HasEverybody(filter)) filter.kyara_shibori.fill(false);
  for (const KuniType country : kWizardCountries) {
    // A complete country is narrowed to the tapped wizard in the same way. If 1 and 2 make up a
    // country and 1, 2, 3 are ticked, tapping 1 clears 1 and 2, then ticks 1, leaving 1 and 3.
    if (std::ranges::count(WizardsOf(country), wizard) && HasWholeCountry(filter, country))
      SetCountry(filter, country, false);
  }
  bool& tick = filter.kyara_shibori.at(ToInt(wizard) - 1);
  tick = !tick;
  if (!filter.kyara_shibori.Any()) filter.kyara_shibori.fill(true);
}

void TapCountry(RecipeShibori& filter, KuniType country) {
  if (HasEverybody(filter)) filter.kyara_shibori.fill(false);
  SetCountry(filter, country, !HasWholeCountry(filter, country));
  // Judged by whole countries, so single ticks don't count: with country B whole and one wizard of
  // A ticked, tapping B switches B off, finds no whole country and ticks everybody.
  if (std::ranges::none_of(kWizardCountries, [&](KuniType each) { return HasWholeCountry(filter, each); }))
    filter.kyara_shibori.fill(true);
}

}  // namespace velumen

/*
 * Fills the list of cooked recipes and hands the one the player picks to the `make` callback. Init
 * first notes which recipes are new, then loads the saved filter, and draws last, because
 * ShowRecipes reads both. The sort button and the refine window change the filter shared through
 * DataManager and have ShowRecipes draw again. The refine and detail windows are created under
 * this window's parent; it closes while they are up and opens again after them, unless a recipe is
 * to be made, which destroys it.
 */
#include "game/cooking/recipes/RecipeListWindow.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Json.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/common/DishViews.h"
#include "game/cooking/recipes/RecipeDetailWindow.h"
#include "game/cooking/recipes/RecipeRefineWindow.h"
#include "game/cooking/rules/Ingredients.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<RecipeListWindow> registered;

}  // namespace

void RecipeListWindow::Init(Callback<RecipeKey> on_make) {
  make = std::move(on_make);
  NoteNewRecipes();
  DataManager::cooking_recipe_shibori().LoadShibori();
  ShowRecipes();
  Open({this, &RecipeListWindow::OpenTutorial});
}

// Text that is missing or unreadable, or JSON that is no array, counts as an empty array, so every
// cooked recipe is then new. A recipe is saved as seen in the same pass that puts it in
// new_recipes, so its mark lasts as long as this window and is gone the next time.
void RecipeListWindow::NoteNewRecipes() {
  Json seen = Json::TryParse(Util::LoadString(PPKeys::COOKING_RECIPE_LIST_NEW)).value_or(Json());
  if (!seen.IsArray()) seen = Json::Array();
  for (const auto& [key, cooked] : DataManager::cooking_info().cooking_recipe_dict) {
    const Json entry = Json::Object({{"f", cooked.food_id}, {"t", cooked.taste}});
    if (std::ranges::count(seen.Items(), entry) > 0) continue;
    seen.Add(entry);
    new_recipes.push_back({cooked.food_id, cooked.taste});
  }
  Util::SaveString(PPKeys::COOKING_RECIPE_LIST_NEW, seen.Dump());
  Util::Save();
}

void RecipeListWindow::ShowRecipes() {
  const RecipeShibori& filter = DataManager::cooking_recipe_shibori();
  shiboriTab->SetTab(IsRestricting(filter));
  sortTabButton->SetTab(filter.isSort);
  const auto draw = [this](Object& cell, const RecipeKey& recipe) {
    const RecipeIngredients row(recipe.food, recipe.taste);
    cell.name = Format("recipe{0}-{1}", recipe.food, recipe.taste);
    cell.FindBelow<DishPlate>()->Show(recipe.food, recipe.taste);
    cell.Child("button/titleText")
        ->Find<Label>()
        ->SetText(DataManager::cookingFoodTable().GetInfo(recipe.food, recipe.taste).name_br);
    cell.Child("button/newImage")->SetActive(std::ranges::count(new_recipes, recipe) > 0);
    // Held must cover every item, repeats included: one 3025 and one 3016 for a recipe of 3025,
    // 3016, 3016 and 3026 make 2 of 4, so the mark stays off.
    cell.Child("button/cookableImage")->SetActive(row.Held().size() == row.items.size());
  };
  list->Show<Object>(ListRecipes(filter), draw, {this, &RecipeListWindow::OpenRecipeDetailWindow});
}

// The order is saved at once, whereas the refine window keeps its changes to itself until the
// player confirms.
void RecipeListWindow::OnSrotButton() {
  RecipeShibori& filter = DataManager::cooking_recipe_shibori();
  filter.isSort = !filter.isSort;
  filter.SaveShibori();
  ShowRecipes();
}

void RecipeListWindow::OnRefineButton() {
  const Ref<RecipeRefineWindow> window = Instantiate<RecipeRefineWindow>(Node().Parent());
  // Comes on either way out of the refine window. After a confirmation ShowRecipes has already
  // run, so the list opens with the new filter applied.
  window->OnDismiss.Add(this, [this] { Open(); });
  window->Init({this, &RecipeListWindow::ShowRecipes});
  Close();
}

void RecipeListWindow::OpenRecipeDetailWindow(const RecipeKey& recipe) {
  // Copies the recipe, since the callback runs after this call has returned. `make` is called
  // before Destroy because it is a member of the window being destroyed.
  const auto execute = [this, recipe] {
    make(recipe);
    Node().Destroy();
  };
  Instantiate<RecipeDetailWindow>(Node().Parent())->Init(recipe, {this, execute}, {this, [this] { Open(); }});
  Close();
}

// Init alone hands this to Open; the later calls of Open come without it, so a return from another
// window does not start it.
void RecipeListWindow::OpenTutorial() {
  if (!CookingTutorial::IsDue()) return;
  const Ref<Object> first = list->CellOf(0);
  if (!first)
    return DataManager::DestroyTutorialController();  // nothing to point at: the player cooks freely
  CookingTutorial::Continue({{.serifu = Localized("COOKING_MINIGAME_RECIPE_LIST_SERIFU_0"),
                              .mini_pos = {-225, -356},
                              .arrow_pos = CookingTutorial::Below(first),
                              .serifu_pos_ref = PosRef::down,
                              .highlight_images = {first},
                              .restrict_tap_highlight = true}},
                            Node());
}

}  // namespace velumen

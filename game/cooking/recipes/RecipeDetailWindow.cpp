/*
 * Shows one recipe in one taste: the dish, its cookware, its ingredients with the number held, and
 * its fans. Init fills everything and opens the window, and the tutorial's pages follow from the
 * callback given to Open. The window ends through Leave, which runs one of the two callbacks that
 * Init stored.
 */
#include "game/cooking/recipes/RecipeDetailWindow.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/common/DishViews.h"
#include "game/cooking/rules/Ingredients.h"
#include "game/cooking/stuff/GetStuffSelectWindow.h"
#include "game/cooking/stuff/StuffController.h"
#include "game/cooking/stuff/StuffDescriptionWindow.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<RecipeDetailWindow> registered;

}  // namespace

void RecipeDetailWindow::Init(RecipeKey recipe, Callback<> execute, Callback<> closing) {
  executeCallback = std::move(execute);
  closeCallback = std::move(closing);
  const CookingFoodBasicTable::Info& dish = DataManager::cookingFoodBasicTable().GetInfo(recipe.food);
  plate->Show(recipe.food, recipe.taste);
  titleText->SetText(DataManager::cookingFoodTable().GetInfo(recipe.food, recipe.taste).name);
  descriptionText->SetText(dish.description);
  cookwareIcon->SetSprite(CookwarePicture(dish.tool));
  // Cooktool::All is no single tool, so it gets the general word instead of a cookware's name.
  cookwareText->SetText(Localized("KITCHEN_RECIPE_COOKWARE",
                                  dish.tool == Cooktool::All ? Localized("ALL") : CookwareName(dish.tool)));
  // The table's name may carry line breaks, which would tear this one-line title apart.
  lastTitleText->SetText(
      Localized("COOKING_MINIGAME_RECIPE_DETAIL_LAST_TITLE", ReplaceAll(dish.name, "\n", "")));
  ShowIngredients(recipe);
  fans->ShowFans(recipe.food, recipe.taste);
  Open({this, &RecipeDetailWindow::OpenTutorial});
}

// The places are fixed in the template and filled from the left; those beyond the recipe's
// ingredients are emptied, so a recipe of 3 leaves the fourth place onward blank.
void RecipeDetailWindow::ShowIngredients(RecipeKey recipe) {
  constexpr float kPlaceWidth = 112;
  const RecipeIngredients row(recipe.food, recipe.taste);
  for (int i = 0; i < std::ssize(stuffs); ++i) {
    StuffController& stuff = *stuffs[i];
    if (i >= std::ssize(row.items)) {
      stuff.NonSetStuff();
      continue;
    }
    const int left = DataManager::my_item().GetitemCount(row.items[i]);
    stuff.SetItemInfo(row.items[i], left, true);
    // Relies on the required ingredients standing first in row.items: with 2 required, places 0
    // and 1 get the frame.
    stuff.FrameActive(i < row.required);
    // Handlers are added, not replaced, so a window is meant to be filled once. The number held is
    // captured as it was then.
    stuff.OnTap.Add(this, [this, left](ItemID id) {
      Instantiate<StuffDescriptionWindow>(Node().Parent())->Init(id, left);
    });
    stuff.OnLongTap.Add(this, [this](ItemID id) { GetStuffSelectWindow::OpenFor(id, Node().Parent()); });
  }
  // A released dish in its basic taste has nothing to set apart, so it gets the simple heading and
  // no background behind the required places.
  const bool is_plain =
      DataManager::cooking_info().IsReleasedRecipe(recipe.food) && recipe.taste == Taste::Basic;
  lastCombiText->SetKey(is_plain ? "COOKING_MINIGAME_RECIPE_DETAIL_COMBINE"
                                 : "COOKING_MINIGAME_RECIPE_DETAIL_LAST_COMBINE");
  lastBgImage->SetActive(!is_plain && row.required > 0);
  // Stretches over the required places: 3 of them give 112 * 3 + 8 = 344.
  lastBgImage->place.SetWidth(kPlaceWidth * static_cast<float>(row.required) + 8);
}

// Any number but 0 means that the dish is to be made.
void RecipeDetailWindow::Leave(int make) {
  // A second press while the window is closing ends here, so a callback can't run twice.
  if (IsDismissed()) return;
  Dismiss();
  (make ? executeCallback : closeCallback)();
}

void RecipeDetailWindow::OpenTutorial() {
  // Open calls this for every recipe, so outside the tutorial it has to do nothing.
  if (!CookingTutorial::IsDue()) return;
  const auto line = [](int number) {
    return LocalizedGroup("COOKING_MINIGAME_RECIPE_DETAIL_SERIFU_{0}", number);
  };
  // The guide stands low, so that the bubble leaves free what is spoken of.
  CookingTutorial::Continue({{.serifu = line(0),
                              .mini_pos = {-200, -600},
                              .serifu_pos_ref = PosRef::up,
                              .highlight_images = {lastCombination, cookware}},
                             {.serifu = line(1),
                              .mini_pos = {-92, -537},
                              .arrow_pos = CookingTutorial::Above(makeButton),
                              .arrow_pos_ref = PosRef::down,
                              .highlight_images = {makeButton},
                              .return_all_images = true,
                              .restrict_tap_highlight = true}},
                            Node());
}

}  // namespace velumen

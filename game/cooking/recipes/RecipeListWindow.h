#pragma once

#include <vector>

#include "game/cooking/rules/RecipeFilter.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class QxTabButton;

/// The book of all that the player has cooked, each dish in each taste.
class RecipeListWindow : public QxWindow {
 public:
  /// It closes when a recipe is to be made.
  void Init(Callback<RecipeKey> make);

 private:
  void NoteNewRecipes();
  void ShowRecipes();
  void OnSrotButton();
  void OnRefineButton();
  void OpenRecipeDetailWindow(const RecipeKey& recipe);
  void OpenTutorial();

  Link<CellList> list{this, "list"};
  Link<QxTabButton> shiboriTab{this, "shiboriTab"}, sortTabButton{this, "sortTabButton"};
  Operation sort{this, "OnSrotButton", &RecipeListWindow::OnSrotButton};
  Operation refine{this, "OnRefineButton", &RecipeListWindow::OnRefineButton};

  Callback<RecipeKey> make;
  std::vector<RecipeKey> new_recipes;
};

}  // namespace velumen

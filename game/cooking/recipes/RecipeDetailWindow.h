#pragma once

#include "game/cooking/rules/RecipeFilter.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class DishPlate;
class FaceRow;
class Image;
class Label;
class StuffController;

/// One recipe: its cookware, what goes in, and who is fond of it.
class RecipeDetailWindow : public QxWindow {
 public:
  /// One of the two callbacks comes, as it begins to close.
  void Init(RecipeKey recipe, Callback<> execute, Callback<> closing);

 private:
  void ShowIngredients(RecipeKey recipe);
  void Leave(int make);
  void OpenTutorial();

  Link<DishPlate> plate{this, "plate"};
  Link<FaceRow> fans{this, "fans"};
  Links<StuffController> stuffs{this, "place"};
  Link<Image> cookwareIcon{this, "cookwareIcon"};
  Link<Label> titleText{this, "titlePlate/title"}, descriptionText{this, "descriptionText"},
      cookwareText{this, "cookwareText"};
  Link<Label> lastCombiText{this, "lastCombiText"}, lastTitleText{this, "lastTitleText"};
  Link<Object> lastBgImage{this, "lastBgImage"}, lastCombination{this, "lastCombination"},
      cookware{this, "cookware"}, makeButton{this, "makeButton"};
  Operation leave{this, "Leave", &RecipeDetailWindow::Leave};

  Callback<> executeCallback, closeCallback;
};

}  // namespace velumen

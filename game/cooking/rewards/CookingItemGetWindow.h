#pragma once

#include "game/data/CookingKinds.h"
#include "game/data/tables/characters/LoveTables.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class RewardLight;

/// Something was won in the kitchen: a recipe, or what a wizard gives at a new level. Fill it and present it.
class CookingItemGetWindow : public QxWindow {
 public:
  /// `level` 0: the one that `after_exp` reaches.
  void GetRecipeInit(FoodId food, Cooktool tool, int after_exp, int level);
  void GetItemInit(const LoveRewardTable::Info& reward);

  /// The player has closed it with the button that reads its story.
  Event<> OnReadStory;

 private:
  void ReadStory();

  Link<Label> titleText{this, "titlePlate/title"}, descriptionText{this, "descriptionText"},
      cooktoolLevelText{this, "cooktoolLevelText"};
  Link<RewardLight> light{this, "light"};
  Link<Image> foodIcon{this, "foodIcon"}, cooktoolIcon{this, "cooktoolIcon"},
      cooktoolGaugeImg{this, "cooktoolGauge/fill"};
  Link<Object> itemParent{this, "itemParent"}, cooktoolGaugeObj{this, "cooktoolGaugeObj"},
      closeButton{this, "closeButton"};
  Link<Object> storyButtonsObj{this, "storyButtonsObj"}, readButtonMask{this, "readButtonMask"};
  Operation read_story{this, "ReadStory", &CookingItemGetWindow::ReadStory};
};

}  // namespace velumen

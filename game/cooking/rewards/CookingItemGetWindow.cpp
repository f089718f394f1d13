/*
 * Fills one window for two kinds of gain: a recipe won with some cookware, or what a level of
 * affection brings. The caller uses GetRecipeInit or GetItemInit and then presents the window, as
 * neither does so itself. GetItemInit hides the dish and the gauge that GetRecipeInit fills. If
 * the reward holds a story, the close button gives way to the story buttons, and ReadStory reports
 * the choice through OnReadStory.
 */
#include "game/cooking/rewards/CookingItemGetWindow.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/rewards/LoveRewards.h"
#include "game/data/RewardGroups.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/resources/language/Localized.h"
#include "game/ui/items/RewardLight.h"

namespace velumen {
namespace {

const Registered<CookingItemGetWindow> registered;

}  // namespace

// The message can name another level than the gauge: with `level` 2 and an `after_exp` that
// reaches 3, the message says 2 while the label and the gauge go by 3.
void CookingItemGetWindow::GetRecipeInit(FoodId food, Cooktool tool, int after_exp, int level) {
  const CookwareLevelTable& levels = DataManager::cookware_level_table();
  const int reached = levels.GetInfoByExp(after_exp).level;
  const std::string& name = DataManager::cookingFoodBasicTable().GetInfo(food).name;
  titleText->SetKey("COOKING_MINIGAME_RECIPE_GET_TITLE");
  descriptionText->SetText(Localized("COOKING_MINIGAME_RECIPE_GET_MESSAGE", CookwareName(tool),
                                     level != 0 ? level : reached, name));
  cooktoolIcon->SetSprite(CookwarePicture(tool));
  cooktoolLevelText->SetText(Localized("KITCHEN_LEVEL", reached));
  cooktoolGaugeImg->SetFillAmount(levels.GetExpPercentual(after_exp));
  ShowDish(foodIcon, food);
  light->ShowOwn(name);
}

void CookingItemGetWindow::GetItemInit(const LoveRewardTable::Info& reward) {
  foodIcon->Node().SetActive(false);
  cooktoolGaugeObj->SetActive(false);
  ShowLoveRewardIcon(reward, itemParent);
  // The buttons depend on the story alone, so a reward with both a voice and a story names the
  // voice below but still offers the story.
  if (reward.story_id != 0) {
    closeButton->SetActive(false);
    storyButtonsObj->SetActive(true);
    readButtonMask->SetActive(CookingTutorial::IsDue());
  }

  // Takes voice, story and group in the same order as ShowLoveRewardIcon, so that the words fit
  // the picture.
  if (reward.phonographId > PhonographId::none) {
    light->ShowOwn(NameOfVoice(reward.phonographId));
    descriptionText->SetText(
        Localized("COOKING_MINIGAME_VOICE_GET_MESSAGE", NameOfVoice(reward.phonographId)));
  } else if (reward.story_id != 0) {
    const LoveScenarioTable::Info& story =
        DataManager::love_scenario_table().GetSingleScenario(reward.story_id);
    light->ShowOwn(Localized("COOKING_MINIGAME_LOVE_STORY_NAME", story.no));
    descriptionText->SetText(Localized("COOKING_MINIGAME_SCENARIO_GET_MESSAGE",
                                       Localized("COOKING_MINIGAME_STORY_NAME", story.sub_title, story.no)));
  } else {
    const std::string name = NameOfReward(FirstRewardOf(reward.reward_group_id));
    light->ShowOwn(name);
    descriptionText->SetText(Localized("COOKING_MINIGAME_ITEM_GET_MESSAGE", name));
  }
}

void CookingItemGetWindow::ReadStory() {
  // The mask is on while the tutorial is due; a press then neither closes the window nor fires the
  // event.
  if (readButtonMask->IsSwitchedOn()) return;
  Dismiss();
  OnReadStory.Fire();
}

}  // namespace velumen

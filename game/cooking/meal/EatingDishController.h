#pragma once

#include <optional>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/cooking/Meal.h"
#include "game/data/tables/characters/LoveTables.h"

namespace velumen {

class CookingChatController;
class CookingLive2DController;
class Image;
class Particles;

/// The table: the player hands the dish over (behave), the wizard says what it tastes like and grows fonder.
/// Or the player eats it alone. It ends by loading the kitchen anew.
class EatingDishController : public Component {
 public:
  /// `ready` comes when there is something to see; it is dropped if there won't be.
  void Init(const Meal& served, Callback<> ready);

  void OnFrame() override;
  void OnStep() override;

 private:
  Routine SetTable(Callback<> ready);
  void StartDishAnimation();
  Routine EatingYourself();
  Routine BehaveCharacter();
  Routine Converse();
  Routine ShowRewards(std::vector<LoveRewardTable::Info> rewards);
  void OpenStoryVoiceConfirmWindow(int story_id);

  void MouseDownCheck(Vec2 finger);
  void MouseUpCheck();
  void TouchScreen();
  void BackCookingTop();

  void OpenTutorial1();
  void OpenTutorial2();

  Link<Image> background{this, "background"}, dishImage{this, "dishImage"};
  Links<Image> stars{this, "star"};
  Link<Particles> sparkle{this, "sparkle"};
  Link<Object> dish{this, "servedDish"}, behaveRect{this, "behaveRect"}, touchScreen{this, "touchScreen"};
  Link<Object> particleParent{this, "particleParent"}, serveHint{this, "serveHint"},
      goOnHint{this, "goOnHint"};
  Link<CookingLive2DController> live2dParent{this, "live2dParent"};
  Link<CookingChatController> chatController{this, "chat"};
  /// By taste.
  PictureList sparkles{this, "sparkles"};
  Operation touch_screen{this, "TouchScreen", &EatingDishController::TouchScreen};

  Meal meal;
  Vec2 dishPos;
  std::optional<Vec2> checkPos;  ///< where the finger took the dish, while it holds it
  bool can_serve = false, isFinishBehave = false, isTouched = false, leaves_for_story = false;
  Running impatience;
};

}  // namespace velumen

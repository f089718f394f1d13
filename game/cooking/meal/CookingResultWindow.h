#pragma once

#include "engine/time/Routine.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/player/cooking/Meal.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class FaceRow;
class Image;
class Label;

/// The dish with its stars, and what the cookware has learnt. The only way on is to serve it or eat it.
class CookingResultWindow : public QxWindow {
 public:
  void Init(const CookingData& cooked, CharaId guest, Callback<const Meal&> eaten);

 private:
  Task StartLevelGaugeAnimation();
  void ShowLevel(int level);
  void SelectCharacter();
  void SetReSelectCharaId(CharaId chara);
  void OnEatYourselfButton() { Serve(CharaId::none); }
  void OnBehaveButton();
  void Serve(CharaId eater);
  Task SendMeal(CharaId eater);

  void OpenTutorial1();
  void OpenTutorial2();
  void OpenTutorial3();

  Link<Image> recipeIcon{this, "dish"}, tasteFrame{this, "tasteFrame"}, cookwareIcon{this, "cookwareIcon"},
      gauge{this, "exp/fill"};
  Link<Image> guestFace{this, "guestFace"}, reSelectSign{this, "reSelectSign"};
  Links<Image> starImages{this, "star"};
  Link<Label> recipeName{this, "recipeName"}, descriptionText{this, "descriptionText"},
      levelText{this, "levelText"};
  Link<FaceRow> fans{this, "fans"};
  Link<Object> cookwareGauge{this, "cookwareGauge"}, reSelectButton{this, "reSelectButton"},
      behaveButton{this, "behaveButton"};
  Operation select_character{this, "SelectCharacter", &CookingResultWindow::SelectCharacter};
  Operation eat_yourself{this, "OnEatYourselfButton", &CookingResultWindow::OnEatYourselfButton};
  Operation behave{this, "OnBehaveButton", &CookingResultWindow::OnBehaveButton};

  CookingData dish;
  CharaId selectedCharaId{}, saveFirstCharaId{};
  Callback<const Meal&> on_eaten;
  bool isAnimation = true;  ///< until the gauge and the new recipes are over
  bool isTap = false;       ///< the dish is on its way, or eaten
  bool was_refused = false;
};

}  // namespace velumen

#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/core/endpoints/WorkshopEndpoints.h"
#include "game/house/top/HouseParts.h"

namespace velumen {

class CanvasGroup;
class Image;
class ItemSynthesisTopController;

/// The workshop (indoor training place), which leads to synthesis and exchange. Its header stays while
/// synthesis is open, whose screens take the back button over.
class IndoorTrainingPlaceController
    : public SingletonComponent<IndoorTrainingPlaceController, HouseIndoorTraining> {
 public:
  static constexpr float kFadeTime = 0.2f;

  void LoadBackground(Callback<> loaded) override;
  void Init(Callback<> ready, Callback<> closed) override;
  void ResetIndoorTrainingPlace() override;

  /// It runs once: whoever is in front afterwards sets the next.
  void SetBackButtonAction(Callback<> action) { back_action = std::move(action); }
  void SwitchHomeButton(bool shown);
  /// If there is nothing to shorten a synthesis with, it tells the player so.
  bool IsNotTimeShorteringItem();

  static bool NeedsTutorial();
  /// Tells the server that the step of the tutorial which the player is at is done.
  static UpdateTutorialStatusAPI TutorialStepDone();
  static void ReleaseHighlights();

  Link<Object> backButtonRect{this, "backButton"};
  /// Above the header: for all windows of the workshop.
  Link<Object> windows{this, "windows"};

 private:
  Routine Open(Callback<> ready);
  Routine ToSynthesis();
  Routine FromSynthesis();
  void Leave();
  void OnBackButton() { std::exchange(back_action, {})(); }
  void OnItemSynthesisButton() { Start(ToSynthesis()); }
  void OnItemExchangeButton();
  void OnHomeButton();
  void OnHelpButton();
  void OpenTutorial1();
  void OpenTutorial2();

  Link<CanvasGroup> topScreenCanvas{this, "topScreen"}, homeButton{this, "homeButton"};
  Link<Image> background{this, "background"};
  Link<Object> itemSynthesisButton{this, "itemSynthesisButton"},
      itemExchangeButton{this, "itemExchangeButton"};
  Link<ItemSynthesisTopController> itemSynthesisController{this, "synthesisTop"};
  Operation back{this, "OnBackButton", &IndoorTrainingPlaceController::OnBackButton};
  Operation synthesis{this, "OnItemSynthesisButton", &IndoorTrainingPlaceController::OnItemSynthesisButton};
  Operation exchange{this, "OnItemExchangeButton", &IndoorTrainingPlaceController::OnItemExchangeButton};
  Operation home{this, "OnHomeButton", &IndoorTrainingPlaceController::OnHomeButton};
  Operation help{this, "OnHelpButton", &IndoorTrainingPlaceController::OnHelpButton};

  Callback<> closeCallBack, back_action;
};

}  // namespace velumen

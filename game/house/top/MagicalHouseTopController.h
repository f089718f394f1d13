/*
 * Declares the component behind the top of the house, its links to the objects in the scene and
 * the operations that lead to its button handlers. `CommonInit` comes first, because it hides the
 * panels that `InitTop` or `InitGreetingComment` then brings in. `ResetTop` stops the change under
 * way and forgets the panel in front.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class CanvasGroup;
class HouseDrops;
class Image;
class MagicalHouseGameScreen;

/// Home's bars come back (1) or go (0).
void FadeHomeBars(float alpha);

/// The top of the house: its four doors, what lies about, its guides, and now and then a greeting first.
class MagicalHouseTopController : public Component {
 public:
  /// Hides both panels and loads the pictures.
  void CommonInit(Callback<> loaded);
  /// `shown` comes when the doors stand.
  void InitTop(Callback<> shown = {});
  // Goes on to `InitTop` by itself when the greeting reports back, so the caller need not do so.
  void InitGreetingComment();
  void ResetTop();

 private:
  // The values from 0 are indices into `canvasGroups`, so the linked panels have to come in this
  // order. `kNone` must be tested for before indexing.
  enum Panel { kNone = -1, kGreeting, kDoors };

  Ref<MagicalHouseGameScreen> GameScreen() const;
  void ChangeScreen(Panel panel, Callback<> shown = {});
  Task FadeToPanel(Panel panel, Callback<> shown);
  void ResetGreetingComment();
  void OpenTutorial1();
  void OpenTutorial2();

  void OnIndoorTrainingButton();
  void OnWitchRoomButton();
  void OnBookOfSageButton();
  void OnCookingButton();
  void OnHelpButton();
  void OnBackButton();
  void OpenDebugTools();

  Link<Image> backgroundImg{this, "background"};
  Links<CanvasGroup> canvasGroups{this, "panel"};
  Link<HouseDrops> itemParent{this, "itemParent"};
  Link<Object> indoorTrainingButton{this, "indoorTrainingButton"}, wizardRoomButton{this, "wizardRoomButton"};
  Link<Object> bookOfSageButton{this, "bookOfSageButton"}, cookingButton{this, "cookingButton"};
  Link<Object> debugButton{this, "debugButton"};
  Link<Object> bookNewMark{this, "bookMark"}, indoorTrainingBikkuriMark{this, "indoorTrainingMark"};
  Link<Object> cookingBikkuriMark{this, "cookingMark"};
  Operation workshop{this, "OnIndoorTrainingButton", &MagicalHouseTopController::OnIndoorTrainingButton};
  Operation rooms{this, "OnWitchRoomButton", &MagicalHouseTopController::OnWitchRoomButton};
  Operation book{this, "OnBookOfSageButton", &MagicalHouseTopController::OnBookOfSageButton};
  Operation kitchen{this, "OnCookingButton", &MagicalHouseTopController::OnCookingButton};
  Operation help{this, "OnHelpButton", &MagicalHouseTopController::OnHelpButton};
  Operation back{this, "OnBackButton", &MagicalHouseTopController::OnBackButton};
  Operation debug{this, "OpenDebugTools", &MagicalHouseTopController::OpenDebugTools};

  // The panel in front or on its way there: set when a change begins, not when it ends.
  Panel saveScreenNum = kNone;
  // `ChangeScreen` stops this before it replaces it.
  Running changing;
};

}  // namespace velumen

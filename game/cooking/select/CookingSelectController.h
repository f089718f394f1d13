/*
 * Declares the kitchen screen that the house drives through the overrides of `HouseCookingSelect`.
 * The links give the code its parts by name, and the operations tie named actions to the private
 * methods. `Init` has to come before `Close` can run, since it supplies the callback that `Close`
 * calls.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/house/top/HouseParts.h"

namespace velumen {

// Names are enough for the links here; the source file includes the full types.
class CanvasGroup;
class Image;
class InputField;
class Label;

/// The kitchen's door in the wizards' house: cooking for one, or for all. It shows how the party's pot
/// stands.
class CookingSelectController : public HouseCookingSelect {
 public:
  void Init(Callback<> closed, Ref<MagicalHouseGameScreen> screen) override;
  void LoadSprite(Callback<> loaded) override;
  void Open(Callback<> opened) override;

 private:
  void Close();
  void UpdatePartyCookingButton();
  Routine CalcRemainingTime();
  void OnCookingMiniGameButton();
  void OnPartyCookingButton();
  void OnHomeButton();
  void OnDebugButton();
  void OpenTutorial();

  Link<CanvasGroup> canvasGroup{this, "select"};
  Link<Image> backgroundImage{this, "backgroundImage"}, partyCookingButtonImage{this, "partyPot"};
  Link<Object> miniGameButton{this, "miniGameButton"}, cookingObj{this, "cookingObj"},
      endStampObj{this, "endStampObj"};
  Link<Object> cookingEffect{this, "cookingEffect"}, finishedEffect{this, "finishedEffect"},
      lockObj{this, "lockObj"}, debugObj{this, "debugObj"};
  Link<Label> timeText{this, "timeText"};
  Link<InputField> cookwareIdInputField{this, "cookwareIdInputField"}, expInputField{this, "expInputField"};
  // The string is the action's name, kept apart from the member's, so renaming one doesn't rename
  // the other.
  Operation close{this, "Close", &CookingSelectController::Close};
  Operation mini_game{this, "OnCookingMiniGameButton", &CookingSelectController::OnCookingMiniGameButton};
  Operation party{this, "OnPartyCookingButton", &CookingSelectController::OnPartyCookingButton};
  Operation home{this, "OnHomeButton", &CookingSelectController::OnHomeButton};
  Operation debug{this, "OnDebugButton", &CookingSelectController::OnDebugButton};

  // May be empty: `Close` tests it before use.
  Ref<MagicalHouseGameScreen> gameScreen;
  Callback<> closeCallback;
  // The countdown of the party's pot. A new one starts when this is over, so two don't write to
  // `timeText` at once.
  Running clock;
};

}  // namespace velumen

/*
 * Declares the controller that holds the player's choice for the party's pot and binds the scene's
 * buttons to its methods. OnStart launches Open, and the methods that return a Task are steps that
 * wait for requests or windows, while the plain ones answer a press at once.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/cooking/rules/PartyPot.h"
#include "game/data/CookingKinds.h"

namespace velumen {

class CellList;
class PartyCookingInfoUiController;
class QxTabButton;

/// The scene "PartyCooking": the player fills the large pot and leaves it on the fire. A dish that is done
/// is fetched and served first.
class PartyCookingController : public Component {
 public:
  void OnStart() override { Start(Open()); }

 private:
  Task Open();
  Task ServeDish();
  Task OpenLoveLevelWindowList();
  void Close();

  void UpdateUi();
  void OnFoodstuffTab(Taste taste);
  void Take(PartyPot::Step step, ItemID id);
  void OnResetButton();
  void OnStartButton();
  Task StartPot();
  void OfferNewPot();
  void OpenCookwareBuyConfirmWindow();
  void OnHelpButton();

  Link<Object> screen{this, "screen"}, startButtonMask{this, "startButtonMask"};
  Link<CellList> contentLoop{this, "list"};
  Link<PartyCookingInfoUiController> uiController{this, "info"};
  Links<QxTabButton> tabButtons{this, "tasteTab"};
  TemplateLink startEffect{this, "startEffect"};
  // Hands the pressed tab's taste straight to the method that Open also calls for the first tab.
  Operation tab_button{this, "OnTabButton", &PartyCookingController::OnFoodstuffTab};
  Operation reset{this, "OnResetButton", &PartyCookingController::OnResetButton};
  Operation start{this, "OnStartButton", &PartyCookingController::OnStartButton};
  Operation buy{this, "OnBuyButton", &PartyCookingController::OpenCookwareBuyConfirmWindow};
  Operation help{this, "OnHelpButton", &PartyCookingController::OnHelpButton};
  Operation close{this, "Close", &PartyCookingController::Close};

  // The choice so far, held only here: it is lost on leaving the scene unless StartPot has sent
  // it. The cells and the info panel read it by reference, so it must outlive them.
  PartyPot pot;
};

}  // namespace velumen

/*
 * Declares the presenter that ties the contact screen together: it owns the model by value and
 * reaches the view, command buttons, food tray and item windows through links. Operations are the
 * entries for buttons and other outside events, and they lead to the private methods. Work that
 * lasts longer than a call is written as a Task, so an entry that returns nothing starts it and
 * does not wait.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/contact/RovoraEventContactModel.h"
#include "game/rovora/screens/RovoraEventPresenterBase.h"

namespace velumen {

class CanvasGroup;
class CommandButtonBase;
class ContactCommandButton;
class ContactItemWindows;
class ContactPointBarView;
class FadingPanel;
class FeedingCommandButton;
class QxButton;
class RovoraEventContactView;
class RovoraEventSympathyPresenter;
class SelectFoodItemView;

/// The screen on which the player plays with the beast and feeds it ("contact", fureai).
class RovoraEventContactPresenter : public RovoraEventPresenterBase {
 public:
  // Returns while Open is still under way, so nothing may count on the screen being complete right
  // after this call.
  void Initialize() override { Start(Open()); }
  void UpdateScreen() override;

 private:
  Task Open();
  void BindCommands();
  void Choose(const CommandButtonBase* chosen);
  void ChooseFood(ItemID food);
  void Feed();
  /// The request, the beast's reaction and the reward, each but the first ended by a tap.
  Task DoCommand(int command_id, ItemID food);
  Task ShowReward();
  Task WaitForTap();
  Task PlayTalks(int level_before, int level_now, Callback<> over);

  /// Everything that follows the player's records, and the part of it that follows the clock.
  void Draw();
  void DrawCountdowns();

  void PokeGuest();
  void PokeBeast();
  Task WithoutCommands(Task deed);
  // Takes an int where FadeUI wants a bool: 0 fades the controls out, any other value fades them
  // in. The fade is started and not awaited.
  void SwitchUI(int visible) { Start(FadeUI(visible != 0)); }
  Task FadeUI(bool visible);
  void OnClickContactPointRecoveryButton();
  void OnClickResetSatietyDegreeButton();
  void OnHelpButton();
  void OnCloseScreen();
  void OnHomeButton();

  Ref<RovoraEventContactView> View() const;

  Link<RovoraEventSympathyPresenter> SympathyPresenter{this, "trust"};
  Link<ContactPointBarView> point_bar{this, "pointBar"};
  Link<FadingPanel> commands{this, "commands"};
  Link<CanvasGroup> _commandsCanvasGroup{this, "tags"};
  Links<ContactCommandButton> _commandButtons{this, "command"};
  Link<FeedingCommandButton> feeding{this, "feeding"};
  Link<SelectFoodItemView> food_tray{this, "foodTray"};
  Link<ContactItemWindows> item_windows{this, "itemWindows"};
  Link<QxButton> _touchPanelButton{this, "touchPanel"};
  Link<Object> _uiOnPanelButton{this, "uiOnPanel"}, tap_hint{this, "tapHint"};
  // The text is the name the operation is known by, and it can differ from the method, as
  // "ResetSatiety" does. Renaming a method leaves such names untouched.
  Operation poke_guest{this, "PokeGuest", &RovoraEventContactPresenter::PokeGuest};
  Operation poke_beast{this, "PokeBeast", &RovoraEventContactPresenter::PokeBeast};
  Operation switch_ui{this, "SwitchUI", &RovoraEventContactPresenter::SwitchUI};
  Operation recover{this, "Recover", &RovoraEventContactPresenter::OnClickContactPointRecoveryButton};
  Operation reset{this, "ResetSatiety", &RovoraEventContactPresenter::OnClickResetSatietyDegreeButton};
  Operation help{this, "Help", &RovoraEventContactPresenter::OnHelpButton};
  Operation back{this, "Back", &RovoraEventContactPresenter::OnCloseScreen};
  Operation home{this, "Home", &RovoraEventContactPresenter::OnHomeButton};

  RovoraEventContactModel _model;
  Running poking;
};

}  // namespace velumen

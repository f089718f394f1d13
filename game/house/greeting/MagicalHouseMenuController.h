/*
 * Declares the greeting's menu, whose buttons arrive through the Operations and mostly end in
 * ActiveMenu or SetAuto. Init gives the option window its callbacks and the backlog its title, so
 * it belongs before either is opened.
 */
#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class GameOptionWin;
class Image;
class StoryLogWindow;

/// The greeting's menu: going on by itself, skip, backlog and options.
class MagicalHouseMenuController : public Component {
 public:
  void Init();
  /// Also closes the menu.
  void DisableAuto() { SetAuto(false); }

  Link<StoryLogWindow> logWindow{this, "logWindow"};

 private:
  void ActiveMenu(bool open);
  void SetAuto(bool on);
  // Whether the menu is open is read from the entries' own switch, so there is no second flag to
  // keep in step with it.
  void OnMenuButton() { ActiveMenu(!menuButtonGroup->IsSwitchedOn()); }
  void CloseButton() { ActiveMenu(false); }
  void OnAutoButton();
  void OnSkipButton();
  void SkipOKButton();
  void OpenGameOptionWin();
  void OpenLogWindow();

  // ActiveMenu switches the entries, SetAuto the sign.
  Link<Object> menuButtonGroup{this, "entries"}, autoObj{this, "autoSign"};
  Link<Image> menuButton{this, "menuButton"}, autoButton{this, "autoButton"}, autoIcon{this, "autoIcon"};
  Link<GameOptionWin> optionWin{this, "optionWin"};
  Operation menu{this, "OnMenuButton", &MagicalHouseMenuController::OnMenuButton};
  Operation close{this, "CloseButton", &MagicalHouseMenuController::CloseButton};
  Operation go_on{this, "OnAutoButton", &MagicalHouseMenuController::OnAutoButton};
  Operation skip{this, "OnSkipButton", &MagicalHouseMenuController::OnSkipButton};
  Operation options{this, "OpenGameOptionWin", &MagicalHouseMenuController::OpenGameOptionWin};
  Operation backlog{this, "OpenLogWindow", &MagicalHouseMenuController::OpenLogWindow};
};

}  // namespace velumen

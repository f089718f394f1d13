#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class MiniPartyBoard;

/// The whole party of one of the rivals in `mission_select_info`.
class MiniRivalPartyWin : public QxWindow {
 public:
  /// Opens it. Both callbacks come when it closes, the second only during the first mission's tutorial.
  void Init(Callback<> callback, int rival_num, Callback<> _tutorialCallback = {});

 private:
  void AddPreMissionTutorial();
  void Back();

  Link<MiniPartyBoard> board{this, "board"};
  Link<Label> rival_name{this, "rivalName"};
  Link<Object> close_button{this, "closeRival"};
  Operation back{this, "Back", &MiniRivalPartyWin::Back};

  Callback<> on_close_callback, tutorialCallback;
  /// The guide is still explaining it.
  bool tutorialClickFlag = false;
};

}  // namespace velumen

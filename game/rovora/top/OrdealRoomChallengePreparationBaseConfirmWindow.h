#pragma once

#include <string>

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// The small question that stands between the player and a climb: what is missing, and the way there.
class OrdealRoomChallengePreparationBaseConfirmWindow : public QxWindow {
 public:
  struct Words {
    std::string title, body;
    std::string note;
    std::string go_to;  ///< the lit button; without a text there is none
  };
  /// `okCallback` comes after that button, when the window has closed.
  static void Ask(const Ref<Object>& parent, const Words& words, Callback<> okCallback = {});
  /// Calls `go_on` at once, unless the event ends within half an hour: then it asks first.
  static void AskIfEventEndsSoon(const Ref<Object>& parent, Callback<> go_on);

 private:
  void GoTo() { Dismiss(ok); }

  Link<Label> title{this, "title"}, body{this, "body"}, note{this, "note"}, goText{this, "goButton/label"};
  Operation go_to{this, "GoTo", &OrdealRoomChallengePreparationBaseConfirmWindow::GoTo};
  Callback<> ok;
};

using TowerQuestion = OrdealRoomChallengePreparationBaseConfirmWindow;

}  // namespace velumen

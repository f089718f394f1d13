#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// Shows the binding that the device has stored: on the title, and in the menu's account window.
class ThirdPartyLoginCompleteWindow : public QxWindow {
 public:
  /// Opens it. `closed` comes when it has closed.
  void Show(Callback<> closed = {});

 private:
  void Dismiss() { Close(closeAction); }

  Link<Label> emailTitle{this, "emailTitle"};
  Link<Label> email{this, "email"};
  Link<Label> nickName{this, "nickName"};
  Link<Label> friendId{this, "friendId"};
  Operation dismiss{this, "Dismiss", &ThirdPartyLoginCompleteWindow::Dismiss};
  Callback<> closeAction;
};

}  // namespace velumen

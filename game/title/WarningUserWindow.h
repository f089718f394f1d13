#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// Tells a player at every login that the account has been warned for breaking the terms.
class WarningUserWindow : public QxWindow {
 public:
  /// Opens and gives true if the account is a warned one.
  bool CheckWarningUserCode();

  /// It was closed with its button. A tap beside it and the back key only close it: the player stays outside.
  Event<> OnRead;

 private:
  void CloseAndGoOn();
  void Inquire();

  Operation go_on{this, "GoOn", &WarningUserWindow::CloseAndGoOn};
  Operation inquire{this, "Inquire", &WarningUserWindow::Inquire};
};

}  // namespace velumen

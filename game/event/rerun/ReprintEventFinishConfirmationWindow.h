#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// After a battle: the re-run's last reward is won, and another can be chosen.
class ReprintEventFinishConfirmationWindow : public QxWindow {
 public:
  /// Opens it. `callback` comes when it has closed, not if the player goes to the event.
  void Init(Callback<> callback) { Present(std::move(callback)); }

 private:
  void OnChangeEventTop();

  Operation on_event_top{this, "OnChangeEventTop", &ReprintEventFinishConfirmationWindow::OnChangeEventTop};
};

}  // namespace velumen

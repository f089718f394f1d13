#pragma once

#include "engine/time/Routine.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// No re-run can be chosen during a training run: the player goes on with the run, or gives it up.
class ReprintEventIkuseiConfirmWindow : public QxWindow {
 private:
  void OnIkuseiButton();
  void OnDecisionButton() { Start(StopRun()); }
  Task StopRun();

  Operation on_ikusei{this, "OnIkuseiButton", &ReprintEventIkuseiConfirmWindow::OnIkuseiButton};
  Operation on_decision{this, "OnDecisionButton", &ReprintEventIkuseiConfirmWindow::OnDecisionButton};
};

}  // namespace velumen

#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

namespace velumen {

struct ErrorWinInfo;

/// The messages that may be due when the main screen opens, one after the other. Each knows by itself whether
/// it was shown before. The chain goes on while another screen is open.
class HomeEntryChain : public Component {
 public:
  /// Does nothing while the last one is still waiting.
  void Begin();
  bool IsOver() const { return chain.IsOver(); }

 private:
  Task OpenScreenCo();
  Task StopUnfinishedRun();
  Task TellWhatIsReleased();
  Task NoticesAreRead();
  Task ShowTrainingReview();
  /// These end when the player has closed the dialog.
  Task Tell(const char* text_key);
  Task Ask(ErrorWinInfo dialog);
  Callback<> Waking();

  Running chain;
  bool is_waiting = false;
};

}  // namespace velumen

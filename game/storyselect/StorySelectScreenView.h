#pragma once

#include "engine/time/Routine.h"
#include "game/ui/widgets/FadingPanel.h"

namespace velumen {

class StorySelectScreenController;

/// One page of the story screen. `StorySelectScreenController::TurnTo` shows it.
class StorySelectScreenView : public FadingPanel {
 public:
  /// Loads what it needs and fills itself, the header and the background. It may turn to another page
  /// instead.
  virtual Task Init() = 0;
  /// It has faded in. The record of the way back still stands.
  virtual void OnShown() {}
  /// After the hearts were sent. Leads to the top menu unless a page knows better.
  virtual void OnBackButton();
  /// It begins to fade out.
  virtual void Close() {}

 protected:
  Ref<StorySelectScreenController> screenController() const;
};

}  // namespace velumen

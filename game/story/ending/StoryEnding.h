#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/StoryType.h"

namespace velumen {

/// What comes after a story's last command: the report, the hearts, the reward, and then the offer of the
/// next story or the way back. Its windows stand below its object.
class StoryEnding : public Component {
 public:
  Routine CallScenarioReadApi();

 private:
  Routine WaitAfterFailure();
  Routine OpenReadShareWin(int story_id);
  static void AdvanceTutorial();
  static void GoBack();
};

}  // namespace velumen

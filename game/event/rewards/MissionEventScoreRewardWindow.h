#pragma once

#include "game/ui/notices/ResultPanels.h"

namespace velumen {

class Label;

/// One rung of an event's ladder has been reached. Its keeper fills it, opens it and listens to its button,
/// which a tap beside the sheet presses too.
class MissionEventScoreRewardWindow : public ResultPanel {
 public:
  Link<Label> rewardText{this, "rewardText"};
  Link<Object> itemBase{this, "itemBase"};
};

}  // namespace velumen

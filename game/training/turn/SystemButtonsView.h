#pragma once

#include "game/training/turn/TurnPanel.h"

namespace velumen {
class QxButton;
}

namespace velumen::Ikusei {

/// Menu, auto, skip and log, down the right edge. One that is on is lit.
class SystemButtonsView : public TurnPanel {
 public:
  Link<QxButton> menuButton{this, "menuButton"};
  Link<QxButton> autoButton{this, "autoButton"};
  Link<QxButton> skipButton{this, "skipButton"};
  Link<QxButton> logButton{this, "logButton"};

  void SetAuto(bool isAuto);
  void SetSkip(bool isSkip);
  void SetLog(bool isOpen);
  void SetTakesTouches(bool on);
  void SetEnabledAutoButton(bool enabled);
};

}  // namespace velumen::Ikusei

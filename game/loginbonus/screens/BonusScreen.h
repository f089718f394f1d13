#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/daily/LoginBonusInfo.h"

namespace velumen {

class CanvasGroup;
class QxButton;

/// One screen of the login-bonus sequence, which makes it, waits for `Play` and `Close`, and destroys it.
class BonusScreen : public Component {
 public:
  struct Turn {
    LoginBonusInfo granted;
    LoginBonusType type = LoginBonusType::None;
    int card = 0;  ///< which of the events' cards
  };
  /// Until the player has seen it all.
  virtual Task Play(Turn turn) = 0;
  virtual Task Close();

 protected:
  Ref<CanvasGroup> Group() const;
  Tween FadeIn();
  /// Shows the button that covers the screen, and waits for it.
  Task TapToClose();
  /// A seal comes down, and ends at the scale that it has now.
  Task GetImageAnim(Ref<Object> stamp);

  OptionalLink<QxButton> closeButton{this, "closeButton"};
};

/// "login_event_bg_8"
std::string BonusBackgroundName(int login_bonus_id);

}  // namespace velumen

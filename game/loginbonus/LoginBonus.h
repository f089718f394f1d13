#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/daily/LoginBonusInfo.h"
#include "game/home/Features.h"

namespace velumen {

class ILoadingCurtain;

/// Shows, one after the other, the bonuses that the home answer has granted, and hands home back. It asks the
/// server nothing.
class LoginBonus : public HomeLoginBonus {
 public:
  void LoginBonusInit() override;

 private:
  Task Run();
  Task SetLoginBonus(LoginBonusType type);
  /// Goes on however the screen ends, also by an error.
  Task ShowScreen(std::string name, LoginBonusType type, int card, bool is_last_of_type);
  void ShowBack();
  void FadeDestroy();

  Link<Object> LoginBonusBG{this, "LoginBonusBG"};
  Link<ILoadingCurtain> curtain{this, "curtain"};

  LoginBonusInfo granted;  // a copy: a round of notices empties the record
  bool main_screen_active = false;
};

}  // namespace velumen

#pragma once

#include "engine/templates/Link.h"
#include "game/title/account/signin/ISignInHandler.h"

namespace velumen {

/// A section of a sheet with a button for each provider. Put it where the sheet's other contents end.
class SignInButtons : public Component {
 public:
  /// Shows the section and makes its sheet longer by it, unless the device has no provider. Call it once.
  void Offer(Callback<Platform> chosen);

 private:
  void Choose(Platform platform) { on_chosen(platform); }

  Link<Object> googleButton{this, "googleButton"};
  Link<Object> appleButton{this, "appleButton"};
  Operation choose{this, "ChooseProvider", &SignInButtons::Choose};
  Callback<Platform> on_chosen;
};

}  // namespace velumen

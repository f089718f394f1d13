#pragma once

#include "engine/templates/Link.h"
#include "game/title/TitleTool.h"
#include "game/title/account/signin/ISignInHandler.h"

namespace velumen {

class QxWindow;
class SignInButtons;
class ThirdPartyLoginCompleteWindow;
class ThirdPartyLoginConfirmWindow;
struct SignIn;

/// The title's sign-in. It shows the device's binding if there is one. Else the player signs in, and takes
/// over the account that is bound to that sign-in or, if none is, binds the one on this device.
class ThirdPartyLoginWindow : public Component, public TitleTool {
 public:
  void Build() override;
  void Open(Callback<> closed) override;

 private:
  void Bind(Platform platform);
  void SignInSuccess(const SignIn& sign_in);
  void BindSuccess();
  void GameLoginSuccess();
  void Close();

  Link<QxWindow> thisWin{this, "win"};
  Link<SignInButtons> providers{this, "providers"};
  Link<ThirdPartyLoginConfirmWindow> loginConfirmWindow{this, "loginConfirmWindow"};
  Link<ThirdPartyLoginCompleteWindow> loginCompleteWindow{this, "loginCompleteWindow"};
  Operation close{this, "Cancel", &ThirdPartyLoginWindow::Close};
  Callback<> closeAction;
};

}  // namespace velumen

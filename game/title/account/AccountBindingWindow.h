#pragma once

#include "game/home/HomeGameWindow.h"
#include "game/title/account/signin/ISignInHandler.h"

namespace velumen {

class SignInButtons;
class ThirdPartyLoginCompleteWindow;
struct SignIn;

/// The menu's account window: the two ways to keep an account for another device. A transfer password can
/// always be set; an outside account can be bound where the device has a provider.
class AccountBindingWindow : public HomeGameWindow {
 public:
  void Build() override;

 protected:
  void Init() override { backupWin->Init({}); }

 private:
  void Bind(Platform platform);
  void SignInSuccess(const SignIn& sign_in);

  Link<HomeGameWindow> backupWin{this, "backupWin"};
  Link<SignInButtons> bindingWindow{this, "bindingWindow"};
  Link<ThirdPartyLoginCompleteWindow> bindingCompleteWindow{this, "bindingCompleteWindow"};
};

}  // namespace velumen

#pragma once

#include "engine/Engine.h"
#include "game/title/account/signin/ISignInHandler.h"

namespace velumen {

/// A provider for showings and tests, which answers at once with what its fields say.
struct ScriptedSignIn : ISignInHandler {
  /// The device has it from now on.
  static ScriptedSignIn& Install(Platform platform) {
    const auto handler = std::make_shared<ScriptedSignIn>();
    Service<SignInHandlers>().offered[platform] = handler;
    return *handler;
  }

  void SignIn(Callback<const Credential&> success) override { success(credential); }
  void SignOut() override { ++sign_outs; }
  void CheckCredentialState(const std::string&, Callback<CredentialState> told) override { told(state); }

  Credential credential{"outside-1", "xiaoman@mail.example", "signed"};
  CredentialState state = CredentialState::Authorized;
  int sign_outs = 0;
};

}  // namespace velumen

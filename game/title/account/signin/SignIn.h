#pragma once

#include "game/core/endpoints/AccountEndpoints.h"
#include "game/title/account/signin/ISignInHandler.h"

namespace velumen {

/// A finished sign-in with a provider, with what the server knows of it: a value. Every window that offers
/// one begins here, and then binds or takes over. What succeeds is stored even if the window is gone by then;
/// what fails signs out of the provider.
struct SignIn {
  /// `failed`: the server could not be asked. Neither comes if the player gives up at the provider.
  static void Begin(Platform platform, Callback<const SignIn&> checked, Callback<> failed = {});

  /// A game account is bound to it already: `checkResult`.
  bool HasAccount() const { return !checkResult.uid.empty(); }

  /// Binds this device's account to it.
  void ExecBind(Callback<> success, Callback<> failed = {}) const;
  /// Brings its account to this device.
  void ExecGameLogin(Callback<> success, Callback<> failed) const;
  void SignOut() const;

  Platform platform = Platform::none;
  ISignInHandler::Credential credential;
  ThirdPartyCheckAPI::Response checkResult;
};

}  // namespace velumen

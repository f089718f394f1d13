#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/objects/Callback.h"

namespace velumen {

/// Whose outside account it is. The numbers are stored on the device.
enum class Platform { none, google, apple };

/// A provider of outside accounts, which a phone's platform brings along.
class ISignInHandler {
 public:
  /// Nothing of it goes into a log.
  struct Credential {
    std::string authId;  ///< the provider's lasting id of the person, which the server binds
    std::string email;
    std::string token;  ///< signed by the provider: the proof that the id is this person's
  };
  enum class CredentialState { Authorized, Transferred, Revoked, NotFound, Error };

  virtual ~ISignInHandler() = default;

  /// If the player gives up or the provider fails, it says so itself and `success` does not come.
  virtual void SignIn(Callback<const Credential&> success) = 0;
  virtual void SignOut() = 0;
  /// `told` may come again, when the credential is revoked later on.
  virtual void CheckCredentialState(const std::string& authId, Callback<CredentialState> told) = 0;
};

/// The providers of this device: `Service<SignInHandlers>()`. Linux has none, so no window offers a sign-in.
struct SignInHandlers {
  /// None if the device lacks it.
  ISignInHandler* Find(Platform platform) const {
    return offered.contains(platform) ? offered.at(platform).get() : nullptr;
  }

  std::map<Platform, std::shared_ptr<ISignInHandler>> offered;
};

}  // namespace velumen

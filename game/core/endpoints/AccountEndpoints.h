#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/core/start/Identity.h"

namespace velumen {

// An outside account that is tied to this one, and the account's end. `platform` is "google" or "apple".

struct ThirdPartyBindAPI : Endpoint, dont_check_api {
  ThirdPartyBindAPI(const std::string& authId, const std::string& email, const std::string& platform)
      : Endpoint("game/authBinding", {{"auth_id", authId}, {"email", email}, {"platform", platform}}) {}
};

/// Asks which account is tied to it. If none is, `resBody` stays empty.
struct ThirdPartyCheckAPI : Endpoint, dont_check_api {
  struct Response {
    std::string uid, nickName, email, friendId;
    int rank = 0, freeMana = 0, paidMana = 0;
  };

  ThirdPartyCheckAPI(const std::string& authId, const std::string& platform)
      : Endpoint("game/authBindingCheck", {{"auth_id", authId}, {"platform", platform}}) {}
  void SetResponse(const Json& answer) override;

  Response resBody;
};

/// Brings that account to this device. The record carries a new device id and stores it with the answer:
/// leave the stored one alone. What another account has left on the device is wiped.
class ThirdPartyLoginAPI : public Endpoint, public dont_check_api {
 public:
  ThirdPartyLoginAPI(const std::string& authId, const std::string& platform,
                     std::string did = Util::DIDGenerate());
  /// Adds the provider's signed token, if it gave one.
  void Prove(const std::string& token);
  void SetResponse(const Json& answer) override;
  std::optional<std::string> OwnDid() const override { return did; }

 private:
  std::string did;
};

struct ThirdPartyUnbindAPI : Endpoint, dont_check_api {
  ThirdPartyUnbindAPI() : Endpoint("game/removeAppleAuthBinding") {}
};

/// The caller wipes the device afterwards: `Util::DeleteLocalUserData`.
struct AccountDeleteAPI : Endpoint, dont_check_api {
  AccountDeleteAPI() : Endpoint("game/accountDelete") {}
};

}  // namespace velumen

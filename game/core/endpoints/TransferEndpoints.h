#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"

namespace velumen {

/// Sets the password with which another device can take this account over.
struct TransferSetApi : Endpoint {
  explicit TransferSetApi(const std::string& pw) : Endpoint("game/transferSet", {{"pw", pw}}) {}
};

/// Asks whose account that is, for the player to confirm.
struct TransferCheckApi : Endpoint, dont_check_api {
  struct Response {
    std::string uid, nickName;
    int rank = 0, freeMana = 0, paidMana = 0;
  };

  TransferCheckApi(const std::string& transfer_id, const std::string& pw)
      : Endpoint("game/transferCheck", {{"transfer_id", transfer_id}, {"pw", pw}}) {}
  void SetResponse(const Json& answer) override;

  Response resBody;
};

/// Takes the account over. `did` is a new device id; leave the stored one alone, the answer replaces it. What
/// another account has left on the device is wiped.
class TransferExecApi : public Endpoint, public dont_check_api {
 public:
  TransferExecApi(const std::string& transfer_id, const std::string& pw, std::string did);
  void SetResponse(const Json& answer) override;
  std::optional<std::string> OwnDid() const override { return did; }

 private:
  std::string did;
};

/// For every answer that brings an existing account to this device: the tutorials stand as they do on the
/// server.
void TakeOverTutorials(const Json& answer);

}  // namespace velumen

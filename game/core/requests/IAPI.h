#pragma once

#include <optional>
#include <string>

namespace velumen {

class Json;

/// One thing that the game server can be asked to do: where to, what is sent, what the answer changes. Hand
/// it to `Post` (ApiManager.h). Most records derive from `Endpoint`.
class IAPI {
 public:
  virtual ~IAPI() = default;

  /// "game/home"
  virtual std::string ApiName() const = 0;
  /// A JSON object. It is asked for again each time the request is sent again.
  virtual std::string GetDataToSend() = 0;
  /// Gets the whole answer. What it throws becomes the fatal error 1113.
  virtual void SetResponse(const Json& api_data) = 0;

  /// The request has ended for good and `SetResponse` has not run to its end: put back what the record took
  /// with it. It comes once, before the failure callback, and also where no callback comes.
  virtual void OnFailure() {}
  /// For a record that takes over an account: the new device id, which is sent in place of the stored one.
  /// The old one stays stored, and good, until the answer has come.
  virtual std::optional<std::string> OwnDid() const { return std::nullopt; }
};

}  // namespace velumen

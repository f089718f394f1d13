#pragma once

#include <string>

#include "engine/objects/SingletonComponent.h"
#include "game/title/account/signin/ISignInHandler.h"

namespace velumen {

class Json;

/// As the server spells it.
std::string PlatformName(Platform platform);

/// Keeps what the device knows of the outside account that its game account is bound to. The server knows
/// better: every home answer replaces it. It listens from the first title on.
class ThirdPartyLoginManager : public ManagerComponent<ThirdPartyLoginManager> {
 public:
  struct LoginInfo {
    Platform platform = Platform::none;
    std::string authId, email;
    std::string nickName, friendId;  ///< of the game account
  };

  static Platform LoginPlatform();
  static LoginInfo GetLoginInfo();
  static void SaveLoginInfo(const LoginInfo& info);
  /// Forgets the binding; `ClearLoginInfo` also the game account's nickname and friend code.
  static void ClearLoginPlatformInfo();
  static void ClearLoginInfo();
  /// The account leaves the device.
  static void Logout();

  /// Asks the server whether the stored binding still holds. If not (`ng`), it is forgotten.
  void RequestCheckLogin(Callback<> ok, Callback<> ng, Callback<> failed = {});
  /// Asks Apple whether the bound id may still be used, and the player what to do if not.
  void CheckCredentialState();
  void Unbind(Callback<> success);

  void Build() override;

 private:
  static void UpdateFromHomeAPI(const Json& answer);
  static void UpdateLocalInfo();
  void OnCredentialState(ISignInHandler::CredentialState state);
};

}  // namespace velumen

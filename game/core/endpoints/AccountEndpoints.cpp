/*
 * Takes in the answers about outside accounts: the check only fills a record for its caller, while
 * the login changes which account and device id are stored here.
 */
#include "game/core/endpoints/AccountEndpoints.h"

#include "game/core/endpoints/TransferEndpoints.h"
#include "game/core/start/DeviceData.h"
#include "game/core/start/UserData.h"

namespace velumen {

void ThirdPartyCheckAPI::SetResponse(const Json& answer) {
  const Json* data = answer.Find("data");
  if (!data) return;
  resBody = {.uid = data->Get<std::string>("user_id"),
             .nickName = data->Get<std::string>("player_name"),
             .email = data->Get("email", ""),
             .friendId = data->Get<std::string>("friend_id"),
             .rank = data->Get<int>("rank"),
             .freeMana = data->Get<int>("free_mana"),
             .paidMana = data->Get<int>("paid_mana")};
}

ThirdPartyLoginAPI::ThirdPartyLoginAPI(const std::string& authId, const std::string& platform,
                                       std::string did)
    : Endpoint("game/authLogin", {{"auth_id", authId}, {"platform", platform}}), did(std::move(did)) {
  Util::AddDeviceMembers(senddata);
}

void ThirdPartyLoginAPI::Prove(const std::string& token) {
  // Without a token the member is left out, not sent empty.
  if (!token.empty()) senddata.Set("id_token", token);
}

void ThirdPartyLoginAPI::SetResponse(const Json& answer) {
  // Read before `AdoptAccount` replaces it. Logging in to the same account again finds equal ids
  // and wipes nothing.
  const std::string previous_uid = Util::Uid();
  Util::AdoptAccount(answer.Get<std::string>("uid"));
  Util::SetDid(did);
  if (Util::Uid() != previous_uid) {
    Util::DeleteUserData();
    Util::UserDeleteAndTransfer();
  }
  // Comes after the wipes, so that they cannot take away what this answer brings.
  TakeOverTutorials(answer);
}

}  // namespace velumen

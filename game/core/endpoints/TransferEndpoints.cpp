/*
 * Moves an account to this device: one request looks up whose it is, the other takes it over. The
 * takeover first settles the ids, then wipes the old data if the account is another one, and last
 * sets the tutorials from the answer.
 */
#include "game/core/endpoints/TransferEndpoints.h"

#include "game/core/preferences/Preferences.h"
#include "game/core/start/DeviceData.h"
#include "game/core/start/Identity.h"
#include "game/core/start/UserData.h"
#include "game/core/tutorial/TutorialUtil.h"

namespace velumen {
namespace {

constexpr int kHouseTutorialOver = 30;

}  // namespace

void TransferCheckApi::SetResponse(const Json& answer) {
  // Without `data` the response keeps its defaults: empty names and zeros.
  if (const Json* data = answer.Find("data")) {
    resBody = {data->Get("user_id", ""), data->Get("player_name", ""), data->Get("rank", 0),
               data->Get("free_mana", 0), data->Get("paid_mana", 0)};
  }
}

TransferExecApi::TransferExecApi(const std::string& transfer_id, const std::string& pw, std::string did)
    : Endpoint("game/transferExec", {{"transfer_id", transfer_id}, {"pw", pw}}), did(std::move(did)) {
  Util::AddDeviceMembers(senddata);
}

void TransferExecApi::SetResponse(const Json& answer) {
  // Must be read before AdoptAccount, or the comparison below would find no change and the old
  // account's data would stay.
  const std::string previous_uid = Util::Uid();
  // Both ids before the wipe, which saves: a new user id beside the old device id would log in to nothing.
  Util::AdoptAccount(answer.Get<std::string>("uid"));
  Util::SetDid(did);
  if (Util::Uid() != previous_uid) Util::DeleteUserData();
  // Follows the wipe, so that the tutorial values it stores are not deleted with the old data.
  TakeOverTutorials(answer);
}

void TakeOverTutorials(const Json& answer) {
  using namespace TutorialUtil;
  CheckOldForceKey();
  CheckOldKobetsuKey();
  SetForceTutorialValue(tutorial_end_value);
  CheckLocalForceStatus(answer);
  SaveTransferExecApiData(answer);
  Util::Delete(PPKeys::NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED);
  ProcessIkuseiOsaraiWindow();
  if (!NeedKobetsuTutorial(KobetsuType::Ikusei)) Util::SaveInt(PPKeys::CARD_GROW_TEST_FLAG, 1);
  if (CanWizardsHouse()) Util::SaveInt(PPKeys::WIZARDS_HOUSE_TEST_FLAG, 1);
  // A missing status counts as 0, so the popup is marked only for a status of exactly 30.
  if (answer.Get("wizards_house_tutorial_status", 0) == kHouseTutorialOver) {
    Util::SaveInt(PPKeys::ShowPhonographReleasePopup, 1);
  }
  Util::Save();
}

}  // namespace velumen

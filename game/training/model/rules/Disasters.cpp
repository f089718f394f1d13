/*
 * Decides whether a disaster can start on the current training turn and sends the requests that
 * hit or stop it. The token looked up by part and turn drives this: a non-empty one lets a
 * disaster appear, and CallDisasterAPI sends that same token. While a disaster event is already
 * running, neither a new one nor the cancel setting is offered.
 */
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

namespace {

std::string TokenOfThisTurn(const IkuseiDataManager& run) {
  return DataManager::user_training_data().GetDisasterToken(run.CurrentPartID(), run.CurrentTurnNo());
}

}  // namespace

bool IkuseiDataManager::IsDisasterAppearing() {
  return DataManager::mission_select_info().HaveYakusaiEventCurrentTime();
}

bool IkuseiDataManager::CheckDisasterAppear() const {
  return !IsDisasterAppearing() && !TokenOfThisTurn(*this).empty();
}

// A rank outside 1 to 3 matches no setting, so it never stops a disaster.
bool IkuseiDataManager::CheckDisasterStopByRank(int rank) const {
  return (rank == 1 && ikuseiSetting.isSkipDisasterRank1) ||
         (rank == 2 && ikuseiSetting.isSkipDisasterRank2) || (rank == 3 && ikuseiSetting.isSkipDisasterRank3);
}

bool IkuseiDataManager::IsShowDisasterCancelSetting() const {
  const bool stops_any =
      CheckDisasterStopByRank(1) || CheckDisasterStopByRank(2) || CheckDisasterStopByRank(3);
  return stops_any && DataManager::event_info_list().IsResinEvent(GetResinId()) && !IsDisasterAppearing();
}

void IkuseiDataManager::CallDisasterAPI(Callback<const MissionSelectInfo::YakusaiInfo&> callback) {
  const std::string token = TokenOfThisTurn(*this);
  // With no token nothing is posted, but the callback still runs at once with a default value, so
  // its caller is not left waiting.
  if (token.empty()) {
    log::Error("token not found");
    return callback({});
  }
  Post(EventHitDisasterApi(token), {this, [callback] { callback(EventHitDisasterApi::GetInfo()); }});
}

void IkuseiDataManager::CallDisasterStopAPI(Callback<> callback, Callback<> failed) {
  Post(MissionDisasterStopApi(), std::move(callback), std::move(failed));
}

}  // namespace velumen::Ikusei

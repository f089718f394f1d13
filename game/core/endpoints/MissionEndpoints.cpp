/*
 * Sends the mission requests and turns their answers into the selection info and the two result
 * records. Both battles note the player's experience at construction, and the disaster also the
 * event points, so that the records receive the values from before the fight. A met disaster is
 * held in `mission_select_info`: `EventHitDisasterApi` puts it there, and starting or stopping it
 * takes it out.
 */
#include "game/core/endpoints/MissionEndpoints.h"

#include "game/core/endpoints/BodyParts.h"
#include "game/core/endpoints/Gains.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Analytics.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/missions/MissionResults.h"
#include "game/data/player/training/UserTrainingData.h"

namespace velumen {
namespace {

using namespace DataManager;

// Just 1 is a win; any other value is reported as a loss.
const char* WinOrLose(const MissionOutcome& result) {
  return result.final_judge_result == 1 ? "win" : "lose";
}

}  // namespace

// With a stage that has not expired, the callback runs inside this call; otherwise it runs later,
// from the answer or the failure. A caller has to be ready for both.
void GetRivalChanceStage(Callback<MissionStageId> callback) {
  if (!mission_select_info().IsChanceStageExpired())
    return callback(mission_select_info().rival_chance_stage);
  // The success callback stays empty because `MissionStageChance::SetResponse` already hands over
  // the stage; one given here as well would report it twice. A failure never gets to
  // `SetResponse`, so it has its own hook, which passes the value-initialized id.
  Post(MissionStageChance(callback), {},
       {ApiManager::Instance(), [callback] { callback(MissionStageId{}); }});
}

void MissionStageChance::SetResponse(const Json& answer) {
  // Has to come before the callback, which is given the stage that this line stores.
  mission_select_info().UpdateRivalStageChance(answer);
  chance_stage_callback(mission_select_info().rival_chance_stage);
}

void MissionStagePick::SetResponse(const Json& answer) {
  mission_stage_pick_info() = MissionStagePickInfo::Of(answer["stage"]);
}

void MissionRivalList::SetResponse(const Json& answer) { mission_select_info().SetRivalInfo(answer); }

MissionTrainingStart::MissionTrainingStart(MissionStageId stage_id, int rival_no, int party_no,
                                           const std::vector<ItemID>& items)
    : Endpoint("game/missionTrainingStart", {{"stage_id", stage_id},
                                             {"rival_no", rival_no},
                                             {"party_no", party_no},
                                             {"items", ChosenItems(items)}}),
      rival_no(rival_no),
      party_no(party_no),
      last_exp(main_info().rank_exp) {}

void MissionTrainingStart::SetResponse(const Json& answer) {
  Gains::TakeUser(answer);
  // Filled before the event is sent, since the event reads the outcome and the class back from
  // this record.
  mission_result_info() = MissionResultInfo(answer, last_exp, party_no, rival_no);
  Util::SendAppsflyerEvent(Util::AppsflyerEventName::kunren,
                           {{"result", WinOrLose(mission_result_info().result)},
                            {"current_class", std::to_string(mission_result_info().result.current_class)}});
}

MissionDisasterStartApi::MissionDisasterStartApi(int disaster_id, int party_no, int subtract_mp,
                                                 const std::vector<ItemID>& items)
    : Endpoint("game/eventDisasterStart", {{"disaster_id", disaster_id},
                                           {"party_no", party_no},
                                           {"subtract_mp", subtract_mp},
                                           {"items", ChosenItems(items)}}),
      disaster_id(disaster_id),
      party_no(party_no),
      last_exp(main_info().rank_exp),
      last_event_point(event_info_list().GetEventPointCount()) {}

void MissionDisasterStartApi::SetResponse(const Json& answer) {
  // A copy, because `StopYakusai` lets go of the held disaster in the next step, while the result
  // record still needs it.
  const MissionSelectInfo::YakusaiInfo before = mission_select_info().GetSingleYakusai();
  mission_select_info().StopYakusai();
  Gains::TakeUser(answer);
  yakusai_result_info() = YakusaiResultInfo(answer, last_exp, party_no, last_event_point, before);
  const YakusaiResultInfo::Info& result = yakusai_result_info().result;

  Analytics::Values values = {{"result", WinOrLose(result)},
                              {"disaster_id", std::to_string(disaster_id)},
                              {"self_params_total", answer["self_params_total"].ToText()}};
  const Json* league = answer.Find("sage_league");
  // The class goes along only with a win, and only if the answer has both `sage_league` and its
  // `current_class`. Otherwise the event keeps its three values.
  if (result.final_judge_result == 1 && league && league->Find("current_class"))
    values.emplace_back("current_class", (*league)["current_class"].ToText());
  Util::SendAppsflyerEvent(Util::AppsflyerEventName::yakusai, values);
}

void EventHitDisasterApi::SetResponse(const Json& answer) {
  // The token is read back from the request's own body instead of a member, so this key must match
  // the one in the constructor.
  user_training_data().RemoveDisasterToken(senddata.Get<std::string>("disaster_token"));
  mission_select_info().AddEventYakusai(answer, "disaster");
}

// Nothing is read from the answer; its arrival is enough to drop the disaster.
void MissionDisasterStopApi::SetResponse(const Json&) { mission_select_info().StopYakusai(); }

}  // namespace velumen

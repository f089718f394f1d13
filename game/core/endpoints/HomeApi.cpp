/*
 * Builds the home request from the tutorial state at the moment of sending and settles that report
 * when the answer comes. `reported` links the two halves.
 */
#include "game/core/endpoints/HomeApi.h"

#include "game/data/player/HomeAnswer.h"

namespace velumen {

std::string HomeApi::GetDataToSend() {
  using namespace TutorialUtil;
  const bool ikusei_done = TutorialEnd() && !NeedKobetsuTutorial(KobetsuType::Ikusei);
  const bool mission_done = TutorialEnd() && !NeedKobetsuTutorial(KobetsuType::PreMission);
  Json body = Json::Object({{"finish_forced_tutorial_flag", TutorialEnd()},
                            {"finish_all_tutorial_flag", ikusei_done && mission_done},
                            {"finish_ikusei_tutorial_flag", TutorialValue() > flag_ikusei},
                            {"finish_individual_ikusei_tutorial_flag", ikusei_done},
                            {"finish_mission_tutorial_flag", mission_done}});
  const std::vector<KobetsuType> finished = GetSendIndividualTutorialFlag();
  if (HasUnsentKobetsuFlag() && !finished.empty()) body.Set("finished_individual_tutorials", finished);
  // Noted at sending and not at the answer, so a tutorial finished while the request is under way
  // is not among those that `SetResponse` passes on as told.
  reported = GetUnsentKobetsuFlagNo();
  return body.Dump();
}

void HomeApi::SetResponse(const Json& answer) {
  DataManager::ApplyHomeAnswer(answer);
  TutorialUtil::UpdateUnsentKobetsuFlag(reported);
}

}  // namespace velumen

/*
 * Puts sample battles in place in two ways. UseDebugBattle writes one straight into the debug
 * manager, and its caller may open the scene at once. The other two send requests, and their
 * battle is ready only when the callback comes.
 */
#include "game/battle/workbench/BattleSamples.h"

#include "game/battle/model/MissionDebugManager.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/workbench/SampleGame.h"

namespace velumen {

MissionDebugManager& UseDebugBattle(ModeType mode, StartTiming start,
                                    std::initializer_list<PositionType> skills) {
  // A position counts once however often it is listed.
  const auto fires = [&](PositionType position) { return std::ranges::count(skills, position) > 0; };
  Service<SampleGame>().SkipFirstVisits();
  MissionDebugManager& debug = Service<MissionDebugManager>();
  // Replaces the whole record, so changes made for an earlier battle do not leak into this one.
  // The caller may alter the result through the reference, but has to do so before the scene
  // opens.
  debug = {.isFirstScene = true,
           .startTiming = start,
           .leftMember = {{44}, {14}, {114}},
           .centerMember = {{.missionCharaId = 134, .activateSkill = fires(PositionType::Sky)},
                            {.missionCharaId = 54, .activateSkill = fires(PositionType::Land)},
                            {.missionCharaId = 96, .activateSkill = fires(PositionType::Marine)}},
           .rightMember = {{84}, {24}, {194}},
           .Leader = {174},
           .RivalLeader = {74},
           .mode = mode,
           .isWin = true};
  return debug;
}

void FightSampleRival(int rival_no, int party_no, Callback<> fought) {
  constexpr MissionStageId kStage{2};
  SampleGame* game = &Service<SampleGame>();
  DataManager::story_to_read().miss_info = {.mission_type = MissionStartType::rival,
                                            .mission_stage_id = kStage};
  // Each request waits for the answer to the one before: the stage, then its rivals, then the
  // fight. The sample game owns the callbacks, as it outlasts the scenes.
  Post(MissionStagePick(kStage), {game, [=] {
                                    Post(MissionRivalList(kStage, party_no, false),
                                         {game, [=] {
                                            Post(MissionTrainingStart(kStage, rival_no, party_no, {}),
                                                 {game, [=] { fought(); }});
                                          }});
                                  }});
}

void VisitSampleDisaster(int mp, Callback<> fought) {
  // A Disaster must have been met before. The same id goes into the story's record and into the
  // request.
  const int id = DataManager::mission_select_info().GetSingleYakusai().id;
  DataManager::story_to_read().miss_info = {.mission_type = MissionStartType::yakusai, .disaster_id = id};
  Post(MissionDisasterStartApi(id, 1, mp, {}), {&Service<SampleGame>(), [=] { fought(); }});
}

}  // namespace velumen

/*
 * Registers showings of the mission screens, from the area's top through the questions before a
 * battle to its result. The openers prepare the sample game's data by requests or direct edits,
 * then instantiate a scene or window on or beside the given stage. ThenTapping wraps an opener and
 * walks on by button names to a deeper screen. What the steps hand on lies in DataManager, so
 * their order counts: PickBattle logs in and notes the battle, the start request brings the
 * result, edits to that result follow, and ShowResult comes last.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "game/battle/model/MissionData.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/ServerClock.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/mission/confirm/VisitationStartConfirmWindow.h"
#include "game/mission/result/MissionResultView.h"
#include "game/mission/top/WeeklyClassUpWindow.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

constexpr MissionStageId kShownStage{2};

// Callers read or change what the answer has put into DataManager as soon as this returns, hence
// the play inside it.
template <class Api>
void PostAndPlay(Api api) {
  Post(std::move(api));
  Engine::Get().Play(0.2);  // the clock waits for the answer
}

void OpenArea(Object& stage) {
  Service<SampleGame>().SkipFirstVisits();
  // The wish for the mission screen has to be noted before the home scene is instantiated.
  DataManager::homeScreenDisplayInfo().SetScreenMission();
  Instantiate("HomeScene", stage.Parent());
}

void PickBattle(MissionStartType type) {
  SampleGame& game = Service<SampleGame>();
  game.LogIn();
  game.SkipFirstVisits();
  // The login above comes first because the Disaster's id is read from the player's data. The id
  // is noted for a rival battle too, and OpenDisasterResult takes it from here for its request.
  DataManager::story_to_read().miss_info = {
      .mission_type = type,
      .mission_stage_id = kShownStage,
      .disaster_id = DataManager::mission_select_info().GetSingleYakusai().id};
  PostAndPlay(MissionStagePick(kShownStage));
}

void OpenHint(Object& stage) {
  PickBattle(MissionStartType::rival);
  Instantiate("HintTalkScene", stage.Parent());
  Engine::Get().Play(2);
}

/// In the last minutes of its stay.
void OpenDisasterEditor(Object& stage) {
  PickBattle(MissionStartType::yakusai);
  // Eight minutes before the end leave 480 seconds, under the 600 below which
  // DisasterFacts::ClockText writes in red.
  DataManager::SetServerTime(DataManager::mission_select_info().GetSingleYakusai().end_time.AddMinutes(-8));
  Instantiate("HintTalkScene", stage.Parent());
}

// Expects a battle's start to have been answered already. Changes to the result must be made
// before this call, since the battle and its view are set up here. The view gets an empty
// callback, so nothing follows when it is left.
void ShowResult(Object& stage) {
  Battle().Initialize();
  const auto result = Instantiate<MissionResultView>(&stage);
  result->Initialize({});
  result->Animate();
}

void OpenResult(Object& stage) {
  PickBattle(MissionStartType::rival);
  // The rivals are asked for before the battle starts, in the order in which a player's own way
  // through the screens does it.
  PostAndPlay(MissionRivalList(kShownStage, 1, true));
  PostAndPlay(MissionTrainingStart(kShownStage, 3, 1, {ItemID{201}}));
  ShowResult(stage);
}

void OpenLostResult(Object& stage) {
  PickBattle(MissionStartType::rival);
  PostAndPlay(MissionRivalList(kShownStage, 1, true));
  PostAndPlay(MissionTrainingStart(kShownStage, 3, 1, {}));
  MissionResultInfo::Info& result = DataManager::mission_result_info().result;
  // Makes the result a lost one whatever the server has judged.
  result.final_judge_result = result.win_bonus = 0;
  ShowResult(stage);
}

/// Much of everything.
void OpenFullResult(Object& stage) {
  PickBattle(MissionStartType::rival);
  PostAndPlay(MissionRivalList(kShownStage, 1, true));
  PostAndPlay(MissionTrainingStart(kShownStage, 3, 1, {ItemID{201}}));
  MissionResultInfo::Info& result = DataManager::mission_result_info().result;
  // Adds twelve rewards: 201 to 204 keep their numbers, and 205 to 212 become 10 to 17. The line
  // after the loop adds one more with an amount of eight digits.
  for (int item = 201; item < 213; ++item)
    result.bonus_drop_items.push_back({RewardType::item, item < 205 ? item : item - 195, 1234});
  result.bonus_drop_items.push_back({RewardType::item, 1, 12345678});
  result.final_score = 1'987'654'321;
  result.get_mp = 1'234'567;
  // Counted from last_exp, so the gap is 1'234'567 whatever the account has gathered so far.
  result.next_exp = result.last_exp + 1'234'567;
  result.self_params_total = result.rival_params_total = {12'345'678, 12'345'678, 12'345'678};
  result.position_scores = {123'456'789, 123'456'789, 123'456'789};
  // With both numbers equal, LeagueShare comes to 1, a full bar.
  result.current_league_score = result.next_class_league_score = 1'234'567;
  result.win_bonus = result.consecutive_win_bonus = 12'345;
  result.bonus_exp_rate = 1.5f;
  ShowResult(stage);
}

void OpenDisasterResult(Object& stage) {
  PickBattle(MissionStartType::yakusai);
  PostAndPlay(MissionDisasterStartApi(DataManager::story_to_read().miss_info.disaster_id, 1, 2, {}));
  ShowResult(stage);
}

/// Opens, then taps each as soon as it is there.
Showing::Open ThenTapping(void (*open)(Object&), std::vector<const char*> buttons) {
  // Captures by value, because the returned function outlives this call and the list of buttons
  // passed to it.
  return [=](Object& stage) {
    constexpr int kPatience = 40;
    open(stage);
    for (const char* button : buttons) {
      // Waits at most 40 times 0.25 seconds, which is ten seconds. A button that has not come by
      // then is tapped all the same.
      for (int i = 0; i < kPatience && !player::CanTouch(button); ++i) Engine::Get().Play(0.25);
      Engine::Get().Play(0.8);
      player::Tap(button);
    }
    Engine::Get().Play(1);
  };
}

const Showing top("MissionTop", OpenArea);
const Showing folded("MissionTopFolded", ThenTapping(OpenArea, {"league"}));
const Showing rewards("MissionLeagueRewards", ThenTapping(OpenArea, {"leagueRewardButton"}));
const Showing stages("MissionStages", ThenTapping(OpenArea, {"sparringButton"}));
const Showing special("MissionStagesSpecial", ThenTapping(OpenArea, {"sparringButton", "stageTab1"}));
const Showing many("MissionStagesMany", [](Object& stage) {
  ThenTapping(OpenArea, {"league"})(stage);
  auto& stages = DataManager::mission_select_info().kunren_stage;
  // Walks over a copy, since push_back may move the vector's elements while they are being read.
  // Five stages would become ten, and nine after the pop_back. The change comes after the area has
  // opened and before sparringButton opens the stages.
  for (const auto& offered : std::vector(stages)) stages.push_back(offered);
  stages.pop_back();
  // The area stands already, so the opener handed over here does nothing and only the taps are
  // wanted.
  ThenTapping([](Object&) {}, {"sparringButton", "pageArrow1"})(stage);
});
const Showing disasters("MissionDisasters", ThenTapping(OpenArea, {"visitationButton"}));
const Showing hint("MissionHint", OpenHint);
const Showing hint_window("MissionHintWindow", ThenTapping(OpenHint, {"tipsButton"}));
const Showing rivals("MissionRivals", ThenTapping(OpenHint, {"playButton"}));
const Showing question("MissionStartQuestion", ThenTapping(OpenHint, {"playButton", "rival4"}));
const Showing visit("MissionVisitQuestion", ThenTapping(OpenDisasterEditor, {"playButton", "useMp1"}));
const Showing result("MissionResult", ThenTapping(OpenResult, {"skipCount"}));
const Showing beaten("MissionResultLost", ThenTapping(OpenLostResult, {"skipCount"}));
const Showing full("MissionResultFull", ThenTapping(OpenFullResult, {"skipCount"}));
const Showing full_summary("MissionResultFullSummary",
                           ThenTapping(OpenFullResult, {"skipCount", "detailButton"}));
const Showing summary("MissionResultSummary", ThenTapping(OpenResult, {"skipCount", "detailButton"}));
const Showing course("MissionResultCourse",
                     ThenTapping(OpenResult, {"skipCount", "detailButton", "detailTab1"}));
const Showing of_disaster("MissionResultOfDisaster", [](Object& stage) {
  ThenTapping(OpenDisasterResult, {"skipCount"})(stage);
  Engine::Get().Play(2);
  // This button is not certain to appear, so it is tapped only if it can be. Either way
  // detailButton is the next step.
  if (player::CanTouch("postponeButton")) player::Tap("postponeButton");
  Engine::Get().Play(1);
  player::Tap("detailButton");
});
const Showing no_disaster("MissionVisitWithoutDisaster", [](Object& stage) {
  PickBattle(MissionStartType::yakusai);
  // Has to follow PickBattle, which still reads the Disaster's id.
  DataManager::mission_select_info().StopYakusai();
  Instantiate<VisitationStartConfirmWindow>(&stage)->Init(1, {}, {});
});
const Showing week("MissionWeek",
                   [](Object& stage) { Instantiate<WeeklyClassUpWindow>(&stage)->Init(7, {}); });

}  // namespace

}  // namespace velumen

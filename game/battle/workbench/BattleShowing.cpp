/*
 * Offers named showings of the battle, each starting at a different moment. Most of them prepare a
 * battle, open the scene beside the stage and run the engine until the replay begins. Battles from
 * the server open the scene in their callback, which comes while PlayUntilReplay is running; debug
 * battles open it directly. The leader's cut-in and the top info do without the scene.
 */
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/battle/camp/MissionTopInfoView.h"
#include "game/battle/cutins/MissionLeaderSkillCutInView.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/model/MissionDebugManager.h"
#include "game/battle/rig/BattleFiles.h"
#include "game/battle/scene/MissionSceneController.h"
#include "game/battle/workbench/BattleSamples.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

// The parent is taken because the scene stands next to the stage and not inside it.
void OpenMissionScene(Object& stage) { Instantiate("MissionScene", stage.Parent()); }

/// Past the loading, so that `--at` counts from the beginning of the replay.
void PlayUntilReplay() {
  constexpr int kPatience = 100;
  // Gives up quietly after 100 steps of 0.1 s, or 10 s, and the showing then goes on with whatever
  // is there.
  for (int i = 0; i < kPatience; ++i) {
    if (MissionSceneController::Instance() && MissionSceneController::Instance()->IsReplaying()) return;
    Engine::Get().Play(0.1);
  }
}

Callback<> OpeningOfScene(Object& stage) {
  // Runs while the callback is being made, and so before the fight is asked for. A guide for first
  // visits would hold the replay back.
  Service<SampleGame>().SkipFirstVisits();
  // The stage owns the callback, since it is captured by reference and the answer comes later.
  return {&stage, [&stage] { OpenMissionScene(stage); }};
}

const Showing sparring("MissionSparring", [](Object& stage) {
  FightSampleRival(2, 1, OpeningOfScene(stage));
  PlayUntilReplay();
});

const Showing disaster_battle("DisasterBattle", [](Object& stage) {
  VisitSampleDisaster(1, OpeningOfScene(stage));
  PlayUntilReplay();
});

const Showing field("MissionBattle", [](Object& stage) {
  // Starts on the battlefield, with the one skill in the middle member of Land.
  UseDebugBattle(ModeType::Training, StartTiming::BattleField, {PositionType::Land});
  OpenMissionScene(stage);
  PlayUntilReplay();
});

/// Three skills in each position, of every kind; some of the magic stays where it is cast.
const Showing phases("MissionPhases", [](Object& stage) {
  MissionDebugManager& debug = UseDebugBattle(ModeType::Training, StartTiming::BattleField);
  // Only the three groups of members are exchanged; leaders, mode and outcome stay as
  // UseDebugBattle set them.
  debug.leftMember = {{.missionCharaId = 98, .activateSkill = true, .weakensRival = true},
                      {108, {}, true, BuffType::ScoreUp},
                      {118, {}, true, BuffType::SKillUp}};
  debug.centerMember = {
      {150, {}, true, BuffType::Disabled}, {189, {}, true}, {140, {}, true, BuffType::ItemDrop}};
  debug.rightMember = {{209, {}, true, BuffType::SKillUp}, {160, {}, true}, {199, {}, true}};
  OpenMissionScene(stage);
  PlayUntilReplay();
});

const Showing duel("MissionDuel", [](Object& stage) {
  // The samples are won unless told otherwise, so this one shows a duel that is lost.
  UseDebugBattle(ModeType::Training, StartTiming::LeaderBattle).isWin = false;
  OpenMissionScene(stage);
  PlayUntilReplay();
});

/// From the duel to the end of it.
const Showing fall("DisasterFall", [](Object& stage) {
  UseDebugBattle(ModeType::Disaster, StartTiming::LeaderBattle).disaster = {3, DisasterFormType::Second,
                                                                            DisasterFormType::Third};
  OpenMissionScene(stage);
  PlayUntilReplay();
});

const Showing outcome("MissionHighScore", [](Object& stage) {
  // Starts at the result, with the mark for a high score set before the scene reads the battle.
  UseDebugBattle(ModeType::Training, StartTiming::Result).isHighScore = true;
  OpenMissionScene(stage);
  PlayUntilReplay();
});

// Makes the opening function for one leader, who is captured by value because the function runs
// long after this call. The leader must be set before Initialize, which is called here as there is
// no scene controller to do it. The cut-in is created only once the figure has been loaded.
Showing::Open LeaderSkillOf(MissionDebugManager::LeaderCharacterInfo leader) {
  return [=](Object& stage) {
    UseDebugBattle(ModeType::Training, StartTiming::Default).Leader = leader;
    Battle().Initialize();
    BattleFiles files;
    files.AddFigure(Battle().GetLeaderInfo(CampType::Own));
    files.Load({&stage, [&stage] {
                  const auto cut_in = Instantiate<MissionLeaderSkillCutInView>(&stage);
                  cut_in->Initialize(Battle().GetLeaderInfo(CampType::Own));
                  cut_in->PlayAnimation();
                }});
  };
}

const Showing leader_skill("MissionCutIn", LeaderSkillOf({1}));
const Showing own_motion("MissionCutInOwnMotion",
                         LeaderSkillOf({.missionCharaId = 104, .skillMotionTrigger = true}));

/// All nine have been tapped.
const Showing voices("MissionVoices", [](Object& stage) {
  UseDebugBattle(ModeType::Training, StartTiming::BattleField);
  OpenMissionScene(stage);
  PlayUntilReplay();
  // Gives the members 4 s on the field before they are tapped.
  Engine::Get().Play(4);
  for (const Ref<Object>& mini : MissionSceneController::Instance()->Node().Child("characters")->Children()) {
    const Ref<Object> button = mini->Child("serifCanvas/serifButton");
    // Inactive buttons are passed over. The tap needs a point on the screen, so the button's own
    // origin is converted first.
    if (button->IsActive()) player::TapAt(ToScreen(*button, {}));
  }
});

// The view is shown by itself, so it is initialized and started here in the order that the scene
// keeps for its own views.
const Showing top_info("MissionTopInfo", [](Object& stage) {
  const auto view = Instantiate<MissionTopInfoView>(&stage);
  view->Initialize();
  view->PlayAnimation();
});

}  // namespace
}  // namespace velumen

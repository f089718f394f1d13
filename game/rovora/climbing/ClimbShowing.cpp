/*
 * Defines the named showings of the tower, each of which brings one screen into a known state.
 * Those inside a climb take a StagedClimb, change its data, open the scene on it and play frames
 * until the wanted button can be touched. The result screens do without the climbing scene:
 * OpenResult takes a Climb through its last battle by direct calls and hands it to a
 * RovoraResultController. Buttons are found by object name, so a showing first waits for the state
 * in which its button is there.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "engine/values/Random.h"
#include "game/rovora/climbing/StagedClimb.h"
#include "game/rovora/dungeon/RoomCutin.h"
#include "game/rovora/dungeon/RovoraSceneController.h"
#include "game/rovora/dungeon/TowerDoors.h"
#include "game/rovora/result/RovoraResultController.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Calendar.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

using enum RoomType;

void Let(double seconds) { Engine::Get().Play(seconds, 0.05); }

StagedClimb HalfWayUp() {
  StagedClimb staged(3);
  staged.WalkTo(7);
  // Set after WalkTo, which replaces data after each move with that of the resumed climb; values
  // given earlier would first go through the rooms on the way.
  staged.data.partyHp = {1272, 680, 918};
  staged.data.skillValues = {16, 6, 0, 4};
  staged.data.LastGetBlessingType = ToInt(RovoraBeastBlessingType::JewelIncrease);
  return staged;
}

void OpenAtRest() {
  HalfWayUp().Open();
  // WalkTo can stop between two goals, so the scene may have rooms left to play before the map
  // takes a choice.
  PlayClimbUntil([] { return RovoraSceneController::Instance()->CanMapMove(); });
}

// The party's strength decides the outcome: 1900, 1500 and 1700 serve for the win, 1, 0 and 0 for
// the defeat. It stops while the battle can still be skipped, which leaves that tap to the caller.
void FightWith(std::vector<int> hps) {
  StagedClimb staged = HalfWayUp();
  staged.data.partyHp = std::move(hps);
  staged.Ahead({battle}).Open();
  PlayClimbUntilTouchable("skipButton");
}

void OpenResult(Object& stage, bool with_beast) {
  StagedClimb staged(2);
  DataManager::rovora_info().UpdateBeastFlag(with_beast);
  staged.WalkTo(24);
  staged.data.skillValues = {20, 8, 0, 5};
  staged.data.LastGetBlessingType = ToInt(RovoraBeastBlessingType::JewelIncrease);
  // The climb is kept in the service and not in a local variable, because the result controller
  // gets a pointer to it and stays on the screen after this function has returned.
  Climb& climb = Service<std::optional<Climb>>().emplace(
      Climb::Resume(CurrentClimbSetting(), {staged.data, true}, Service<Dice>()));
  climb.Enter(climb.ResumeMove().back());
  climb.BeginBattle();
  climb.EndBattle();
  climb.TakeFinalSpoils();
  const auto result = Instantiate<RovoraResultController>(&stage);
  result->Start(result->ApiWait(&climb));
  // The result is opened only after the climb has been reported, since the two coroutines are
  // started one after the other on the same controller.
  PlayClimbUntil([&] { return result->IsReported(); });
  result->Start(result->OpenResult());
  PlayClimbUntilTouchable("effectSkipButton");
}

void OpenFinishedResult(Object& stage) {
  OpenResult(stage, /*with_beast=*/true);
  // Counts the rounds in a row in which leaveButton can be touched, and starts again when
  // something covers it: 1, 2, covered, 0, 1, 2, 3, 4. One free round isn't enough, as another
  // window may still follow.
  for (int quiet = 0; quiet < 4;) {
    const bool is_busy = !player::CanTouch("leaveButton");
    quiet = is_busy ? 0 : quiet + 1;
    for (const char* button : {"effectSkipButton", "okButton"}) {
      if (player::CanTouch(button)) player::Tap(button);
    }
    Let(0.4);
  }
}

const Showing tower_map("TowerMap", [](Object&) {
  OpenAtRest();
  player::Tap(FirstGoalOnTheMap());
});

// Nothing is begun or saved beforehand here, so the login and the help flag that StagedClimb's
// constructor sees to have to be repeated.
const Showing tower_start("TowerClimbStart", [](Object&) {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  RovoraHelpUtil::SaveHelpId(RovoraHelpUtil::kDungeon);
  OpenClimbScene(1);
});

const Showing tower_room("TowerClimbRoomDetail", [](Object&) {
  OpenAtRest();
  player::Hold(FirstGoalOnTheMap(), 1.2);
});

const Showing tower_menu("TowerClimbMenu", [](Object&) {
  OpenAtRest();
  player::Tap("menuButton");
});

const Showing tower_skills("TowerClimbSkills", [](Object&) {
  OpenAtRest();
  player::Tap("skillWindowButton");
});

const Showing tower_beast("TowerClimbBeast", [](Object&) {
  OpenAtRest();
  player::Tap("beastDetailButton");
});

const Showing tower_member("TowerClimbMember", [](Object&) {
  OpenAtRest();
  player::Tap("member1/charaDetailButton");
});

const Showing tower_spring("TowerClimbSpring", [](Object&) {
  HalfWayUp().Ahead({heal, beast_contact, skill_3}).Open();
  PlayClimbUntilTouchable("cutinWindowButton");
});

const Showing tower_trap("TowerClimbTrap", [](Object&) {
  HalfWayUp().Ahead({tresure, tresure}).Open();
  // Scripted after Open, so that building and loading the climb can't use up the roll meant for
  // the chests.
  Service<Dice>().Script({99});
  PlayClimbUntilTouchable("cutinWindowButton");
});

const Showing tower_beast_help("TowerClimbBeastHelp", [](Object& stage) {
  Service<SampleGame>().LogIn();
  const auto cutin = Instantiate<RoomCutin>(&stage);
  cutin->Start(cutin->CutinBeast(CutinData::BeastChest(BeastId{16}), BeastId{16}));
});

const Showing tower_blessing("TowerClimbBlessing", [](Object&) {
  StagedClimb staged = HalfWayUp();
  // HalfWayUp already holds JewelIncrease, so a second blessing makes the room offer a choice.
  // TapThroughRoom in ClimbWalk.cpp keeps the held one with card0; this showing picks card1.
  staged.data.NewBeastBlessingType = ToInt(RovoraBeastBlessingType::RovoraKeyReturn);
  staged.Ahead({beast_skill}).Open();
  PlayClimbUntilTouchable("card1");
  Let(0.5);
  player::Tap("card1");
});

const Showing tower_fight("TowerFight", [](Object&) { FightWith({1900, 1500, 1700}); });

const Showing tower_win("TowerWin", [](Object&) {
  FightWith({1900, 1500, 1700});
  player::Tap("skipButton");
});

const Showing tower_lose("TowerLose", [](Object&) {
  FightWith({1, 0, 0});
  player::Tap("skipButton");
});

const Showing tower_defeat("TowerClimbDefeat", [](Object&) {
  FightWith({1, 0, 0});
  player::Tap("skipButton");
  PlayClimbUntilTouchable("continueButton");
});

const Showing tower_continue("TowerClimbContinue", [](Object&) {
  FightWith({1, 0, 0});
  for (const char* button : {"skipButton", "continueButton"}) {
    PlayClimbUntilTouchable(button);
    Let(0.4);
    player::Tap(button);
  }
});

const Showing tower_last_defeat("TowerClimbLastDefeat", [](Object&) {
  StagedClimb staged(3);
  // Phase 24 lies just before the final battle, and without Ahead the rooms stay as the map has
  // them. This defeat also has a touchScreen step before continueButton, which the one half-way up
  // doesn't wait for.
  staged.WalkTo(24).data.partyHp = {1, 0, 0};
  staged.Open();
  for (const char* button : {"skipButton", "touchScreen"}) {
    PlayClimbUntilTouchable(button);
    player::Tap(button);
  }
  PlayClimbUntilTouchable("continueButton");
});

const Showing tower_end("TowerClimbEnd", [](Object&) {
  OpenAtRest();
  const auto doors = RovoraSceneController::Instance()->Node().FindBelow<RovoraEndAnimation>();
  // The animation is started directly on the resting scene, so no climb has to be finished for it.
  doors->Start(doors->EndAnimation(DungeonId{3}, {}));
});

const Showing tower_result("TowerResult", OpenFinishedResult);

const Showing tower_card("TowerResultCard", [](Object& stage) {
  Json answer = sample::SampleAnswer("rovoraDungeonResult", sample::SampleNow()).value();
  answer.Set("special_items", Json::Parse(R"([{"type":3,"id":154,"count":1},{"type":2,"id":14,"count":1}])"));
  // The altered answer must be in place before OpenResult, which sends the report and waits until
  // it is done.
  Service<SampleGame>().Server().Serve("game/rovoraDungeonResult", answer.Dump());
  OpenResult(stage, /*with_beast=*/false);
  player::Tap("effectSkipButton");
});

const Showing tower_report("TowerResultReport", [](Object& stage) {
  OpenFinishedResult(stage);
  player::Tap("battleTab");
});

}  // namespace
}  // namespace velumen

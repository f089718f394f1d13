/*
 * Registers showings of the continuous battle's screens. ContinuousBattleAfter builds the sample
 * player's home, fills the run's record, goes to the Event screen and taps its way to the wanted
 * view; the last showing opens the window for missing keys straight on the stage.
 */
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/home/HomeSceneController.h"
#include "game/rovora/continuous/ContinuousBattleKeyWindows.h"
#include "game/rovora/continuous/RovoraBattleInfo.h"
#include "game/rovora/continuous/StageContinuousBattle.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

Showing::Open ContinuousBattleAfter(std::vector<std::string> taps, std::vector<int> party = {29, 28, 27}) {
  // Captured by value, as the function runs after taps and party have gone out of scope.
  return [=](Object& stage) {
    Service<SampleGame>().SkipFirstVisits();
    Instantiate("HomeScene", stage.Parent());
    Engine::Get().Play(2);
    StageContinuousBattle();
    RovoraBattleInfo& run = DataManager::continuousBattleInfo();
    // Written before the gates are opened, since the pre-screen data copies party and clears when
    // it is made. DungeonStart does not count as a run under way for IsChallenging.
    run.userDungeonData.UpdateCommonData(ContinuousBattleStatus::DungeonStart, {{DungeonId{1}, 1}}, party);
    // Number 7 is left out, so a reward with this id shows as not received.
    run.dungeonAcquiredRewardIds = {1, 2, 3, 4, 5, 6, 8};
    HomeSceneController::Instance()->ChangeScreen("Event");
    Engine::Get().Play(1.5);
    for (const std::string& tap : taps) {
      player::Tap(tap);
      Engine::Get().Play(0.6);
    }
  };
}

const Showing continuous_top("ContinuousBattleTop", ContinuousBattleAfter({}));
const Showing continuous_rewards("ContinuousBattleRewards",
                                 ContinuousBattleAfter({"rewardListButton", "tab5"}));
const Showing continuous_gates("ContinuousBattleGates", ContinuousBattleAfter({"eventStartButton"}));
const Showing continuous_shut("ContinuousBattleShutGate",
                              ContinuousBattleAfter({"eventStartButton", "leftChangeButton"}, {}));
const Showing continuous_keys("ContinuousBattleKeys",
                              ContinuousBattleAfter({"eventStartButton", "goContinuousBattleButton"}));
const Showing continuous_no_keys("ContinuousBattleNoKeys", [](Object& stage) {
  Service<SampleGame>().LogIn();
  Instantiate<ContinuousBattleNoKeyWindow>(&stage)->InitOpen();
});

}  // namespace
}  // namespace velumen

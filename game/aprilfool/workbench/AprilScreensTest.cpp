/*
 * Plays the April games through their screens, with taps, dialogs and a test server that can
 * refuse a request. The tests follow the way from the title into a game and out again, and check
 * that a refusal, a pause or a fade leaves the player with a working screen. Where playing to the
 * end would take too long, a test reaches into the running game and sets its hp. Most steps need
 * enough played time after them for the animation or answer to finish.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/testing/Player.h"
#include "game/aprilfool/bike/AfMiniGameController.h"
#include "game/aprilfool/catching/Aprilfool2020Manager.h"
#include "game/aprilfool/ghosts/Af2022MiniGameController.h"
#include "game/aprilfool/kit/AfCharaChooser.h"
#include "game/aprilfool/pirates/Af2023MiniGameController.h"
#include "game/aprilfool/workbench/AprilSamples.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/content/ResourceManager.h"
#include "game/testing/Probes.h"
#include "game/title/TitleSceneController.h"
#include "game/title/testing/TitleFixture.h"

namespace velumen {
namespace {

class AprilScreens : public TitleFixture {
 protected:
  // The time before lets the dialog arrive and the time after lets it go. A failed ASSERT leaves
  // only this helper, so the calling test runs on.
  void CloseDialog() {
    Play(1);
    ASSERT_EQ(DialogCount(), 1);
    PressDialog(1);
    Play(1);
  }
};

TEST_F(AprilScreens, AGameThatCannotBePreparedIsForcedOnlyOnce) {
  server.SetNow(DateTime(2027, 4, 1, 12));
  OpenTitleAsKnownPlayer();
  EXPECT_FALSE(player::CanTouch("aprilDoor"));
  // Only one request is refused. The second press of the start button must reach Home without
  // trying to force the game again.
  RefuseOnce("game/aF2023Info");
  Tap("startButton");
  Play(2);
  CloseDialog();
  Tap("startButton");
  EXPECT_EQ(SceneAfterChange(), "Home");
}

TEST_F(AprilScreens, AGameThatWaitsForADownloadComesAfterIt) {
  server.SetNow(DateTime(2027, 4, 1, 12));
  OpenTitleAsKnownPlayer();
  // The missing file is what makes the game wait for a download.
  ASSERT_TRUE(ResourceManager::DeleteFile("resource_reservation.qxbrel"));
  Tap("startButton");
  Play(2);
  PressDialog(2);
  ASSERT_EQ(SceneAfterChange(), "Download");
  ContentUpdate::Instance()->Install(1);
  TutorialUtil::LoadNextTutorial();
  ASSERT_EQ(SceneAfterChange(), "Title");
  Tap("startButton");
  Play(2);
  // The game opens only after the start button is pressed again on the title.
  EXPECT_TRUE(TitleSceneController::Instance()->Node().FindBelow<Af2023MiniGameController>());
}

TEST_F(AprilScreens, AGameWhoseTimeIsOverIsNotForced) {
  // The end time served here is already past for the fixture's clock, so the start button leads
  // straight to Home.
  server.Serve("game/title", R"({"status": 0, "af_status": 1, "af_game_end_time": "2026-12-26 12:00:00"})");
  OpenTitleAsKnownPlayer();
  Tap("startButton");
  EXPECT_EQ(SceneAfterChange(), "Home");
}

TEST_F(AprilScreens, TheDoorSaysSoWhenTheTimeIsOver) {
  server.Serve("game/title", R"({"status": 0, "af_status": 3, "af_game_end_time": "2026-12-26 12:00:00"})");
  OpenTitleAsKnownPlayer();
  Tap("aprilDoor");
  Play(1);
  // The door still takes the tap, but answers with a dialog.
  EXPECT_EQ(DialogCount(), 1);
}

TEST_F(AprilScreens, RefusedRequestsLeaveTheSeaFightPlayable) {
  OpenAprilGame<Af2023MiniGameController>(*scene);
  Tap("chooseButton");
  RefuseOnce("game/aF2023Info");
  Tap("stageButton");
  CloseDialog();
  Tap("stageButton");
  Play(6.5);

  // Set by hand, so that the check at the end shows that a refused result does not leave an old
  // flag standing.
  DataManager::af2023_user_info().NewRecordFlag = true;
  RefuseOnce("game/aF2023Result");
  auto& fight = *scene->FindBelow<Af2023MainView>()->fight;
  // A normal shot takes 5, so with 1 left a single hit ends the fight.
  fight.ship.hp = 1;
  // The shot needs less than 0.6 s to reach the ship, which sails at most 45 units in that time
  // and is still above it.
  fight.mini.x = fight.ship.x;
  // A wave on the way would swallow the shot.
  fight.drifters.clear();
  player::TapAt({0, 0});
  CloseDialog();
  Play(4);
  EXPECT_FALSE(scene->FindBelow<Af2023MainView>());
  EXPECT_TRUE(player::CanTouch("retryButton"));
  EXPECT_FALSE(DataManager::af2023_user_info().NewRecordFlag);
  EXPECT_EQ(DataManager::af2023_user_info().BestRecord(AfStage::Easy), 0);
}

TEST_F(AprilScreens, ASwipeOverTheFacesTurnsToTheNextCountryAndKeepsTheChoice) {
  OpenAprilGame<Af2023MiniGameController>(*scene);
  const Ref<AfCharaChooser> chooser = scene->FindBelow<AfCharaChooser>();
  const auto country = [&] { return TextOf("countryName"); };
  const std::string before = country();
  const CharaId chosen = chooser->Chosen();
  // The swipe begins on a face, so it must count as a turn of the page and not as a choice.
  player::Drag("chara1", {-250, 20}, 0.1);
  EXPECT_NE(country(), before);
  player::Drag("chara1", {250, 20}, 0.1);
  EXPECT_EQ(country(), before);
  EXPECT_EQ(chooser->Chosen(), chosen);
}

TEST_F(AprilScreens, APausedHuntStandsStillAndGivingUpSendsNothing) {
  OpenAprilGame<Af2022MiniGameController>(*scene);
  Tap("stageButton");
  Tap("chooseButton");
  Play(7.2);
  // This refers into the view's own game, so it is read only while the hunt is still open.
  const auto& run = *scene->FindBelow<Af2022MiniGameMainGameView>()->run;
  player::Drag({0, 0}, {100, 0}, 0.25, 0.1);
  EXPECT_NEAR(run.player.at.x, 100, 1);
  Tap("pauseButton");
  const float paused_at = run.playTime;
  player::PressKey(Key::Back);
  Play(3);
  // Compared exactly: not even one step may run while the game is paused.
  EXPECT_EQ(run.playTime, paused_at);
  PressDialog(1);
  Play(10);
  EXPECT_TRUE(player::CanTouch("stageButton"));
  // Looked at after ten more seconds, so a late request would be seen too.
  EXPECT_TRUE(server.Requests("game/aF2022Result").empty());
}

TEST_F(AprilScreens, AFadingScreenTakesNoTapsAndComesBackWhole) {
  OpenAprilGame<Aprilfool2020Manager>(*scene);
  // The second round shows that the faded screen was restored and can fade again.
  for (int round = 0; round < 2; ++round) {
    player::Tap("chooseButton");
    // Nothing is played between the tap and this check, so the fade has only begun.
    EXPECT_FALSE(player::CanTouch("chara1"));
    Play(2);
    Tap("pauseButton");
    Play(1);
    PressDialog(1);
    Play(1);
    EXPECT_FALSE(scene->FindBelow<Aprilfool2020Main>()->IsActive());
    EXPECT_EQ(scene->FindBelow<AfCharaChooser>()->Node().Find<CanvasGroup>()->Alpha(), 1);
  }
}

TEST_F(AprilScreens, ARideIsGivenUpOrRetriedAlsoWhenItsResultIsRefused) {
  // This status, with an end far in the future, keeps the ride open whatever the fixture's clock
  // says.
  server.Serve("game/title", R"({"status": 0, "af_status": 2, "af_game_end_time": "2099-01-01 00:00:00"})");
  OpenAprilGame<AfMiniGameController>(*scene);
  Tap("chooseButton");
  Play(5);
  Tap("pauseButton");
  Play(1);
  Tap("goTitleButton");
  Play(1);
  Tap("chooseButton");
  Play(5);
  RefuseOnce("game/aF2021Result");
  // Ends the ride at once, so that its result is sent and refused.
  scene->FindBelow<AfMiniGameMainGameView>()->run->hp = 0;
  Play(6);
  CloseDialog();
  Tap("retryButton");
  Play(1);
  EXPECT_TRUE(player::CanTouch("chooseButton"));
  // The one request is that of the second ride: the first, given up, sent none, and the refused
  // one is not repeated.
  EXPECT_EQ(server.Requests("game/aF2021Result").size(), 1u);
}

TEST_F(AprilScreens, TheServerKeepsOnlyTheBest) {
  LogIn();
  // An equal time is no record, and neither is a slower one after 40000.
  for (const auto& [time, is_record] :
       {std::pair{50000, true}, {50000, false}, {40000, true}, {45000, false}}) {
    PostAndWait(AF2023ResultAPI(CharaId::nora, AfStage::Normal, time));
    EXPECT_EQ(DataManager::af2023_user_info().NewRecordFlag, is_record) << time;
  }
  // A made-up local time, which the server's answer must replace with 0.
  DataManager::af2023_user_info().BestRecord(AfStage::Hard) = 1;
  PostAndWait(AF2023InfoAPI());
  EXPECT_EQ(DataManager::af2023_user_info().BestRecord(AfStage::Normal), 40000);
  EXPECT_EQ(DataManager::af2023_user_info().BestRecord(AfStage::Hard), 0);
}

}  // namespace
}  // namespace velumen

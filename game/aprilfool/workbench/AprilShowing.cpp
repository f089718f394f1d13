/*
 * Puts the April games on show at chosen points, under the names given here. A game is opened
 * below the stage first and then sent on through its own controller, so a later screen is reached
 * by way of the earlier ones. For a picture from the middle of play, a GoodPlayer drives the run
 * or fight directly. The result screens skip the play and are opened with fixed scores.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/aprilfool/bike/AfMiniGameController.h"
#include "game/aprilfool/catching/Aprilfool2020Manager.h"
#include "game/aprilfool/ghosts/Af2022MiniGameController.h"
#include "game/aprilfool/pirates/Af2023MiniGameRecordWindow.h"
#include "game/aprilfool/workbench/AprilSamples.h"
#include "game/aprilfool/workbench/GoodPlayers.h"

namespace velumen {
namespace {

// Works for whatever run type GoodPlayer has a Step for. A step is 1/60 s, so 24 seconds make 1440
// calls. The seed is fixed, so the player's own dice fall alike each time. Only the run is
// stepped; the engine is not played on in between.
template <class Run>
void PlayWell(Run& run, int seconds) {
  GoodPlayer good(4);
  for (int i = 0; i < seconds * 60; ++i) good.Step(run);
}

const Showing catching("April2020", [](Object& stage) {
  OpenAprilGame<Aprilfool2020Manager>(stage)->StartMiniGame(CharaId::isetin);
  // The game gets time to come up before its view is looked for, because the view and its run are
  // dereferenced at once.
  Engine::Get().Play(1.2);
  PlayWell(*stage.FindBelow<Aprilfool2020Main>()->run, 24);
});
const Showing catching_top("April2020Top", [](Object& stage) { OpenAprilGame<Aprilfool2020Manager>(stage); });
const Showing catching_result("April2020Result", [](Object& stage) {
  const auto game = OpenAprilGame<Aprilfool2020Manager>(stage);
  game->StartMiniGame(CharaId::beni);
  game->EndMainGame({.TotalScore = 545, .counts = {6, 11, 4, 7, 2, 3}});
});

const Showing bike("April2021", [](Object& stage) {
  OpenAprilGame<AfMiniGameController>(stage)->GoMainGame(CharaId::nora);
  Engine::Get().Play(4.2);
  PlayWell(*stage.FindBelow<AfMiniGameMainGameView>()->run, 66);
});
const Showing bike_top("April2021Top", [](Object& stage) { OpenAprilGame<AfMiniGameController>(stage); });
const Showing bike_result("April2021Result", [](Object& stage) {
  const auto game = OpenAprilGame<AfMiniGameController>(stage);
  game->GoMainGame(CharaId::nora);
  game->GoResult(1240);
});

const Showing ghosts("April2022", [](Object& stage) {
  const auto game = OpenAprilGame<Af2022MiniGameController>(stage);
  player::Tap("stage2");
  game->OpenCharaSelect();
  game->OpenMiniGameWindow(CharaId::sifrin);
  Engine::Get().Play(6.6);
  // Into the fight with the boss.
  Aprilfool2022::GhostRun& run = *stage.FindBelow<Af2022MiniGameMainGameView>()->run;
  GoodPlayer good(4);
  // Stops once at most 1 remains, an enemy is there and the first one has taken 7 hits. The test
  // for an empty list must stand before enemies[0]. IsOver ends the loop if the run is decided
  // earlier; without it a lost run might never meet the other conditions.
  while (!run.IsOver() && (run.Remaining() > 1 || run.enemies.empty() || run.enemies[0].hitCount < 7))
    good.Step(run);
});
const Showing ghosts_stages("April2022Stages",
                            [](Object& stage) { OpenAprilGame<Af2022MiniGameController>(stage); });
const Showing ghosts_top("April2022Top", [](Object& stage) {
  OpenAprilGame<Af2022MiniGameController>(stage)->OpenCharaSelect();
});
const Showing ghosts_result("April2022Result", [](Object& stage) {
  const auto game = OpenAprilGame<Af2022MiniGameController>(stage);
  game->OpenCharaSelect();
  game->OpenMiniGameWindow(CharaId::sifrin);
  game->OpenResult(true);
});

const Showing pirates("April2023",
                      [](Object& stage) { PlayWell(*OpenSeaFight(stage, AfStage::Normal)->fight, 14); });
const Showing pirates_top("April2023Top",
                          [](Object& stage) { OpenAprilGame<Af2023MiniGameController>(stage); });
const Showing pirates_stages("April2023Stages", [](Object& stage) {
  OpenAprilGame<Af2023MiniGameController>(stage)->OpenStageSelectWindow(CharaId::violet);
});
const Showing pirates_result("April2023Result", [](Object& stage) {
  OpenSeaFight(stage, AfStage::Easy);
  // Set before the window is opened, so that the record already stands when the result is shown.
  DataManager::af2023_user_info().NewRecordFlag = true;
  stage.FindBelow<Af2023MiniGameController>()->ResultWindow(23450);
});
const Showing pirates_records("April2023Records", [](Object& stage) {
  OpenAprilGame<Af2023MiniGameController>(stage);
  // Both records are written before the window is made and presented.
  DataManager::af2023_user_info().BestRecord(AfStage::Easy) = 23450;
  DataManager::af2023_user_info().BestRecord(AfStage::Normal) = 71080;
  Instantiate<Af2023MiniGameRecordWindow>(&stage)->Present();
});

}  // namespace
}  // namespace velumen

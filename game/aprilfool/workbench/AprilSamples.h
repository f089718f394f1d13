#pragma once

// The games opened without the title, for showings, tests and the benchmark.

#include "engine/Engine.h"
#include "engine/templates/Template.h"
#include "game/aprilfool/pirates/Af2023MiniGameController.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/workbench/SampleGame.h"

namespace velumen {

/// On its first screen, with the curtain open and no help slides.
template <class Game>
Ref<Game> OpenAprilGame(Object& stage) {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  Util::SaveInt(PPKeys::AF2023_PLAYED, 1);
  const Ref<Game> game = Instantiate<Game>(&stage);
  game->Init();
  Engine::Get().Play(2);
  return game;
}

/// Just after the start signal.
inline Ref<Af2023MainView> OpenSeaFight(Object& stage, AfStage level) {
  const auto game = OpenAprilGame<Af2023MiniGameController>(stage);
  game->OpenStageSelectWindow(CharaId::violet);
  game->OpenMiniGameWindow(level);
  Engine::Get().Play(4.6);
  return stage.FindBelow<Af2023MainView>();
}

}  // namespace velumen

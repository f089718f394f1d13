#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/draw/Renderer.h"
#include "game/battle/scene/MissionSceneController.h"
#include "game/battle/workbench/BattleSamples.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// One second of a battle, from so many tenths of a second after the run onto the field: all nine at blows,
/// three skills at once, and the beams of the duel. At most 16 ms a frame.
void BattleFrame(benchmark::State& state) {
  Engine engine;
  Service<SampleGame>().LogIn();
  UseDebugBattle(ModeType::Training, StartTiming::BattleField,
                 {PositionType::Sky, PositionType::Land, PositionType::Marine});
  SceneManager::Instance()->LoadScene("Mission");
  while (!MissionSceneController::Instance() || !MissionSceneController::Instance()->IsReplaying())
    engine.Play(0.1);
  const auto frame = [&] {
    engine.Play(1.0 / 60);
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  };
  engine.Play(state.range(0) / 10.0 - 0.2);
  for (int i = 0; i < 12; ++i) frame();
  for (auto _ : state) frame();
}
BENCHMARK(BattleFrame)
    ->Arg(43)
    ->Arg(26)
    ->Arg(120)
    ->Iterations(60)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}  // namespace
}  // namespace velumen

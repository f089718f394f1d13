#include <benchmark/benchmark.h>

#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "game/aprilfool/workbench/AprilSamples.h"

namespace velumen {
namespace {

/// The sea fight at its busiest: the hard level's waves, a fire, and special shots without pause. At most
/// 10 ms a frame.
void AprilFrame(benchmark::State& state) {
  Engine engine;
  const Ref<Object> stage = engine.Kept()->AddChild("stage");
  stage->Add<Canvas>();
  Aprilfool2023::SeaFight& fight = *OpenSeaFight(*stage, AfStage::Hard)->fight;
  fight.ship.hp = fight.stageInfo.EnemyStamina = 1'000'000;
  fight.mini.powerUpEndTime = Aprilfool2023::SeaFight::MaxTime;
  fight.fire.attackCount = 1000;
  engine.Play(14);
  int frames = 0;
  const auto frame = [&] {
    if (++frames % 10 == 0) fight.Tap();
    engine.Play(1.0 / 60);
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  };
  while (frames < 120) frame();
  for (auto _ : state) frame();
  state.counters["pixels"] = Service<Renderer>().PixelsDrawn();
}
BENCHMARK(AprilFrame)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace
}  // namespace velumen

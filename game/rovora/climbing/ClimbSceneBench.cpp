#include <benchmark/benchmark.h>

//I Engine Renderer ScrollView Player StagedClimb RovoraSceneController

namespace velumen {
namespace {

/// One frame, drawn and finished, while the map scrolls: at most 12 ms.
void TowerFrame(benchmark::State& state) {
  Engine engine;
  StagedClimb(3).WalkTo(7).Open();
  PlayClimbUntil([] { return RovoraSceneController::Instance()->CanMapMove(); });
  const Ref<ScrollView> map = player::Find("scrollRect")->Find<ScrollView>();
  int frame = 0;
  for (auto _ : state) {
    map->SetVerticalPosition(static_cast<float>(++frame % 200) / 200);
    engine.Frame(1.0 / 60);
    DRAW
  }
}
BENCHMARK(TowerFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace velumen

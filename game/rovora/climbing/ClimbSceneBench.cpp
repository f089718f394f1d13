/*
 * Times single frames of the climb's map while it scrolls, on a staged climb opened once before
 * the timed loop.
 */
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/draw/Renderer.h"
#include "engine/lists/ScrollView.h"
#include "engine/testing/Player.h"
#include "game/rovora/climbing/StagedClimb.h"
#include "game/rovora/dungeon/RovoraSceneController.h"

namespace velumen {
namespace {

/// One frame, drawn and finished, while the map scrolls: at most 12 ms.
void TowerFrame(benchmark::State& state) {
  Engine engine;
  StagedClimb(3).WalkTo(7).Open();
  PlayClimbUntil([] { return RovoraSceneController::Instance()->CanMapMove(); });
  const Ref<ScrollView> map = player::Find("scrollRect")->Find<ScrollView>();
  Service<Renderer>().TakePicture();
  int frame = 0;
  for (auto _ : state) {
    // Moves by 1/200 a frame, so 200 iterations sweep the map once, from 0.005 to 0.995 and then
    // back to 0.
    map->SetVerticalPosition(static_cast<float>(++frame % 200) / 200);
    engine.Frame(1.0 / 60);
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  }
}
// Wall time, because CPU time would leave out the waiting for the drawing to finish.
BENCHMARK(TowerFrame)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(200);

}  // namespace
}  // namespace velumen

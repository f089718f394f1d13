/*
 * Times single frames of a wizard's room while a touch moves to and fro over his head. The login,
 * the map and the entry come before the loop and are not timed.
 */
#include <benchmark/benchmark.h>

#include <cmath>

#include "engine/draw/Renderer.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/data/CharaId.h"
#include "game/house/workbench/SampleHouse.h"

namespace velumen {
namespace {

/// A wizard seen from near is stroked; drawn and finished. At most 12 ms.
void RoomFrame(benchmark::State& state) {
  Engine engine;
  Service<SampleGame>().LogIn();
  Util::SaveDictValue(PPKeys::WizardRoom_charaSizeDict, CharaId::isetin, 1.0f);
  SampleHouse::OpenMap(*engine.Kept()->AddChild("stage"), 5);
  SampleHouse::Press("place4");
  Service<Renderer>().TakePicture();

  const Vec2 head = player::PointOf(player::Find("head_tap"));
  Service<Input>().Press(0, head);
  int frame = 0;
  for (auto _ : state) {
    // The touch is not released, so it stays one stroke. It swings 100 to either side, and 2π /
    // 0.2 makes a full swing last about 31 frames.
    Service<Input>().Move(0, head + Vec2{100 * std::sin(++frame * 0.2f), 0});
    engine.Frame(1.0 / 60);
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  }
}
BENCHMARK(RoomFrame)->Iterations(300)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen

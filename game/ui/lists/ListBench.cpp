/*
 * Measures the time of a whole frame while a long list scrolls: moving the list, the engine's
 * frame and the drawing up to `Finish`. The stage is filled by the showing named "LongList", after
 * the built-in data and the language that its captions need. Past the end the list starts again
 * from the top, so the run can be of any length.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "engine/lists/ScrollView.h"
#include "engine/templates/Showing.h"
#include "game/resources/language/LocalizeManager.h"
#include "sample/SampleBuiltIn.h"

namespace velumen {
namespace {

/// A full-height window whose list of 2,000 rows flies by; a new row comes in every third frame.
void Scroll2000(benchmark::State& state) {
  Engine engine;
  sample::FillBuiltIn();
  LocalizeManager::Instance()->Initialize();
  const Ref<Object> stage = engine.Kept()->AddChild("stage");
  stage->Add<Canvas>();
  Showing::All().at("LongList")(*stage);
  const Ref<ScrollView> view = stage->FindBelow<ScrollView>();

  std::vector<double> frames;
  const auto frame = [&] {
    const auto start = std::chrono::steady_clock::now();
    const float next = view->Offset().y + 41;
    view->SetOffset({0, next < view->Range().y ? next : 0});
    engine.Frame(1.0 / 60);
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
  };
  // One frame outside the measurement, so that first-time work does not count.
  frame();
  for (auto _ : state) frames.push_back(frame());
  std::ranges::sort(frames);
  // The median hardly moves when a few frames are slow. For an even count it is the upper of the
  // middle two.
  state.counters["median_ms"] = frames[frames.size() / 2];
}
BENCHMARK(Scroll2000)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen

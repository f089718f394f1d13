/*
 * Measures how long it takes to instantiate a window and run one frame with it. The template is
 * defined once before the loop, so that its definition is not timed.
 */
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/values/Format.h"

namespace velumen {
namespace {

/// A window of 100 objects, made from its parsed template and taken through its first frame.
void OpenWindow100(benchmark::State& state) {
  Engine engine;
  std::string xml = R"(<Image color="lamp" size="656 1024" with="CanvasGroup">)";
  // Each row adds three objects, itself, an icon and a label: 33 * 3 and the root make 100. The
  // rows lie 30 apart, from -480 for row 0 to 480 for row 32.
  for (int row = 0; row < 33; ++row) {
    xml += Format(R"(<Image name="row{0}" color="night" size="fill 28" at="0 {1}">
                       <Image name="icon" color="gold" size="24" anchor="left"/>
                       <Label name="text" style="small" literal="Lv.{0}" size="fill"/>
                     </Image>)",
                  row, row * 30 - 480);
  }
  Service<Templates>().Define("Hundred", xml + "</Image>");
  const Ref<Object> canvas = engine.Kept()->AddChild("canvas");
  canvas->Add<Canvas>();
  for (auto _ : state) {
    const Ref<Object> window = Instantiate("Hundred", canvas);
    engine.Frame(0);
    // Destroying the window and the frame after it stay out of the measured time.
    state.PauseTiming();
    window->Destroy();
    engine.Frame(0);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenWindow100)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen

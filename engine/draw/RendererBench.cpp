/*
 * Times frames of a crowded screen: with a tenth of it moving, with all at rest, and with
 * everything drawn whole. Each benchmark builds its own engine and scene and draws one frame
 * before its loop starts, so that the setting up is not measured. A measured frame runs the
 * engine, draws, and waits for the driver, whose work would otherwise be missing from the time.
 */
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Moves.h"
#include "engine/testing/Snapshot.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

/// 2,000 elements that overlap, pictures and labels by turns; the first `moving` slide to the right for ever.
class CrowdedScreen {
 public:
  explicit CrowdedScreen(int moving) {
    const Ref<Object> canvas = engine.Kept()->AddChild("canvas");
    canvas->Add<Canvas>();
    const Sprite picture("picture", PlainPicture(32, 32, Color::Hex(0x463D86, 0.9f)));
    for (int i = 0; i < 2000; ++i) {
      const Ref<Object> element = canvas->AddChild("element");
      element->place.SetAnchors({0, 1}, {0, 1});
      element->place.SetPivot({0, 1});
      // Rows of 40, 18 apart, fill the width of 720; element 41 is at (18, -25). Pictures are 32
      // wide and labels 64, so neighbours overlap.
      element->place.SetAnchored({static_cast<float>(i % 40 * 18), static_cast<float>(i / 40 * -25)});
      if (i % 2 == 0) {
        element->Add<Image>()->SetSprite(picture);
        element->place.SetSize({32, 32});
      } else {
        const Ref<Label> label = element->Add<Label>();
        label->SetTypeSize(16);
        label->SetText("Lv." + std::to_string(i));
        element->place.SetSize({64, 24});
      }
      // With `moving` at 200 these are the first five rows.
      if (i < moving) MoveToX(element, 50, 1).Relative().Looping(-1);
    }
    Frame();
  }

  void Frame() {
    engine.Frame(1.0 / 60);
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  }

 private:
  Engine engine;
};

void Screen2000(benchmark::State& state, int moving, bool changes_only) {
  CrowdedScreen screen(moving);
  Service<Renderer>().draws_changes_only = changes_only;
  for (auto _ : state) screen.Frame();
}
BENCHMARK_CAPTURE(Screen2000, moving, 200, true)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Screen2000, at_rest, 0, true)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Screen2000, drawn_whole, 200, false)->UseRealTime()->Unit(benchmark::kMillisecond);

void MinuteAtRest(benchmark::State& state) {
  CrowdedScreen screen(0);
  for (auto _ : state) {
    // At the 1/60 second that `Frame` passes on, 3,600 frames are one minute, so one iteration
    // gives the cost of a whole minute.
    for (int frame = 0; frame < 60 * 60; ++frame) screen.Frame();
  }
}
BENCHMARK(MinuteAtRest)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen

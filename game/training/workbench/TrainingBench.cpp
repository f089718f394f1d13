#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/draw/Renderer.h"
#include "game/training/episodes/MessageViews.h"
#include "game/training/lessons/ParamGetView.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

constexpr double kOneFrame = 1 / 60.0;

/// One frame, drawn and finished, while the gains of a good lesson fly: at most 12 ms.
void TrainingFrame(benchmark::State& state) {
  Engine engine;
  SampleRun::ShowChoice(*engine.Kept(), SpecialCommandId::Talk);
  const Ref<IkuseiViewManager> view = SampleRun::Views();
  view->Start(view->systemMessage->Write("星象進步了。", "", true, view->touch->WaitUserTouch()));
  view->SetBottomArea(BottomAreaType::SystemMessage);
  Running flying;
  for (auto _ : state) {
    if (flying.IsOver())
      flying = view->Start(
          view->paramGet->AnimateParamGet({{ParamType::Happy, 90, 124}, {ParamType::Cool, 60, 72}}));
    engine.Frame(kOneFrame);
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  }
}
BENCHMARK(TrainingFrame)->UseRealTime()->Iterations(300)->Unit(benchmark::kMillisecond);

/// The seconds that it takes from the opening on.
double PlayWholeRun(Engine& engine) {
  SampleRun::Open(SpecialCommandId::MagicalHouseGarden);
  RunDice().Seed(1);
  const Ref<IkuseiPresenter> presenter = SampleRun::Enter(*engine.Kept());
  const Ref<Object> opening = &SampleRun::Views()->cutIn->scenarioStart->Node();
  SampleRun::ReadOnUntil([&] { return opening->IsActive(); });

  const auto start = std::chrono::steady_clock::now();
  for (int played = 0; IkuseiUtil::HasComeBackFile(); played += 10) {
    if (played > 7200) throw std::runtime_error("the run does not end");
    SampleRun::PlayByItself(*presenter);  // again, because a spot's first turn switches it off
    engine.Play(10);
  }
  const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
  presenter->Node().Destroy();
  return taken.count();
}

/// A whole run by auto play on the real scene, on the test clock and not drawn: at most 2 s.
void AutoRun(benchmark::State& state) {
  Engine engine;
  PlayWholeRun(engine);  // brings voices and pictures onto the device
  for (auto _ : state) state.SetIterationTime(PlayWholeRun(engine));
}
BENCHMARK(AutoRun)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen::Ikusei

#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/Engine.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Stage.h"
#include "engine/storage/Folders.h"
#include "engine/testing/Player.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/loading/LoadingCurtain.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

constexpr double kFrame = 1.0 / 60;

void PlayUntil(auto condition) {
  for (int frames = 0; !condition(); ++frames) {
    if (frames > 600) throw std::runtime_error("the way home is blocked");
    Engine::Get().Play(kFrame);
  }
}

bool IsCurtainOpen() { return !SceneManager::Instance()->GetCurtain()->Node().IsActive(); }

bool IsHomeUsable() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  return home && home->State() == HomeSceneController::ScreenState::Ready && IsCurtainOpen();
}

double SecondsFor(auto deed) {
  const auto start = std::chrono::steady_clock::now();
  deed();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

/// One start of the program on the device that keeps its files in this folder.
double TimeFromTitleToHome(const std::string& folder) {
  Engine engine;
  Service<Folders>().Use(folder);
  Service<SampleGame>().UseSampleAccount();
  SceneManager::Instance()->LoadScene("Title");
  PlayUntil([] { return IsCurtainOpen() && player::CanTouch("startButton"); });
  Service<Renderer>().TakePicture();
  return SecondsFor([] {
    player::Tap("startButton");
    PlayUntil(IsHomeUsable);
    Service<Renderer>().TakePicture();
  });
}

/// From the tap on the title to the first picture of a home that takes taps: login, tables, home answer,
/// sheets and partner. Curtains and fades cost no waiting on the test clock. At most 1 s once the files are
/// on the device.
void ToHome(benchmark::State& state) {
  const TemporaryFolder device;
  state.counters["first_visit_ms"] = TimeFromTitleToHome(device.Path()) * 1000;
  for (auto _ : state) state.SetIterationTime(TimeFromTitleToHome(device.Path()));
}
BENCHMARK(ToHome)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

/// One frame while the partner breathes and nobody touches anything: at most 1 ms before drawing, with
/// the list of what is seen and its meshes.
void HomeAtRest(benchmark::State& state) {
  Engine engine;
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  SceneManager::Instance()->LoadScene("Home");
  PlayUntil(IsHomeUsable);
  engine.Play(15);  // the greeting
  for (auto _ : state) {
    engine.Frame(kFrame);
    // Figures and particles do their work only when somebody wants to see them.
    for (const Stage::Item& item : Service<Stage>().Items())
      benchmark::DoNotOptimize(item.graphic->GetMesh());
  }
}
BENCHMARK(HomeAtRest)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace velumen

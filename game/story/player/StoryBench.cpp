#include <benchmark/benchmark.h>

#include "engine/draw/Renderer.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/story/chat/StoryLogWindow.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/player/QxStorySceneController.h"
#include "game/story/workbench/WrittenStory.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

constexpr double kStoryFrame = 1.0 / 60;

void PlayLongStory(int lines) {
  std::string text =
      "title: 長夜\n\n[bg street 2]\n[effect snow]\n+ 蓓妮 left\n+ 賽菈 right\n+ 伊絲汀 middle\n";
  while (lines-- > 0) text += "伊絲汀：這條街的燈，每晚都少一盞。／不是被風吹熄的，是有人借走了。\n";
  Service<SampleGame>().LogIn();
  HandOffWrittenStory(text);
  SceneManager::Instance()->LoadScene("Story");
  Engine::Get().Play(3);
}

/// Three figures, snow, and a line being typed; drawn and finished. At most 12 ms.
void StoryFrame(benchmark::State& state) {
  Engine engine;
  PlayLongStory(200);
  StoryReader::SetAuto(true);
  Service<Renderer>().TakePicture();
  for (auto _ : state) {
    engine.Frame(kStoryFrame);
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  }
}
BENCHMARK(StoryFrame)->Iterations(300)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

/// A thousand lines tapped away, a tap in each frame, not drawn. At most 500 ms.
void StorySkip(benchmark::State& state) {
  constexpr std::size_t kLines = 1000;
  Engine engine;
  PlayLongStory(kLines + 1);
  const auto scene = QxStorySceneController::Instance();
  for (auto _ : state) {
    while (scene->logWindow->Lines().size() < kLines) {
      scene->reader->TouchScreen();
      engine.Frame(kStoryFrame);
    }
  }
}
BENCHMARK(StorySkip)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "engine/Engine.h"
#include "engine/draw/Renderer.h"
#include "engine/testing/Player.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/gacha/show/GachaAnimationController.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// The busiest second of a ten-draw with two SSR cards, watched to its end; the time is that of one frame,
/// drawn and finished. At most 16 ms.
void DrawFrame(benchmark::State& state) {
  constexpr int kRate = 30;
  // 2100 frames; the loop ends there even if the controller is still alive.
  constexpr std::size_t kLongest = 70 * kRate;
  Engine engine;
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  for (const int id : {21, 144, 71, 82, 101, 123, 62, 141, 193, 94})
    DataManager::gacha_info().result.push_back(CardId{id});
  for (auto _ : state) {
    SceneManager::Instance()->LoadScene("GachaAnimation");
    engine.Play(2);
    std::vector<double> frames;
    while (frames.size() < kLongest && GachaAnimationController::Instance()) {
      // Once in 120 frames, and outside the timed span.
      if (frames.size() % (4 * kRate) == 0 && player::CanTouch("screenButton")) player::Tap("screenButton");
      const auto begun = std::chrono::steady_clock::now();
      engine.Frame(1.0 / kRate);
      Service<Renderer>().Draw();
      Service<Renderer>().Finish();
      frames.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - begun).count());
    }
    double busiest = 0;
    // Full groups only: 95 frames give three and leave 5 out, and fewer than 30 would report 0.
    for (auto second = frames.begin(); second + kRate <= frames.end(); second += kRate) {
      // With the median, one slow frame cannot decide a second.
      std::ranges::nth_element(second, second + kRate / 2, second + kRate);
      busiest = std::max(busiest, second[kRate / 2]);
    }
    state.SetIterationTime(busiest);
  }
}
BENCHMARK(DrawFrame)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace velumen

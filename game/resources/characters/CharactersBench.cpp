/*
 * Measures the time of a frame with characters on a stage: one partner, or 42 small figures.
 * Measure starts an engine with a logged-in sample game, lets the given function fill the stage,
 * and then times frame after frame.
 */
#include <benchmark/benchmark.h>

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Stage.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// Frames of a screen that `fill` has put characters on. Argument 0: up to the meshes; 1: drawn as well.
void Measure(benchmark::State& state, void (*fill)(Object& stage)) {
  Engine engine;
  Service<SampleGame>().Boot();
  Service<SampleGame>().LogIn();
  const Ref<Object> stage = engine.Kept()->AddChild("stage");
  stage->Add<Canvas>();
  ShowPicture(stage->AddChild("background")->Add<Image>(), "home_bg_1_2", PictureSize::Native);
  fill(*stage);
  // Runs before the timed loop, so its cost stays out of the result.
  engine.Play(1);

  for (auto _ : state) {
    engine.Frame(1.0 / 60);
    for (const Stage::Item& item : Service<Stage>().Items()) item.graphic->GetMesh();
    if (state.range(0) == 0) continue;
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  }
}

void PartnerAtRest(benchmark::State& state) {
  Measure(state, [](Object& stage) {
    // A controller starts at alpha 0, so without this fade the partner would stay invisible.
    const auto show = [](const Ref<Live2DControllerQx>& partner) { partner->Fade(1, 0); };
    Live2DManager::Instance()->LoadLive2D("isetin_main", &stage, {}, Live2DScene::home, {&stage, show});
  });
}
BENCHMARK(PartnerAtRest)->ArgName("drawn")->Arg(0)->Arg(1)->UseRealTime()->Unit(benchmark::kMillisecond);

void Minis42(benchmark::State& state) {
  Measure(state, [](Object& stage) {
    const auto walk = [](const Ref<QxMiniKyara>& mini) { mini->PlayAnimation(MiniKyaraAnimation::walk); };
    for (int i = 0; i < 42; ++i) {
      // Six columns, seven rows: the first stands at (-300, 440), the last, i = 41, at (300,
      // -580).
      const Vec2 at{-300.0f + i % 6 * 120, 440.0f - i / 6 * 170};
      // The number follows the column, so six different figures appear seven times over.
      LoadMiniKyara(MiniKyaraFile(MissionCharaId{1 + i % 6}), &stage, 13, at, {&stage, walk});
    }
  });
}
BENCHMARK(Minis42)->ArgName("drawn")->Arg(0)->Arg(1)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen

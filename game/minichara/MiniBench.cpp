#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "engine/templates/Showing.h"
#include "game/data/filters/MissionShibori.h"
#include "game/data/player/events/EventEffective.h"
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"
#include "sample/server/Calendar.h"

namespace velumen {
namespace {

/// 600 mini characters, a third with an event bonus, are filtered, sorted by it and drawn anew.
void MiniList600(benchmark::State& state) {
  Engine engine;
  const Ref<Object> stage = engine.Kept()->AddChild("stage");
  stage->Add<Canvas>();
  Showing::All().at("MiniList")(*stage);
  MyMini& minis = DataManager::my_mini();
  const Json models = sample::SampleAnswer("home", sample::SampleNow()).value()["user"]["mission_characters"];
  for (int row_id = minis.GetCardCount() + 1; row_id <= 600; ++row_id) {
    const auto mini = minis.AddMiniSingle(models[row_id % models.Size()]);
    mini->row_id = row_id;
    mini->special_bonus = row_id % 3 == 0 ? static_cast<float>(row_id % 50) : 0;
  }
  DataManager::eventEffective().mini_rule = [](const MiniCopy& mini, MissionViewMode) {
    return mini.special_bonus > 0;
  };
  DataManager::eventEffective().mini_mark_rule = [](const MiniCopy& mini) { return mini.special_bonus > 0; };
  MissionShibori& filter = DataManager::mission_shibori_info();
  filter.type_sort = MissionSortType::tokkou;
  filter.skill_subete = false;
  filter.skill_shibori[0] = filter.skill_shibori[1] = true;
  filter.SetShiboriCheck();
  const Ref<PartyMiniCharaBaseWindow> list = stage->FindBelow<PartyMiniCharaBaseWindow>();
  engine.Play(1);

  std::vector<double> times;
  for (auto _ : state) {
    const auto start = std::chrono::steady_clock::now();
    filter.jun_direction = !filter.jun_direction;
    list->Rebuild();
    engine.Frame(1.0 / 60);
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
    times.push_back(
        std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
  }
  std::ranges::sort(times);
  state.counters["median_ms"] = times[times.size() / 2];
}
BENCHMARK(MiniList600)->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(60);

}  // namespace

}  // namespace velumen

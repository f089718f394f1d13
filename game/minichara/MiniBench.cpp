/*
 * Times the rebuilding of a long list, once without drawing and once with it. All that stands
 * before the loop is set-up and is not timed: the list is opened, the player's minis are filled
 * up, an event is held and the filter is set. Each round then rebuilds the list and runs one
 * frame.
 */
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "engine/templates/Showing.h"
#include "game/data/filters/MissionShibori.h"
#include "game/data/player/events/testing/HeldEvent.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"
#include "sample/server/Calendar.h"

namespace velumen {
namespace {

/// 600 mini characters, a third with an event bonus, are filtered, sorted by it and shown anew. At most 16
/// ms.
void MiniList600(benchmark::State& state) {
  Engine engine;
  const Ref<Object> stage = engine.Kept()->AddChild("stage");
  stage->Add<Canvas>();
  // This showing also logs the sample player in, so it has to come before the data is added to.
  Showing::All().at("MiniList")(*stage);
  MyMini& minis = DataManager::my_mini();
  const Json models = sample::SampleAnswer("home", sample::SampleNow()).value()["user"]["mission_characters"];
  for (int row_id = minis.GetCardCount() + 1; row_id <= 600; ++row_id) {
    const auto mini = minis.AddMiniSingle(models[row_id % models.Size()]);
    mini->row_id = row_id;
    // Row 51 gets 51 % 50 = 1, while row 150 is a multiple of both and gets 0.
    mini->special_bonus = row_id % 3 == 0 ? static_cast<float>(row_id % 50) : 0;
  }
  HoldEvent({}, {4, 14, 24, 34, 44, 54, 64, 74, 84, 94});
  MissionShibori& filter = DataManager::mission_shibori_info();
  filter.type_sort = MissionSortType::tokkou;
  filter.skill_subete = false;
  std::ranges::fill(filter.skill_shibori, true);
  filter.SetShiboriCheck();
  const Ref<PartyMiniCharaBaseWindow> list = stage->FindBelow<PartyMiniCharaBaseWindow>();
  // One run and one drawing ahead of the loop keep first-time work out of the figures.
  engine.Play(1);
  Service<Renderer>().Draw();
  Service<Renderer>().Finish();

  for (auto _ : state) {
    // Turned each round, so that the sort has a new order to reach and not the one that already
    // stands.
    filter.jun_direction = !filter.jun_direction;
    list->Rebuild();
    engine.Frame(1.0 / 60);
    if (!state.range(0)) continue;
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  }
  state.counters["listed"] = static_cast<double>(MiniCharaData().showCardRowIdList.size());
}
BENCHMARK(MiniList600)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

}  // namespace velumen

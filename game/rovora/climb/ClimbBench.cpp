#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/values/Random.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/testing/Tables.h"
#include "game/rovora/climb/testing/HeadlessClimb.h"
#include "sample/server/Calendar.h"

namespace velumen {
namespace {

/// A map made and climbed to the top by the rules alone, with all its saves.
void TowerClimb(benchmark::State& state) {
  Engine engine;
  UseSampleTables();
  DataManager::SetServerTime(sample::SampleNow());
  for (auto _ : state) {
    Dice dice;
    dice.Seed(1);
    Climb climb = *Climb::Begin(SampleClimbers(), DungeonId{1}, MapId{11}, 1, dice);
    int continues = 0;
    HeadlessClimb{climb, dice, [&] { return ++continues; }}.Play();
    state.counters["battles"] = static_cast<double>(climb.Data().battelReport.size());
  }
}
BENCHMARK(TowerClimb)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen

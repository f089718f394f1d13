/*
 * Times building a run and playing it to its end, with tables, clock and start data set up once
 * before the loop.
 */
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/testing/Tables.h"
#include "game/training/model/Places.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "sample/server/Calendar.h"

namespace velumen::Ikusei {

namespace {

/// Four parts of twelve turns, without their saves.
void RunRules(benchmark::State& state) {
  Engine engine;
  UseSampleTables();
  DataManager::SetServerTime(sample::SampleNow());
  const IkuseiDataInitialValue start = SampleStart(SpecialCommandId::MagicalHouseGarden);
  for (auto _ : state) {
    Dice dice;
    // The seed is the same each time, so that every iteration makes the same draws and does equal
    // work.
    dice.Seed(1);
    const RunPointer run = StartRun(start, dice);
    HeadlessRun(*run).Play();
    state.counters["score"] = run->GetTotalScore();
  }
}
BENCHMARK(RunRules)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace velumen::Ikusei

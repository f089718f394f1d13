#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "engine/Engine.h"
#include "engine/storage/Folders.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/testing/Tables.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/training/model/Places.h"
#include "game/training/model/testing/RecordedRun.h"
#include "sample/SampleBuiltIn.h"
#include "sample/server/Calendar.h"

namespace velumen::Ikusei {
namespace {

/// A benchmark that only reports an error still ends the program as a success.
void RequireRecordedOutcome(const std::string& outcome) {
  if (outcome == kRecordedOutcome) return;
  std::fprintf(stderr, "The recorded run ends as '%s' in this build, not as '%s'.\n", outcome.c_str(),
               kRecordedOutcome);
  std::_Exit(EXIT_FAILURE);
}

/// Four parts of twelve turns with five partners, skills, items and episodes, saved to the disk at every
/// point: the time of the game's thread.
void WholeRun(benchmark::State& state) {
  const TemporaryFolder folder;
  Engine engine;
  Service<Folders>().Use(folder.Path());  // so that files are flushed as a player's are
  sample::FillBuiltIn();
  LocalizeManager::Instance()->Initialize();
  UseSampleTables();
  DataManager::SetServerTime(sample::SampleNow());
  const IkuseiDataInitialValue start = SampleStart(kRecordedPlace);

  std::vector<double> saves;
  const auto play = [&] {
    Dice dice;
    dice.Seed(kRecordedSeed);
    const RunPointer run = StartRun(start, dice);
    HeadlessRun driver(*run);
    driver.save = [&](ComebackTimingType next) {
      const auto before = std::chrono::steady_clock::now();
      run->WriteSaveFiles(next);
      saves.push_back(
          std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - before).count());
    };
    driver.Play();
    RequireRecordedOutcome(OutcomeOf(*run, driver));
  };
  play();  // reads the tables
  state.counters["saves"] = saves.size();
  saves.clear();
  for (auto _ : state) play();
  std::ranges::sort(saves);
  state.counters["save_median_ms"] = saves[saves.size() / 2];
  state.counters["save_99_ms"] = saves[saves.size() * 99 / 100];
}
BENCHMARK(WholeRun)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen::Ikusei

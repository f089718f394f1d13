#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/Engine.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/testing/Tables.h"
#include "sample/server/Calendar.h"

namespace velumen {
namespace {

constexpr int kCards = 2000, kMinis = 1000;
constexpr std::size_t kBytes = 3'000'000;

/// Repeats the list until it has so many entries, each with a number of its own under `id_key`.
void Multiply(Json& list, int count, std::string_view id_key) {
  const Json::ItemList models = std::exchange(list.Items(), {});
  for (int i = 0; i < count; ++i) list.Add(models[i % models.size()]).Set(id_key, i + 1);
}

/// The cards and mini characters are 0.9 MB. The rest is what else grows over the years: albums, tasks, and
/// presents, which are kept for their feature.
std::string LargeAnswer() {
  Json answer = sample::SampleAnswer("home", sample::SampleNow()).value();
  Json& user = answer["user"];
  Multiply(user["character_cards"]["cards"], kCards, "row_id");
  Multiply(user["mission_characters"], kMinis, "row_id");
  Multiply(user["character_card_album"], kCards, "card_id");
  Multiply(user["present_box"], 1000, "id");
  const Json best = user["mission_characters_highscores"]["4"].Items().front();
  const Json album = user["mission_characters_album"]["4"];
  for (int id = 1; id <= kMinis; ++id) {
    user["mission_characters_highscores"].Set(std::to_string(id), Json::Array({best, best, best}));
    user["mission_characters_album"].Set(std::to_string(id), album);
  }
  for (int tasks = 1000; answer.Dump().size() < kBytes; tasks += 1000)
    Multiply(user["tasks"], tasks, "task_id");
  return answer.Dump();
}

/// The time is that of parsing, applying and freeing. Only `apply_ms` falls into a frame: a request parses on
/// another thread.
void HomeAnswer(benchmark::State& state) {
  Engine engine;
  UseSampleTables();
  Util::SaveInt(PPKeys::TUTORIAL, TutorialUtil::tutorial_end_value);
  const std::string text = LargeAnswer();
  DataManager::ApplyHomeAnswer(Json::Parse(text));  // reads the tables

  using Timer = std::chrono::steady_clock;
  std::chrono::duration<double, std::milli> applying{};
  for (auto _ : state) {
    const Json answer = Json::Parse(text);
    const auto start = Timer::now();
    DataManager::ApplyHomeAnswer(answer);
    applying += Timer::now() - start;
  }
  if (DataManager::my_card().GetCardCount() != kCards || DataManager::my_mini().GetCardCount() != kMinis) {
    state.SkipWithError("the answer was not applied");
  }
  state.counters["MB"] = text.size() / 1e6;
  state.counters["apply_ms"] = applying.count() / state.iterations();
}
BENCHMARK(HomeAnswer)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace velumen

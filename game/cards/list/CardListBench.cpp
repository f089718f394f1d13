/*
 * Times how the inventory list is rebuilt for a player with 800 cards. The held cards are
 * generated and put in place first, then the shared filter is set and the window opened on a stage
 * of its own. A measured round flips the sort direction in that filter and has the list fetch its
 * rows again, so a round pays for filtering, sorting and showing. The argument decides whether it
 * pays for drawing too.
 */
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/list/IkuseiCardListView.h"
#include "game/cards/list/PartnerIchiranWindow.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/player/events/testing/HeldEvent.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

void HoldCards(int count) {
  const std::vector<CardId> ids = DataManager::character_card_table().GetInfoList();
  Json cards = Json::Array();
  // Row ids start at 1 and differ, while card ids repeat once the table runs out, so the table
  // must not be empty. For i = 799 this gives row 800 at level 1 + 19 = 20 with one limit break,
  // neither locked nor a favourite.
  for (int i = 0; i < count; ++i) {
    cards.Add(Json::Object({{"row_id", i + 1},
                            {"card_id", ids[i % ids.size()]},
                            {"exp", 0},
                            {"level", 1 + i % 30},
                            {"max_level", 30},
                            {"limit_break_count", i % 3},
                            {"commu_bonus_rates", std::vector{i % 7, 5, 5, 5, 5}},
                            {"lock", i % 4 == 0},
                            {"favorite", i % 9 == 0},
                            {"get_time", "2026-12-01 10:50:00"}}));
  }
  DataManager::my_card().Rebuild(Json::Object({{"cards", cards}}));
}

/// The most cards that a player can hold are filtered by rarity, skill, trait and event bonus, sorted, and
/// shown anew. At most 16 ms.
void CardList800(benchmark::State& state) {
  Engine engine;
  Service<SampleGame>().LogIn();
  HoldCards(800);
  std::vector<int> favoured;
  for (int id = 1; id < 250; ++id) {
    if (id % 3 != 0) favoured.push_back(id);
  }
  HoldEvent(favoured);
  IkuData().InitPartyIchiran();
  ShiboriInfo& filter = DataManager::shibori_info();
  filter.type_sort = SortType::limit_count;
  filter.rarity_subete = filter.skill_subete = filter.tokusei_subete = false;
  filter.rarity_shibori.fill(true);
  filter.skill_shibori.fill(true);
  filter.tokusei_type_subete.fill(true);
  filter.tokkou_shibori[0] = true;
  filter.SetShiboriCheck();

  const Ref<Object> stage = engine.Kept()->AddChild("stage");
  stage->Add<Canvas>();
  const auto window = Instantiate<PartnerIchiranWindow>(stage);
  window->Init({});
  window->Open();
  engine.Play(1);
  const auto turn_round = [&] {
    filter.jun_direction = !filter.jun_direction;
    // As long as the list has rows, this takes the path that keeps its place instead of building
    // the list from the start.
    window->Node().Find<IkuseiCardListView>()->RedrawContentLoop(true);
    engine.Play(1.0 / 60);
    if (!state.range(0)) return;
    Service<Renderer>().Draw();
    Service<Renderer>().Finish();
  };
  // Both ends of the list have been seen once: their pictures and glyphs are there.
  turn_round();
  turn_round();
  for (auto _ : state) turn_round();
}
// Wall-clock time is reported, so a round that waits for the renderer is charged for the wait as
// well.
BENCHMARK(CardList800)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace velumen

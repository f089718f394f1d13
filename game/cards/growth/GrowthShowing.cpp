/*
 * Puts the growth window into named states that can be looked at on a stage. All of them go
 * through Feed, which logs a sample game in, makes a choice directly in the shared data, opens the
 * window and taps its way to the wanted state.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/growth/SelectGrowItemWindow.h"
#include "game/data/player/MyItem.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

void Feed(Object& stage, std::initializer_list<const char*> taps, std::optional<int> coins = {}) {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  Service<SampleGame>().Server().ScriptDice({0, 0});
  if (coins) DataManager::my_item().SetItemCount(ItemID{1}, *coins);
  IkuData().SetGrowTargetCard(1008);
  // The target comes first, then the view, then the materials, as when a player taps through both
  // windows.
  IkuData().InitPartyGrowItemSelectView();
  for (const int row_id : {1002, 1040, 1029}) IkuData().UpdateSelectKyaraRowId(row_id);
  IkuData().UpdateSelectGrowItem(ItemID{301}, 12);
  const auto window = Instantiate<SelectGrowItemWindow>(&stage);
  window->Init({});
  window->Open();
  for (const char* tap : taps) {
    // The pause comes before each tap, so a showing begins right at its last one.
    Engine::Get().Play(0.5);
    player::Tap(tap);
  }
}

const Showing cards("CardGrowth", [](Object& stage) { Feed(stage, {}); });
const Showing items("CardGrowthItems", [](Object& stage) { Feed(stage, {"growTab1"}); });
const Showing question("CardGrowthQuestion", [](Object& stage) { Feed(stage, {"growButton"}); });
const Showing too_dear("NeedEnCountWin", [](Object& stage) { Feed(stage, {"growButton"}, 100); });

/// With `--at 1.5` the cranes.
const Showing cranes("CardGrowing", [](Object& stage) { Feed(stage, {"growButton", "okButton"}); });
// The further 2.5 seconds carry it past the cranes to the result.
const Showing grown("CardGrown", [](Object& stage) {
  Feed(stage, {"growButton", "okButton"});
  Engine::Get().Play(2.5);
});

}  // namespace
}  // namespace velumen

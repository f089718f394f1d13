/*
 * Registers named showings of the exploration screens, each of which brings a sample game into one
 * state. OpenStoreys does the shared work and then walks to the wanted window by taps.
 * FreeTheSlots prepares those that need a slot without a party on its way.
 */
#include "engine/Engine.h"
#include "engine/objects/Object.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/core/requests/ApiManager.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/workbench/KnowTower.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// The beast's party is back, the first is on its way, and the second slot is free. Then these are tapped.
void OpenStoreys(Object& stage, std::initializer_list<const char*> taps = {}, void (*prepare)() = nullptr) {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  Post(RovoraInfoApi(), {});
  Engine::Get().Play(0.5);
  // Runs after the info request has had half a second to be answered, so its changes are not
  // overwritten, and before the screen opens, so they are drawn.
  if (prepare) prepare();
  KnowTower();
  Instantiate<RovoraEventManager>(&stage)->OpenScreen(RovoraEventScreen::ExploreTower);
  Engine::Get().Play(1);
  for (const char* name : taps) {
    player::Tap(name);
    // Gives the window opened by one tap time to appear before the next name is looked for.
    Engine::Get().Play(0.5);
  }
}

void FreeTheSlots() {
  for (const int slot : {1, 3}) DataManager::eventRovoraEventInfo().RemoveRovoraExploreSlotFinishTime(slot);
  // Slot 3 also loses its party, so the beast's slot is shown with nobody chosen.
  DataManager::eventRovoraEventInfo().UpdateRovoraExplorePartyInfo(3, {-1});
}

const Showing storeys("TowerExplore", [](Object& stage) { OpenStoreys(stage); });
const Showing details("TowerExploreDetails", [](Object& stage) { OpenStoreys(stage, {"detailButton"}); });
const Showing cut_in("TowerExploreCutIn", [](Object& stage) {
  OpenStoreys(stage);
  // Tapped here and not through OpenStoreys, which would play on for half a second and show the
  // cut-in later.
  player::Tap("collectButton");
});
const Showing result("TowerExploreResult", [](Object& stage) {
  OpenStoreys(stage, {"collectButton", "finishCutIn"});
  // Longer than the 2.5 seconds of the experience count, so the finds have their turn.
  Engine::Get().Play(3);
});
const Showing ready("TowerExploreReady", [](Object& stage) {
  OpenStoreys(stage, {"slot1/free/readyButton", "boostButton"}, FreeTheSlots);
});
// On the screen the beast's slot is slot0, although its id is 3.
const Showing with_beast("TowerExploreReadyBeast",
                         [](Object& stage) { OpenStoreys(stage, {"slot0/free/readyButton"}, FreeTheSlots); });
const Showing party("TowerExploreParty", [](Object& stage) {
  OpenStoreys(stage, {"slot1/free/readyButton", "member1"}, FreeTheSlots);
});
const Showing used_up("TowerExploreUsedUp", [](Object& stage) {
  OpenStoreys(stage, {}, [] {
    FreeTheSlots();
    // Set after freeing, so that slot 3 is shown free but with its collections used up.
    DataManager::rovora_info().explore_get_reward_count[3] = 60;
  });
});

}  // namespace

}  // namespace velumen

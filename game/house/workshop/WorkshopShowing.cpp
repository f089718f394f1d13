/*
 * Registers views of the workshop for the sample account, each reached by real taps from its top
 * screen. One helper sets the data that leads home into the workshop, makes the scene and works
 * through a list of button names. A view is thus the state after its last tap, and some play on a
 * little to reach a later moment. Renaming a button in the screens means changing its name here
 * too.
 */
#include <initializer_list>

#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "game/core/words/Dates.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// The sample account's workshop after these taps.
void OpenWorkshop(Object& stage, std::initializer_list<const char*> taps,
                  std::initializer_list<int> used_up = {}) {
  Service<SampleGame>().SkipFirstVisits();
  DataManager::bg_time_check() = true;
  // Set before the scene is made, so that it opens in the workshop and not on the usual home
  // screen.
  DataManager::homeScreenDisplayInfo().SetMagicalHouseScreen();
  DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::IndoorTraining;
  Instantiate("HomeScene", stage.Parent());
  const auto wait_for = [](const char* name) {
    // At most 40 rounds of 0.3, so 12 in all, and then it goes on even if the button never came.
    // The extra 0.4 lets movement settle before the tap.
    for (int i = 0; i < 40 && !player::CanTouch(name); ++i) Engine::Get().Play(0.3, 0.1);
    Engine::Get().Play(0.4, 0.1);
  };
  wait_for("itemSynthesisButton");
  // Emptied only when the workshop is up but before the first tap, so the screens opened by the
  // taps find these items gone.
  for (const int item : used_up) DataManager::my_item().SetItemCount(ItemID{item}, 0);
  for (const char* name : taps) {
    wait_for(name);
    player::Tap(name);
  }
}

const Showing workshop("Workshop", [](Object& stage) { OpenWorkshop(stage, {}); });
const Showing pots("WorkshopPots", [](Object& stage) { OpenWorkshop(stage, {"itemSynthesisButton"}); });
const Showing materials("WorkshopMaterials", [](Object& stage) {
  OpenWorkshop(stage, {"itemSynthesisButton", "fillButton", "thisbutton", "thisbutton", "timeShortButton",
                       "okButton"});
});
const Showing hurry("WorkshopHurry", [](Object& stage) {
  // With these three gone, TimeShorteningItem falls through to the free stone.
  OpenWorkshop(stage, {"itemSynthesisButton", "hurryButton"}, {30, 41, 42});
});
const Showing no_stones("WorkshopNoStones", [](Object& stage) {
  // The stones are used up as well, so TimeShorteningItem finds nothing and the hurry button has
  // nothing to offer.
  OpenWorkshop(stage, {"itemSynthesisButton", "hurryButton"}, {2, 3, 30, 41, 42});
});
const Showing hurried("WorkshopHurried", [](Object& stage) {
  OpenWorkshop(stage, {"itemSynthesisButton", "hurryButton", "okButton"});
});
const Showing finish("WorkshopFinish", [](Object& stage) {
  OpenWorkshop(stage, {"itemSynthesisButton", "takeButton"});
  // The same taps as for the result below, but stopped after 2 instead of 5, while the finish is
  // still playing.
  Engine::Get().Play(2, 0.1);
});
const Showing result("WorkshopResult", [](Object& stage) {
  OpenWorkshop(stage, {"itemSynthesisButton", "takeButton"});
  Engine::Get().Play(5, 0.1);
});
const Showing exchange("WorkshopExchange", [](Object& stage) {
  OpenWorkshop(stage, {"itemExchangeButton", "thisbutton", "plus", "okButton"});
});
const Showing count("WorkshopCount",
                    [](Object& stage) { OpenWorkshop(stage, {"itemExchangeButton", "thisbutton"}); });
const Showing sell("WorkshopSell", [](Object& stage) {
  OpenWorkshop(stage, {"itemExchangeButton", "thisbutton", "okButton", "exchangeButton"});
});

}  // namespace

}  // namespace velumen

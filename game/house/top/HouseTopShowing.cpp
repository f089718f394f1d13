/*
 * Sets up two workbench views of the house's top, with and without a greeting, on a fixed clock
 * and random seed so that they look alike at each run.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/values/Random.h"
#include "game/core/words/Dates.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

// The scene is made last, because the settings before it are read as it opens.
void OpenHouseTop(Object& stage) {
  Service<SampleGame>().SkipFirstVisits();
  Service<SampleGame>().Server().SetNow(DateTime(2026, 12, 26, 16, 0));
  DataManager::bg_time_check() = true;
  Service<Random>().Seed(1);
  DataManager::homeScreenDisplayInfo().SetMagicalHouseScreen();
  Instantiate("HomeScene", stage.Parent());
}

const Showing house_top("HouseTop", OpenHouseTop);

const Showing house_greeting("HouseGreeting", [](Object& stage) {
  // Raises the greeting's chance to 100 percent.
  DataManager::wizards_house_debug().SetDebugGreeting(true);
  OpenHouseTop(stage);
});

}  // namespace
}  // namespace velumen

/*
 * Registers two showings that both open the home scene through OpenHome, which fixes the state and
 * the server's clock before it instantiates the scene. "HomeMenu" differs only in the menu screen
 * status.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/core/words/Dates.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

void OpenHome(Object& stage) {
  Service<SampleGame>().SkipFirstVisits();
  // The same picture whenever it is taken: in the evening light.
  Service<SampleGame>().Server().SetNow(DateTime(2026, 12, 26, 16, 0));
  DataManager::bg_time_check() = true;
  Instantiate("HomeScene", stage.Parent());
}

const Showing home("Home", OpenHome);

const Showing menu("HomeMenu", [](Object& stage) {
  // Comes before OpenHome, so the status is in place when the scene is instantiated.
  DataManager::homeScreenDisplayInfo().SetMenuScreen(MenuScreenStatus::none);
  OpenHome(stage);
});

}  // namespace
}  // namespace velumen

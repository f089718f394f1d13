#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/data/player/HomeScreenDisplayInfo.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

void OpenHome(Object& stage) {
  Service<SampleGame>().SkipFirstVisits();
  Instantiate("HomeScene", stage.Parent());
}

const Showing home("Home", OpenHome);

const Showing menu("HomeMenu", [](Object& stage) {
  DataManager::homeScreenDisplayInfo().SetMenuScreen(MenuScreenStatus::none);
  OpenHome(stage);
});

}  // namespace
}  // namespace velumen

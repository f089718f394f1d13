#include "game/home/HomeEntry.h"

#include "engine/templates/Registered.h"
#include "game/core/ApiManager.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/home/HomeSceneController.h"
#include "game/home/HomeSheets.h"
#include "game/home/bars/HomeBars.h"
#include "game/resources/SceneManager.h"

namespace velumen {
namespace {

const Registered<HomeEntry> registered;

}  // namespace

void HomeEntry::OnStart() { Post(HomeApi(), {this, &HomeEntry::EndLoadAPI}); }

void HomeEntry::EndLoadAPI() {
  HomeSceneController::Instance()->bars->ShowPlayer();
  LoadHomeSheets(HomeBackgroundName(), {this, &HomeEntry::EndLoad});
}

void HomeEntry::EndLoad() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  home->SetBackGround(HomeBackgroundName());
  home->SetUpGameScreen();
  SceneManager::Instance()->FadeCurtainOut();
}

}  // namespace velumen

#include "game/event/rerun/ReprintEventFinishConfirmationWindow.h"

#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

const Registered<ReprintEventFinishConfirmationWindow> registered;

}  // namespace

void ReprintEventFinishConfirmationWindow::OnChangeEventTop() {
  DataManager::homeScreenDisplayInfo().SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
}

}  // namespace velumen

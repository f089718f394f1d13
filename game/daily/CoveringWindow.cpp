#include "game/daily/CoveringWindow.h"

#include "game/home/HomeSceneController.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

void ShowMainScreen(bool shown) {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  if (home && home->home_screen) home->home_screen->SetHomeUiActive(shown);
}

}  // namespace

void CoveringWindow::InnerOpen() {
  this_win()->Open({this, [this] {
                      if (IsClosing()) return;
                      Opened();
                      ShowMainScreen(false);
                    }});
}

void CoveringWindow::InnerClose() {
  ShowMainScreen(true);
  HomeGameWindow::InnerClose();
}

}  // namespace velumen

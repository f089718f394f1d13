/*
 * Hides home's interface once the window stands, and shows it again as the first step of closing.
 */
#include "game/daily/CoveringWindow.h"

#include "game/resources/scenes/HomeUi.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

void CoveringWindow::InnerOpen() {
  this_win()->Open({this, [this] {
                      // A close during the opening has already shown home again; hiding it now
                      // would leave it hidden.
                      if (IsClosing()) return;
                      Opened();
                      SetHomeUiActive(false);
                    }});
}

void CoveringWindow::InnerClose() {
  SetHomeUiActive(true);
  HomeGameWindow::InnerClose();
}

}  // namespace velumen

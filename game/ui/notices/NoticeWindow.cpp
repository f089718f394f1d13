/*
 * Hands the callback either to OnDismiss or to QxWindow::Present, never both.
 */
#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

void NoticeWindow::Present(Callback<> callback, CallsBack when) {
  if (when == CallsBack::AtOnce) OnDismiss.Add(std::exchange(callback, {}));
  QxWindow::Present(std::move(callback));
}

}  // namespace velumen

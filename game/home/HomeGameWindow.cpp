/*
 * Carries a window from opening to the end of its object. Closing tells the opener first, and then
 * takes one of three ways, depending on whether there is a `QxWindow` and on which object it sits.
 */
#include "game/home/HomeGameWindow.h"

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

void HomeGameWindow::SetUp(Callback<> closed) {
  Init(std::move(closed));
  InnerOpen();
}

void HomeGameWindow::Init(Callback<> closed) {
  callback = std::move(closed);
  closing = false;
  if (const Ref<QxWindow> window = this_win()) window->OnDismiss.Add(this, &HomeGameWindow::Close);
  Init();
}

void HomeGameWindow::Close() {
  // The flag is set before the callback runs, so a second call that comes in through `OnDismiss`
  // or out of the callback ends here.
  if (std::exchange(closing, true)) return;
  callback();
  if (!IsEnding()) InnerClose();
}

void HomeGameWindow::InnerOpen() {
  if (const Ref<QxWindow> window = this_win()) window->Open();
}

void HomeGameWindow::InnerClose() {
  const Ref<QxWindow> window = this_win();
  if (!window) return Node().Destroy();
  if (&window->Node() == &Node()) return window->Dismiss();
  window->Close({this, [this] { Node().Destroy(); }});
}

Ref<QxWindow> HomeGameWindow::this_win() const {
  if (const Ref<QxWindow> own = Node().Find<QxWindow>()) return own;
  return window_object ? window_object->Find<QxWindow>() : nullptr;
}

}  // namespace velumen

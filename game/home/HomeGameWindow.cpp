#include "game/home/HomeGameWindow.h"

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

constexpr float kLingerTime = 0.5f;

}  // namespace

void HomeGameWindow::SetUp(Callback<> closed) {
  Init(std::move(closed));
  InnerOpen();
}

void HomeGameWindow::Init(Callback<> closed) {
  callback = std::move(closed);
  closing = false;
  Init();
}

void HomeGameWindow::Close() {
  if (std::exchange(closing, true)) return;
  callback();
  if (!IsEnding()) InnerClose();
}

void HomeGameWindow::InnerOpen() {
  if (const Ref<QxWindow> window = this_win()) window->Open();
}

void HomeGameWindow::InnerClose() {
  if (const Ref<QxWindow> window = this_win()) window->Close();
  Node().Destroy(kLingerTime);
}

void HomeGameWindow::CloseAndDestroy() {
  this_win()->Close({this, [this] { Node().Destroy(); }});
}

Ref<QxWindow> HomeGameWindow::this_win() const {
  if (const Ref<QxWindow> own = Node().Find<QxWindow>()) return own;
  return window_object ? window_object->Find<QxWindow>() : nullptr;
}

}  // namespace velumen

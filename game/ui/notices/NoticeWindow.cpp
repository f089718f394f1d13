#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

void NoticeWindow::Present(Callback<> callback, CallsBack when) {
  closeCallback = std::move(callback);
  calls_back = when;
  Open();
}

void NoticeWindow::Dismiss() {
  Close({this, [this] {
           std::exchange(closeCallback, {})();
           Node().Destroy();
         }});
  if (calls_back == CallsBack::AtOnce) std::exchange(closeCallback, {})();
}

}  // namespace velumen

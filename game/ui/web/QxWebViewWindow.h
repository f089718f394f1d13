#pragma once

#include "game/ui/web/QxWebView.h"

namespace velumen {

class QxWindow;

/// Opens and closes a window together with the page in it, which is named "webView". It can be opened again.
class QxWebViewWindow : public Component {
 public:
  void Open(std::string url, const QxWebView::Headers& headers = {}, Callback<const std::string&> onJS = {});
  /// One that was never opened ignores it.
  void Close(Callback<> finish = {});

 private:
  Link<QxWebView> webView{this, "webView"};
  Ref<QxWindow> window;
};

}  // namespace velumen

#include "game/ui/web/QxWebViewWindow.h"

namespace velumen {

/// Opens any page in a window, to try the web view by hand. Only its template names it.
class HomeWebViewTest : public Component {
  void OnClickOpen() {
    curtain->SetActive(true);
    webView->Open(url);
  }
  void OnClickClose() {
    webView->Close({this, [this] { curtain->SetActive(false); }});
  }

  Link<Object> curtain{this, "curtain"};
  Link<QxWebViewWindow> webView{this, "page"};
  Setting<std::string> url{this, "url"};
  Operation open{this, "OnClickOpen", &HomeWebViewTest::OnClickOpen};
  Operation close{this, "OnClickClose", &HomeWebViewTest::OnClickClose};
};

namespace {
const Registered<HomeWebViewTest> registered;
}

}  // namespace velumen

/*
 * Ties a page to the window around it: Open starts both, while Close lets the window finish first.
 */
#include "game/ui/web/QxWebViewWindow.h"

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<QxWebViewWindow> registered;

}  // namespace

void QxWebViewWindow::Open(std::string url, const QxWebView::Headers& headers,
                           Callback<const std::string&> onJS) {
  window = Node().Find<QxWindow>();
  Node().SetActive(true);
  webView->Open(std::move(url), headers, std::move(onJS));
  window->Open();
}

void QxWebViewWindow::Close(Callback<> finish) {
  if (!window) return;
  window->Close({this, [this, finish] {
                   // The page stays in the window until that has closed, and `finish` runs last.
                   webView->Close();
                   finish();
                 }});
}

}  // namespace velumen

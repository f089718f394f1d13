/*
 * Fills a window made for one page: Init loads the page, gives the back key its layer and opens
 * the window, and Close dismisses it.
 */
#include "game/ui/web/TransactionWebViewController.h"

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<TransactionWebViewController> registered;

}  // namespace

void TransactionWebViewController::Init(std::string url, const QxWebView::Headers& headers,
                                        Callback<const std::string&> onJS,
                                        BackKeyManager::PosType backKeyLayer) {
  webView->Open(std::move(url), headers, std::move(onJS));
  backKey->SetType(backKeyLayer);
  Node().Find<QxWindow>()->Open();
}

void TransactionWebViewController::Close() { Node().Find<QxWindow>()->Dismiss(); }

}  // namespace velumen

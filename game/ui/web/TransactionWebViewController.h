#pragma once

#include "game/ui/buttons/BackKeyManager.h"
#include "game/ui/web/QxWebView.h"

namespace velumen {

/// A window that shows one page, such as the notice of a purchase, and is gone when it is closed:
///
///     Instantiate<TransactionWebViewController>(canvas)->Init(Util::GetURLFromHTMLName(name));
class TransactionWebViewController : public Component {
 public:
  /// In the frame in which it is made, so that the back key still hears of `backKeyLayer`.
  void Init(std::string url, const QxWebView::Headers& headers = {}, Callback<const std::string&> onJS = {},
            BackKeyManager::PosType backKeyLayer = BackKeyManager::PosType::Normal);
  void Close();

 private:
  Link<QxWebView> webView{this, "webView"};
  Link<BackKeyBinding> backKey{this, "closeButton"};
  Operation close{this, "ClosePage", &TransactionWebViewController::Close};
};

}  // namespace velumen

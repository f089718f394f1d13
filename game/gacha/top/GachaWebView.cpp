/*
 * Puts the folder in front of a page name, so that "rules" becomes "gacha/rules", and opens its
 * address in a new web window.
 */
#include "game/gacha/top/GachaWebView.h"

#include "game/core/start/ServerList.h"
#include "game/ui/web/TransactionWebViewController.h"

namespace velumen {

void OpenGachaWebView(const std::string& name, const Ref<Object>& parent) {
  Instantiate<TransactionWebViewController>(parent)->Init(Util::GetURLFromHTMLName("gacha/" + name));
}

}  // namespace velumen

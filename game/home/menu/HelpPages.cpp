/*
 * Both classes share two helpers: one opens the help page in the web window of their own object,
 * with a query appended if there is one, and the other destroys that object from the window's
 * close callback.
 */
#include "game/home/menu/HelpPages.h"

#include "engine/templates/Registered.h"
#include "game/core/start/ServerList.h"
#include "game/ui/web/QxWebViewWindow.h"

namespace velumen {
namespace {

const Registered<HelpWindow, HelpWebView> registered;

void OpenHelp(Object& window, const std::string& query) {
  window.Find<QxWebViewWindow>()->Open(Util::GetURLFromHTMLName("help/help") + query);
}

void CloseForGood(Object& window) {
  window.Find<QxWebViewWindow>()->Close({&window, [&window] { window.Destroy(); }});
}

}  // namespace

void HelpWindow::InnerOpen() { OpenHelp(Node(), {}); }
void HelpWindow::InnerClose() { CloseForGood(Node()); }

void HelpWebView::Open(const std::string& getParam) { OpenHelp(Node(), getParam); }
void HelpWebView::Close() { CloseForGood(Node()); }

}  // namespace velumen

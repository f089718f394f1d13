/*
 * Opens the help page of a special command in a web window, with the command's id as the last part
 * of the page's name, until `Close` shuts it.
 */
#include "game/training/windows/IkuseiWebView.h"

#include "engine/templates/Registered.h"
#include "game/core/start/ServerList.h"
#include "game/core/words/ResourceNames.h"
#include "game/ui/web/QxWebViewWindow.h"

namespace velumen::Ikusei {
namespace {

const Registered<IkuseiWebView> registered;

}  // namespace

void IkuseiWebView::OpenSpecialCommandInfo(SpecialCommandId id) {
  webViewWindow->Open(Util::GetURLFromHTMLName(Util::Named("training/special_command_hint_", id)));
}

void IkuseiWebView::Close() { webViewWindow->Close(); }

}  // namespace velumen::Ikusei

//INC

namespace velumen::Ikusei {
namespace {

const Registered<IkuseiWebView> registered;

}  // namespace

void IkuseiWebView::OpenSpecialCommandInfo(SpecialCommandId id) {
  webViewWindow->Open(Util::GetURLFromHTMLName(Util::Named("training/special_command_hint_", id)));
}

void IkuseiWebView::Close() { webViewWindow->Close(); }

}  // namespace velumen::Ikusei

#pragma once

#include <string>

#include "engine/pages/WebEngine.h"
#include "engine/templates/Link.h"

namespace velumen {

class WebPage;

/// A page of the content server in a rectangle of a window, behind the lantern while it loads. The page is
/// drawn like any image, so it follows the window however that moves.
///
///     <QxWebView name="terms" size="fill" margin="inside"/>
///     terms->Open(Util::GetURLFromHTMLName("help/help"));
class QxWebView : public Component {
 public:
  using Headers = WebEngine::Headers;

  /// `onJS` hears every message of the page. One that holds "browser:" and answers a tap also opens the
  /// rest of it in the system's browser. Opening switches the object on, closing switches it off.
  void Open(std::string url, const Headers& headers = {}, Callback<const std::string&> onJS = {});
  void Close();

  void Build() override;

 private:
  void Loaded();
  void Failed();
  void Hear(const std::string& message);

  Link<WebPage> page{this, "page"};
  Link<Object> loadingWin{this, "loadingWin"};
  Link<Object> failure{this, "failure"};
  Callback<const std::string&> onJS;
};

}  // namespace velumen

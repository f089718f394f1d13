#pragma once

#include "engine/templates/Link.h"
#include "game/data/TrainingKinds.h"

namespace velumen {
class QxWebViewWindow;
}

namespace velumen::Ikusei {

/// The page that explains a place's special command at length.
class IkuseiWebView : public Component {
 public:
  void OpenSpecialCommandInfo(SpecialCommandId id);
  void Close();

 private:
  Link<QxWebViewWindow> webViewWindow{this, "webViewWindow"};
  Operation close{this, "CloseView", &IkuseiWebView::Close};
};

}  // namespace velumen::Ikusei

#pragma once

#include <string>

#include "game/home/HomeGameWindow.h"

namespace velumen {

/// The help pages, from the menu.
class HelpWindow : public HomeGameWindow {
 protected:
  void InnerOpen() override;
  void InnerClose() override;
};

/// The help pages at one of their sections, for a form that points there. It is gone once it has closed.
class HelpWebView : public Component {
 public:
  /// `getParam` is a query, from its "?" on.
  void Open(const std::string& getParam);
  void Close();

 private:
  Operation close{this, "ClosePage", &HelpWebView::Close};
};

}  // namespace velumen

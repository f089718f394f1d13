#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class BackKeyBinding;

/// A form of the support site, in a window. Its address tells who the player is and never goes into a log.
/// The window is gone once it has closed.
class InquiryWindow : public Component {
 public:
  /// For `ErrorManager::open_inquiry`, whose windows lie over the scene.
  static void OpenOver(const std::string& url, Object& window);

  void Open(const std::string& url);
  void Close();

 private:
  void Hear(const std::string& message);

  Link<BackKeyBinding> backKey{this, "closeButton"};
  Operation close{this, "ClosePage", &InquiryWindow::Close};
};

}  // namespace velumen

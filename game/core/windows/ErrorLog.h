#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class CanvasGroup;
class Label;

/// A toast for developers: `ErrorManager::DisplayLog`. It takes no touches and ends by itself.
class ErrorLog : public Component {
 public:
  void SetWindow(const std::string& description, float displayTime);
  /// Makes room for a newer one.
  void Rise(float by);

 private:
  Link<CanvasGroup> toast{this, "toast"};
  Link<Label> LogDescription{this, "LogDescription"};
};

}  // namespace velumen

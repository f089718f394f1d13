#pragma once

#include "game/home/HomeGameWindow.h"

namespace velumen {

/// A window that covers all of home, which stops drawing its main screen meanwhile.
class CoveringWindow : public HomeGameWindow {
 protected:
  /// It stands, and takes input.
  virtual void Opened() {}
  void InnerOpen() override;
  void InnerClose() override;
};

}  // namespace velumen

#pragma once

#include "engine/objects/Ref.h"

namespace velumen {

class Object;

/// The lantern with a bar under it, for loads that the player has to wait for. It is up as long as any one of
/// these exists.
class LoadWindow {
 public:
  LoadWindow();
  LoadWindow(const LoadWindow&) = delete;
  ~LoadWindow();

  void SetLoadBarValue(float progress) const;
  static bool IsUp();

 private:
  Ref<Object> window;
};

}  // namespace velumen

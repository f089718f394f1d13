#pragma once

#include "engine/objects/Object.h"

namespace velumen {

/// What lies over every scene and outlives it, from the bottom up. The dialogs begin at 4000.
enum class OverScene {
  Windows = 1000,
  TouchBlock = 1400,
  Notices = 1500,
  Curtain = 3000,
  LoadingSign = 3100,
  LoadWindow = 3200,
  FrameTime = 9000
};

/// The canvas of that height; it fills the screen.
Ref<Object> CanvasOver(OverScene height);

}  // namespace velumen

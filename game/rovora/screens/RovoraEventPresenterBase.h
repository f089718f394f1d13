#pragma once

#include "engine/objects/Object.h"
#include "engine/time/Routine.h"

namespace velumen {

/// The root of each screen that `RovoraEventManager` stacks.
class RovoraEventPresenterBase : public Component {
 public:
  /// It has just been put on top of the stack.
  virtual void Initialize() = 0;
  /// The screen above it closes, and may have changed what it shows.
  virtual void UpdateScreen() {}
};

/// How the tower's screens come and go. It stands beside a `CanvasGroup`:
/// `with="CanvasGroup RovoraEventScreenAnimator"`.
class RovoraEventScreenAnimator : public Component {
 public:
  static constexpr float FadeTime = 0.2f;

  /// Not seen, and not to be touched.
  void Initialize();
  /// A screen that covers all says `isHideOtherScreen`: those below it are then switched off.
  Task ShowScreenAnimation(bool isHideOtherScreen);
  Task HideScreenAnimation();
};

}  // namespace velumen

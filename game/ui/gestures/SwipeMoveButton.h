#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// A piece that follows the finger that took it.
class SwipeMoveButton : public Component, public PressHandler {
 public:
  /// Each comes once for a hold, with the piece's local position.
  void Initialize(Callback<Vec2> on_touch, Callback<Vec2> on_release);

  void OnFrame() override;
  void OnPointerDown(const PointerEvent&) override;
  void OnPointerClick(const PointerEvent&) override;

 private:
  void LetGo();

  Callback<Vec2> onTouch, onRelease;
  bool isHold = false;
  bool isCalledOnTouch = false;
  Vec2 lastPos;
  float unTapTime = 0;
};

}  // namespace velumen

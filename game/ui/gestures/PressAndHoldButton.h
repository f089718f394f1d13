#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// Tells when a finger goes down on it, and once when that lifts or slides off. It has no sound and no
/// motion, and minds no other button.
class PressAndHoldButton : public Component, public PressHandler {
 public:
  Event<> OnClick;
  Event<> OnRelease;

  void OnPointerDown(const PointerEvent&) override {
    isPress = true;
    OnClick.Fire();
  }
  void OnPointerClick(const PointerEvent&) override { Release(); }
  void OnPointerExit(const PointerEvent&) override { Release(); }

 private:
  void Release() {
    if (std::exchange(isPress, false)) OnRelease.Fire();
  }

  bool isPress = false;
};

}  // namespace velumen

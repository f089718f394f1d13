#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// Tells when a finger comes onto it and when one goes down on it. A press is both.
class SwipeButton : public Component, public PressHandler {
 public:
  Event<> OnSwipe;

  void OnPointerDown(const PointerEvent&) override { OnSwipe.Fire(); }
  void OnPointerEnter(const PointerEvent&) override { OnSwipe.Fire(); }
};

}  // namespace velumen

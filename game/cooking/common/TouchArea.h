#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// Hears a finger the moment it goes down, and needs no rest between two, as a button does.
///
///     <TouchArea with="Image" color="clear" size="fill" onTouch="TapScreen"/>
class TouchArea : public Component, public PressHandler {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void OnPointerDown(const PointerEvent&) override { OnTouch.Fire(); }

 private:
  Event<> OnTouch;
};

}  // namespace velumen

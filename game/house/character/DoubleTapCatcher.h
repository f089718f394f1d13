#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// Lies behind a character while the controls are hidden, and hears the two taps within a second that bring
/// them back. It is no button, since a button rests too long for a quick second tap.
class DoubleTapCatcher : public Component, public PressHandler {
 public:
  Event<> OnTap, OnDoubleTap;

  void OnEnable() override { first_tap.reset(); }
  void OnPointerClick(const PointerEvent&) override;

 private:
  std::optional<double> first_tap;
};

}  // namespace velumen

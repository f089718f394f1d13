#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/touch/Handlers.h"
#include "game/resources/sound/CommonSounds.h"
#include "game/ui/buttons/PressMotion.h"

namespace velumen {

/// Tells of a quick slide that begins and ends on it. It takes none while a button is pressed.
class QxButtonSlide : public Component, public PressHandler {
 public:
  /// The event's `delta` points from the release back to the press: a slide to the left has a positive x.
  Event<const PointerEvent&> OnSlide;
  /// Half as far and half as fast is enough.
  Setting<bool> IsHighSensitivity{this, "highSensitivity", false};

  void ReadTemplate(Attributes& attributes) override;
  void OnDisable() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;

 private:
  void GiveUp();

  CommonSE slideSE = CommonSE::none;
  PressMotion motion;
  bool is_enabled = true;
  bool is_pressed = false;
  Vec2 pressed_pos;
  double pressed_time = 0;
};

}  // namespace velumen

#pragma once

#include "engine/templates/Link.h"

namespace velumen {

/// Sparks where a finger goes down, and a trail that follows it. It takes no touches itself.
class QxTapEffectController : public Component {
 public:
  void OnFrame() override;

 private:
  void Refresh(Vec2 at);

  TemplateLink tap_par{this, "tap"};
  TemplateLink slide_par{this, "slide"};
  Ref<Object> actual_par;
};

}  // namespace velumen

#pragma once

#include "engine/templates/Link.h"
#include "engine/touch/Handlers.h"

namespace velumen {

class QxButton;

/// Turns a swipe over a paged window into a press of its "leftArrow" or "rightArrow": one for each touch, and
/// only of an arrow that is shown. A button under the finger gets no click, as with any drag.
class WindowSlideController : public Component, public DragHandler {
 public:
  bool WantsDrag(Vec2 way) const override;
  void OnBeginDrag(const PointerEvent&) override { canDrag = true; }
  void OnDrag(const PointerEvent& event) override;

 private:
  Link<QxButton> leftArrow{this, "leftArrow"}, rightArrow{this, "rightArrow"};
  Setting<float> moveThreshold{this, "moveThreshold", 80};
  bool canDrag = false;
};

}  // namespace velumen

#pragma once

#include <cmath>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// Tells of a swipe to a side over anything that it holds. A button on which it begins gets no click.
class SwipeArea : public Component, public DragHandler {
 public:
  /// 1 is a swipe to the left, which turns on; -1 one to the right.
  Event<int> OnSwipe;

  bool WantsDrag(Vec2 way) const override { return std::abs(way.x) > std::abs(way.y); }
  /// A finger that taps may tremble.
  float DragThreshold() const override { return 30; }
  void OnEndDrag(const PointerEvent& event) override {
    const Vec2 way = event.position - event.press_position;
    if (WantsDrag(way) && std::abs(way.x) >= DragThreshold()) OnSwipe.Fire(way.x < 0 ? 1 : -1);
  }
};

}  // namespace velumen

#pragma once

#include "engine/templates/Link.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// Lets one finger drag the map, and two fingers or the wheel zoom it, while it is enabled.
class MapPinch : public Component, public DragHandler, public WheelHandler {
 public:
  void ResetScale();
  /// From the second finger until the last has lifted: one that rests on a room does not mean that room.
  bool IsPinching() const { return is_pinching; }

  void OnFrame() override;
  void OnDisable() override;
  void OnDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent&, float steps) override;

 private:
  void SetZoom(float scale);
  void DragChangedPos(Vec2 delta);

  /// The frame grows; the content moves within it.
  Link<Object> size_rect{this, "zoomFrame"}, TargetObj{this, "zoomContent"};
  float prevDist = 0;
  bool is_pinching = false;
};

}  // namespace velumen

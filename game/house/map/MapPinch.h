#pragma once

#include "engine/templates/Link.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// Lets one finger drag the map, and two fingers or the wheel zoom it, while it is enabled.
class MapPinch : public Component, public DragHandler, public WheelHandler {
 public:
  void ResetScale();

  void OnFrame() override;
  void OnDisable() override { prevDist = 0; }
  void OnDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent&, float steps) override;

 private:
  void SetZoom(float scale);
  void DragChangedPos(Vec2 delta);

  /// The frame grows; the content moves within it.
  Link<Object> size_rect{this, "zoomFrame"}, TargetObj{this, "zoomContent"};
  float prevDist = 0;
};

}  // namespace velumen

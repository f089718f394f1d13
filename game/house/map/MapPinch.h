#pragma once

#include "engine/templates/Link.h"
#include "game/ui/gestures/PinchArea.h"

namespace velumen {

/// The house's map, which can be dragged and zoomed while this is enabled.
class MapPinch : public PinchArea {
 public:
  void ResetScale();

 private:
  void DragBy(Vec2 way) override;
  void ZoomBy(float change) override;
  void SetZoom(float scale);
  void DragChangedPos(Vec2 delta);

  /// The frame grows; the content moves within it.
  Link<Object> size_rect{this, "zoomFrame"}, TargetObj{this, "zoomContent"};
};

}  // namespace velumen

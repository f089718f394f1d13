#pragma once

#include "engine/objects/Component.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// A picture that one finger drags and two fingers or the wheel zoom. Its scene has to allow a second finger:
/// `Service<Input>().SetMultiTouch(true)`.
class PinchArea : public Component, public DragHandler, public WheelHandler {
 public:
  /// From the second finger until the last has lifted: one that rests meanwhile neither drags nor taps.
  bool IsPinching() const { return is_pinching; }

  void OnFrame() override;
  void OnDisable() override;
  void OnDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent&, float steps) override;

 protected:
  virtual void DragBy(Vec2 way) = 0;
  /// 1 is the picture's own size.
  virtual void ZoomBy(float change) = 0;

  /// The place of a picture that may move by so much to each side; not at all where that is negative.
  static Vec2 Within(Vec2 place, Vec2 spare);

 private:
  float last_distance = 0;  // between two fingers; 0 while there are fewer
  bool is_pinching = false;
};

}  // namespace velumen

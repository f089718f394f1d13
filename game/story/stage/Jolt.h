#pragma once

#include "engine/objects/Object.h"
#include "engine/time/Routine.h"

namespace velumen {

/// Shakes its object or makes it hop. It keeps the place of rest, so that a second jolt during the first
/// leaves nothing shifted.
class Jolt : public Component {
 public:
  static Ref<Jolt> Of(Object& target);

  /// `range` is in units of the world. It lasts about 0.4 times `time`.
  Running Shake(float range, float time, float period);
  void Hop();

 private:
  Routine Shake_X_V2(float range, float time, float period);
  void ShiftTo(float offset);

  Running shaking;
  float shift = 0;
  Tween hopping;
  Vec2 rest_pivot;
};

}  // namespace velumen

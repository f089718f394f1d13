#pragma once

#include "engine/base/Vec2.h"

namespace velumen {

enum class BodyType { Other = 1, Head, Arm, Foot, LowerBody };

/// Tells from the way of a finger what it does to a wizard. "Nade" is a stroke. Ways are in units of the
/// screen, times in seconds.
class NadeGesture {
 public:
  enum class Gesture { None, TapOtherFoot, TapFoot, OverTap, Flick, NadeHead, NadeArm, NadeFoot };

  void BeginNade(Vec2 at, double now);
  /// The finger has moved, and is over this part now. A stroke counts as soon as it is long enough, and
  /// uses the touch up.
  Gesture AddNade(BodyType part, Vec2 at);
  /// `part` is where the touch began.
  Gesture EndNade(BodyType part, double now);

 private:
  struct Ways {
    float other = 0, head = 0, arm = 0, lower_body = 0;
  };

  Ways ways;
  Vec2 nadePos;
  double pressed_at = 0, last_tap_touch = -1;
  int touch_count = 0;
  bool canDrag = true;
};

}  // namespace velumen

#pragma once

#include "engine/figures/Habits.h"
#include "engine/objects/Object.h"

namespace velumen {

/// Stands beside a `Figure` and lets it blink, breathe, look at something and speak, on top of the motion
/// that plays. It steers the parameters that all partners have: "ParamEyeLOpen", "ParamBreath", "ParamAngleX"
/// and so on.
class Liveliness : public Component {
 public:
  void OnAnimated() override;

  Blink blink;
  Breath breath;
  Gaze gaze;
  Mouth mouth;
};

}  // namespace velumen

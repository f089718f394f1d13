#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

namespace velumen {

/// What a battle has earned. The missions have it; the battle's scene finds it by the name of its template.
class MissionResultScreen : public Component {
 public:
  static constexpr char kTemplate[] = "MissionResultView";
  /// Fills it and leaves it hidden. `finish` comes with its last button.
  virtual void Initialize(Callback<> finish) = 0;
  virtual void Animate() = 0;
};

}  // namespace velumen

#pragma once

#include "engine/objects/Life.h"

namespace velumen {

/// Ties together what belongs to one presentation, so that all of it can be ended at once. The tasks and
/// tweens in it end with it, too, when it is destroyed.
class Scope : public Living {
 public:
  Scope() = default;

  /// Ends its tasks; each tween stops where it is or jumps to its end, as it was told to. What comes into the
  /// scope later is not touched.
  void Cancel() const;

  void CompleteTweens() const;
  void KillTweens() const;
};

}  // namespace velumen

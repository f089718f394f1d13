#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

namespace velumen {

/// Hides the screen while something else is set up behind it. `Show` switches its object on; its user
/// switches it off after `Hide`.
class ILoadingCurtain : public Component {
 public:
  static constexpr float kMoveTime = 0.3f;

  virtual void Show(Callback<> shown = {}) = 0;
  virtual void Hide(Callback<> hidden = {}) = 0;
};

}  // namespace velumen

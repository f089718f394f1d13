#pragma once

#include "game/ui/widgets/FadingPanel.h"

namespace velumen::Ikusei {

/// A panel of the training screen. Showing one that is there, or hiding one that is not, takes no time.
class TurnPanel : public FadingPanel {
 public:
  void Show(bool isAnimate = true) {
    if (!isAnimate) return SetShown(true);
    if (!IsShown()) FadeIn();
  }
  void Hide(bool isAnimate = true, Callback<> onFinish = {}) {
    if (isAnimate && Node().IsSwitchedOn()) return FadeOut(std::move(onFinish));
    SetShown(false);
    onFinish();
  }
};

}  // namespace velumen::Ikusei

#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/ui/loading/ILoadingCurtain.h"

namespace velumen {

class CanvasGroup;

/// The two wings that close between scenes. While they are on stage no touch gets through.
class LoadingCurtain : public ILoadingCurtain {
 public:
  void Build() override { SetClosed(0); }
  void OnFrame() override;

  /// The later call has the last word on where the wings end; both callbacks come.
  void Show(Callback<> shown = {}) override;
  void Hide(Callback<> hidden = {}) override;

  /// Shut, or on its way there.
  bool IsShown() const { return is_shown; }
  /// 0: off stage. 1: shut.
  float Closed() const { return closed; }

 private:
  void MoveWings(float to, Ease ease, Callback<> done);
  void SetClosed(float to);

  Link<Object> leftWing{this, "leftWing"};
  Link<Object> rightWing{this, "rightWing"};
  Link<CanvasGroup> circle{this, "circle"};
  Tween moving;
  float closed = 0;
  float shown_for = 0;
  bool is_shown = false;
};

}  // namespace velumen

#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "game/ui/loading/ILoadingCurtain.h"

namespace velumen {

class CanvasGroup;

/// The curtain of the fourth anniversary: a veil that fades in, with the `LoadingView` of its scene before
/// it.
class Loading4thCurtain : public ILoadingCurtain {
 public:
  void Show(Callback<> shown = {}) override;
  void Hide(Callback<> hidden = {}) override;

 private:
  Link<CanvasGroup> curtainImage{this, "curtainImage"};
};

/// Stars that rise while that curtain is closed.
class LoadingView : public SingletonComponent<LoadingView> {
 public:
  void ViewActive();
  void ViewDeactivate();

  /// Between these two it stays, whatever the curtain does.
  void ShowLoginBonus() { is_login_bonus = true; }
  void HideLoginBonus() { is_login_bonus = false; }

 private:
  bool is_login_bonus = false;
};

}  // namespace velumen

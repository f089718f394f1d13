#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

namespace velumen {

/// One of the nine screens of the home scene. HomeScreens.cpp names their templates.
///
/// No other switch is possible between `CloseScreen` and the callback of the next `OpenScreen`, so a screen
/// must call back on every way, also when its loading fails.
class HomeGameScreen : public Component {
 public:
  static constexpr float kFadeTime = 0.2f;

  /// Once, when the scene is set up. The screen is switched off afterwards.
  virtual void InitScreen() {}
  virtual void OpenScreen(Callback<> shown) { FadeIn(std::move(shown)); }
  virtual void CloseScreen(Callback<> hidden) { FadeOut(std::move(hidden)); }
  /// Back to how it opens, without its windows: the player has chosen it again.
  virtual void ResetScreen() {}

 protected:
  /// Of the canvas group on its own object, which they also switch on and off.
  void FadeIn(Callback<> shown);
  void FadeOut(Callback<> hidden);
};

}  // namespace velumen

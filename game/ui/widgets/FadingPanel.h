#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {

class CanvasGroup;

/// A page of a screen that fades in and out, takes input only while it is wholly there, and is switched off
/// while hidden. Derive from it or hold one.
///
///     <FadingPanel name="details" size="fill" fadeTime="0.3" active="false"> … </FadingPanel>
///
/// A fade goes on from where the one before has got to. Every callback comes, that of an overtaken fade at
/// once.
class FadingPanel : public Component {
 public:
  void FadeIn(Callback<> shown = {}) { Fade(true, std::move(shown)); }
  void FadeOut(Callback<> hidden = {}) { Fade(false, std::move(hidden)); }
  /// Without a fade.
  void SetShown(bool shown);
  /// There, or on its way in.
  bool IsShown() const { return Node().IsSwitchedOn() && !leaving; }

 private:
  void Fade(bool in, Callback<> done);
  Ref<CanvasGroup> Group();

  Setting<float> fadeTime{this, "fadeTime", 0.2f};
  Tween fade;
  Callback<> faded;
  bool leaving = false;
};

}  // namespace velumen

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"

namespace velumen {

/// Fades its object in now and then, so that it tells what a tap does and yet leaves the picture behind it
/// alone.
class TapHint : public Component {
 public:
  void OnEnable() override {
    constexpr float kRest = 1.25f, kFade = 0.5f;
    const Ref<CanvasGroup> hint = Node().Find<CanvasGroup>();
    hint->SetAlpha(0);
    blinking = Sequence(this)
                   .Wait(kRest)
                   .Append(FadeTo(hint, 1, kFade))
                   .Wait(kFade)
                   .Append(FadeTo(hint, 0, kFade))
                   .Wait(kRest)
                   .Looping(-1);
  }
  void OnDisable() override { blinking.Kill(); }

 private:
  Tween blinking;
};

const Registered<TapHint> registered;

}  // namespace velumen

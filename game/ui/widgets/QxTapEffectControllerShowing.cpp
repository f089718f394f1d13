#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/time/Tween.h"
#include "engine/touch/Input.h"

namespace velumen {

/// A finger that has just gone down and is sliding to the right when the picture is taken.
const Showing tap_effect("TapEffect", [](Object& stage) {
  Instantiate("QxTapEffectController", &stage);
  const auto slide = [](float x) { Service<Input>().Move(0, {x, x / 2}); };
  Sequence(&stage)
      .Wait(0.8f)
      .Call({&stage, [] { Service<Input>().Press(0, {}); }})
      .Append(Count(0, 280, 0.3f, {&stage, slide}))
      .Call({&stage, [] { Service<Input>().CancelTouches(); }});
});

}  // namespace velumen

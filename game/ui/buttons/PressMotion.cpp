/*
 * Scales an object down and back by the same amount, with `shrunk` telling which way it went last.
 */
#include "game/ui/buttons/PressMotion.h"

#include "engine/objects/Moves.h"
#include "engine/templates/Attributes.h"

namespace velumen {

void PressMotion::ReadTemplate(Attributes& attributes) {
  attributes.ReadChoice("type", type, {"P", "N"});
  attributes.Read("scaleWidth", scaleWidth);
}

void PressMotion::Shrink(Object& object) { Move(object, true); }
Tween PressMotion::SpringBack(Object& object) { return Move(object, false); }

Tween PressMotion::Move(Object& object, bool shrink) {
  constexpr float kTime = 0.1f;
  // The scale must have reached its end before the next step is added to it: 1 - 0.05 + 0.05 is 1
  // again.
  moving.Complete();
  // Without a change it still returns a tween, which SpringBack's caller needs to hang its
  // callback on.
  if (std::exchange(shrunk, shrink) == shrink || type == BUTTON_TYPE::N) return moving = Sequence(&object);
  const float change = shrink ? -scaleWidth : scaleWidth;
  return moving = ScaleTo(&object, object.place.Scale() + Vec2{change, change}, kTime).With(Ease::InOutSine);
}

}  // namespace velumen

/*
 * Shakes an object through its anchored x and makes it hop through its pivot, so the two can
 * overlap without disturbing each other.
 */
#include "game/story/stage/Jolt.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"

namespace velumen {

// One Jolt per object, so that a new jolt finds the state of the one still running.
Ref<Jolt> Jolt::Of(Object& target) {
  const Ref<Jolt> jolt = target.Find<Jolt>();
  return jolt ? jolt : target.Add<Jolt>();
}

Running Jolt::Shake(float range, float time, float period) {
  // Stopped first, so that the old routine cannot shift again after the reset.
  shaking.Stop();
  ShiftTo(0);
  return shaking = Start(Shake_X_V2(range, time, period));
}

Routine Jolt::Shake_X_V2(float range, float time, float period) {
  const float step = range / 5 / Service<Screen>().WorldUnit();
  // A time of 1 and a period of 0.1 give 10 rounds of four steps of 0.01 seconds, 0.4 in all.
  for (double rounds = time / period; rounds >= 1; --rounds) {
    for (const float offset : {step, 0.0f, -step, 0.0f}) {
      ShiftTo(offset);
      co_await Seconds(period / 10);
    }
  }
}

void Jolt::ShiftTo(float offset) {
  // Replaces the old shift and keeps moves made by others: x 100 with shift 5 and offset -5
  // becomes 90.
  Node().place.SetAnchoredX(Node().place.Anchored().x + offset - std::exchange(shift, offset));
}

void Jolt::Hop() {
  // During a hop the pivot is lifted, so it is taken as the rest only when none is running.
  if (hopping.IsOver()) rest_pivot = Node().place.Pivot();
  hopping.Kill();
  // A lower pivot lifts the picture.
  const auto lift = [this](float by, float seconds) {
    return MovePivotTo(&Node(), rest_pivot - Vec2{0, by}, seconds);
  };
  hopping = Sequence(this)
                .Append(lift(0.02f, 0.042f))
                .Append(lift(0.04f, 0.046f))
                .Append(lift(0.02f, 0.04687f))
                .Append(lift(0, 0.042f));
}

}  // namespace velumen

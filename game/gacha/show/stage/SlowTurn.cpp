#include "engine/objects/Moves.h"
#include "engine/templates/Link.h"

namespace velumen {

/// Keeps its object in motion: `turns` so many degrees a second, or `swings` so many to either side.
class SlowTurn : public Component {
 public:
  void Build() override {
    constexpr float kHalfSwing = 2.5f;
    if (turns != 0)
      SpinTo(&Node(), std::copysign(360.0f, *turns), 360 / std::abs(*turns))
          .Relative()
          .With(Ease::Linear)
          .Looping(-1);
    if (swings == 0) return;
    Node().place.SetAngle(-swings);
    SpinTo(&Node(), swings, kHalfSwing).With(Ease::InOutSine).Looping(-1, Loop::ThereAndBack);
  }

 private:
  Setting<float> turns{this, "turns"}, swings{this, "swings"};
};

namespace {
const Registered<SlowTurn> registered;
}  // namespace

}  // namespace velumen

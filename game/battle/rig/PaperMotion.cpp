// Two small motions for templates: paper that never stands still, and paper that makes an entrance.

#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Link.h"
#include "engine/templates/Registered.h"
#include "engine/values/Random.h"

namespace velumen {

/// Swings about the place that its template gives it: by `slide`, by `rock` degrees and by the part `throb`
/// of its size, once in `period` seconds. `whirl` turns it on and on, in degrees a second.
class PaperSway : public Component {
 public:
  void Build() override {
    const Place& place = Node().place;
    rest = place.Anchored();
    rest_scale = place.Scale();
    rest_angle = place.Angle();
    clock = Service<Random>().Between(0, period);
  }

  void OnFrame() override {
    clock += Engine::Get().time.delta;
    const float swing = std::sin(clock / period * 2 * std::numbers::pi_v<float>);
    Place& place = Node().place;
    place.SetAnchored(rest + *slide * swing);
    place.SetScale(rest_scale * (Vec2{1, 1} + *throb * swing));
    place.SetAngle(rest_angle + rock * swing + whirl * clock);
  }

 private:
  Setting<Vec2> slide{this, "slide"}, throb{this, "throb"};
  Setting<float> rock{this, "rock"}, whirl{this, "whirl"}, period{this, "period", 3};
  Vec2 rest, rest_scale;
  float rest_angle = 0, clock = 0;
};

/// Each time it is switched on it comes to the place that its template gives it: from `fromAt` beside it, and
/// from `fromScale` times its size. With `lasts` it goes again after so many seconds.
class PaperEntrance : public Component {
 public:
  void Build() override {
    rest = Node().place.Anchored();
    rest_scale = Node().place.Scale();
  }

  void OnEnable() override {
    const Ref<Object> paper = &Node();
    paper->place.SetAnchored(rest + *fromAt);
    paper->place.SetScale(rest_scale * *fromScale);
    const Sequence coming = Sequence(this)
                                .Append(MoveTo(paper, rest, seconds).With(ease))
                                .Join(ScaleTo(paper, rest_scale, seconds).With(ease));
    if (lasts > 0) coming.Wait(lasts - seconds).Append(ScaleTo(paper, {}, kLeaving).With(Ease::InBack));
    moving = coming;
  }

  void OnDisable() override { moving.Kill(); }

 private:
  static constexpr float kLeaving = 0.14f;

  Setting<Vec2> fromAt{this, "fromAt"}, fromScale{this, "fromScale", {1, 1}};
  Setting<float> seconds{this, "seconds", 0.25f}, lasts{this, "lasts"};
  Setting<Ease> ease{this, "ease", Ease::OutBack};
  Vec2 rest, rest_scale;
  Tween moving;
};

namespace {
const Registered<PaperSway, PaperEntrance> registered;
}

}  // namespace velumen

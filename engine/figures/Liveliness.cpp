/*
 * Advances the habits by the frame's time and steers the figure with the results, on top of what
 * the motion says. It needs a `Figure` to be found from its object.
 */
#include "engine/figures/Liveliness.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/figures/Figure.h"

namespace velumen {

void Liveliness::OnAnimated() {
  const float seconds = Engine::Get().time.delta;
  blink.Advance(seconds);
  breath.Advance(seconds);
  gaze.Advance(seconds);
  mouth.Advance(seconds);

  Figure& figure = *Node().Find<Figure>();
  const auto add = [&](std::string_view parameter, float amount) { figure.Steer(parameter, 1, amount); };

  // Multiplied, so eyes that the motion has closed stay closed.
  figure.Steer("ParamEyeLOpen", blink.Opening(), 0);
  figure.Steer("ParamEyeROpen", blink.Opening(), 0);

  // Brings the swing from -1 to 1 into 0 to 1, and to 0 as the influence fades.
  add("ParamBreath", (breath.influence.Share() + breath.Swing(0)) / 2);
  add("ParamAngleZ", 2 * breath.Swing(0.3f));
  add("ParamHairSway", 0.3f * breath.Swing(0.5f));

  const Vec2 look{std::clamp(gaze.Direction().x, -1.0f, 1.0f), std::clamp(gaze.Direction().y, -1.0f, 1.0f)};
  add("ParamEyeBallX", look.x);
  add("ParamEyeBallY", look.y);
  add("ParamAngleX", 24 * look.x);
  add("ParamAngleY", 24 * look.y);
  add("ParamBodyAngleX", 4 * look.x);
  add("ParamBodyAngleY", 4 * look.y);

  const bool overrides = mouth.enabled && mouth.blend == Mouth::Blend::Override;
  // Overriding multiplies the motion by 0; a mouth that is off leaves it as it is.
  figure.Steer("ParamMouthOpenY", overrides ? 0 : 1, mouth.enabled ? mouth.opening : 0);
}

}  // namespace velumen

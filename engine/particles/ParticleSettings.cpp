/*
 * Fills the settings from a template, one attribute for each field.
 */
#include "engine/particles/ParticleSettings.h"

#include "engine/templates/Attributes.h"

namespace velumen {

void ParticleSettings::Read(Attributes& attributes) {
  attributes.Read("duration", duration);
  attributes.Read("delay", delay);
  attributes.Read("looping", looping);
  attributes.Read("autoPlay", auto_play);
  attributes.Read("prewarm", prewarm);
  // The names stand in the order of the constants of `AtEnd`: "hold" is third, as `Hold` is.
  // Whoever adds or moves a constant there must do the same here.
  attributes.ReadChoice("atEnd", at_end, {"nothing", "destroy", "hold"});

  attributes.Read("rate", rate);
  attributes.Read("burst", burst);
  attributes.Read("spacing", spacing);
  // These follow the order of `Shape` in the same way.
  attributes.ReadChoice("shape", shape, {"point", "box", "disc", "ring"});
  attributes.Read("staysBehind", stays_behind);

  attributes.Read("life", life);
  attributes.Read("speed", speed);
  attributes.Read("direction", direction);
  attributes.Read("outward", outward);
  attributes.Read("gravity", gravity);
  attributes.Read("drag", drag);
  attributes.Read("sway", sway);

  attributes.Read("width", width);
  attributes.Read("tilt", tilt);
  attributes.Read("spin", spin);
  attributes.Read("startColor", start_color);
  attributes.Read("sizeCurve", size_curve);
  attributes.Read("alphaCurve", alpha_curve);
}

}  // namespace velumen

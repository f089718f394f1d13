#pragma once

#include "engine/objects/Object.h"

namespace velumen {

/// Where a tutorial's arrow, text or guide goes, so far from the middle of a control. Screens stretch with
/// the device, so such places are taken from the controls.
inline Vec2 PlaceBeside(const Object& screen, const Ref<Object>& control, Vec2 offset = {}) {
  return screen.place.FromWorld(control->place.ToWorld(control->place.Bounds().Centre())) + offset;
}

}  // namespace velumen

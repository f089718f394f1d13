#pragma once

#include "engine/objects/Object.h"

namespace velumen {

/// Moves a control below `above`, which lies over a curtain, without moving it on the screen. An empty object
/// of its size keeps its slot meanwhile, so that its row or grid stays as it is. Lifting it again, higher up,
/// keeps the first slot.
void Lift(const Ref<Object>& control, const Ref<Object>& above);

/// Same parent, same sibling place, same slot. If that parent is gone, the control goes as it would have.
/// Harmless for one that is not lifted or is gone.
void PutBack(const Ref<Object>& control);

}  // namespace velumen

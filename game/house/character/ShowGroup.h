#pragma once

#include "engine/draw/Fades.h"

namespace velumen {

/// Fades a group of controls in or out, from wherever an earlier fade has left it. It takes no input on its
/// way out, and is switched off at its end.
inline Tween ShowGroup(const Ref<CanvasGroup>& group, bool shown, float seconds) {
  KillTweens(group);
  group->SetInteractable(shown);
  if (shown) group->Node().SetActive(true);
  return FadeTo(group, shown ? 1 : 0, seconds).Then({group, [=] { group->Node().SetActive(shown); }});
}

}  // namespace velumen

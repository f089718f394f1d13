/*
 * Fires OnTap for each click, and OnDoubleTap too when the last one came less than a second
 * before, so three quick taps fire it twice.
 */
#include "game/house/character/DoubleTapCatcher.h"

#include "engine/Engine.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<DoubleTapCatcher> registered;

}  // namespace

void DoubleTapCatcher::OnPointerClick(const PointerEvent&) {
  const double now = Engine::Get().time.real;
  const std::optional<double> before = std::exchange(first_tap, now);
  OnTap.Fire();
  if (before && now - *before < 1) OnDoubleTap.Fire();
}

}  // namespace velumen

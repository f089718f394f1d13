#pragma once

#include "engine/testing/Player.h"
#include "game/workbench/Visit.h"

namespace velumen {

/// For the walk: waits for the house's top, past a greeting if there is one.
inline void WaitForHouseTop(Visit& visit) {
  visit.WaitUntil("the house's top",
                  [] { return player::CanTouch("cookingButton") || player::CanTouch("greetingTouch"); });
  for (int taps = 0; taps < 20 && player::CanTouch("greetingTouch"); ++taps, visit.Pause()) player::TapAt({});
  visit.WaitFor("cookingButton");
}

/// From any screen of home.
inline void EnterHouse(Visit& visit) {
  visit.Tap("screenButton5");
  WaitForHouseTop(visit);
}

}  // namespace velumen

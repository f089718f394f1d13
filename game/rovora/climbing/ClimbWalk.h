#pragma once

namespace velumen {

class Visit;

/// From the start of a climb to its top, through its result, and back to the tower's doors. Lost battles are
/// paid for; false if the player's stones don't last, and he gives up.
[[nodiscard]] bool WalkUpTower(Visit& visit);

}  // namespace velumen

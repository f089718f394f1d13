#pragma once

namespace velumen {

class Visit;

/// From the start of a climb to its top, through its result, and back to the tower's doors.
void WalkUpTower(Visit& visit);

}  // namespace velumen

#pragma once

#include "game/data/Ids.h"

namespace velumen::Ikusei {

/// Whether the program has the place of that spot. The tables may be newer than the program.
bool CanPlaySpot(ResinId spot);

}  // namespace velumen::Ikusei

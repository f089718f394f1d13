#pragma once

#include "game/data/Ids.h"

namespace velumen::Ikusei {

/// Whether this edition has the place of that spot. The tables may be newer than the program.
bool CanPlaySpot(ResinId spot);

}  // namespace velumen::Ikusei

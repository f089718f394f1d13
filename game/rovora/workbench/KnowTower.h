#pragma once

#include <map>

#include "game/core/preferences/PreferenceLists.h"

namespace velumen {

/// For showings and tests: the device has seen the help of the sample tower, its open doors and its key
/// rates.
inline void KnowTower() {
  using Seen = std::map<int, std::vector<int>>;
  Util::SaveInt(PPKeys::EVENT_TOP_ENTER, 7);
  Util::SaveString(PPKeys::ForcedHelpID, "1#2#3#4#5");
  Util::SaveDict(PPKeys::RovoraEventReleasedOrdealRoomId, Seen{{7, {1, 2, 3, 5}}});
  Util::SaveDict(PPKeys::RovoraEventOpendKeyRateId, Seen{{7, {1, 2, 3, 4}}});
}

}  // namespace velumen

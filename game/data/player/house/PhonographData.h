#pragma once

#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// What the voice player (phonograph) is showing.
struct PhonographData {
  bool isResize = true;  ///< the next visit gives the figure its saved size
  PhonographId selectPhonographId = PhonographId::none;
};

namespace DataManager {
inline PhonographData& phonographData() { return Record<PhonographData>(); }
}  // namespace DataManager

}  // namespace velumen

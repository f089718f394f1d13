#pragma once

#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// What the voice player (phonograph) is showing.
struct PhonographData {
  bool isResize = false;
  PhonographId selectPhonographId = PhonographId::none;
};

namespace DataManager {
inline PhonographData& phonographData() { return Record<PhonographData>(); }
}  // namespace DataManager

}  // namespace velumen

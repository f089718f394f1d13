#include "game/core/words/Deadline.h"

#include "game/data/ServerClock.h"

namespace velumen {

bool IsDeadline(DateTime end) {
  constexpr int kFarthestMonths = 120;
  return end != DateTime::Min() && end < DataManager::GetAcutalServerTime().AddMonths(kFarthestMonths);
}

}  // namespace velumen

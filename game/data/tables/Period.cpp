/*
 * Compares dates with the server's time, fetched once per call so that both ends of a period meet
 * the same moment.
 */
#include "game/data/tables/Period.h"

#include "game/data/ServerClock.h"

namespace velumen {

bool HasStarted(DateTime start) { return start <= DataManager::GetAcutalServerTime(); }

bool HasPassed(DateTime moment) { return moment < DataManager::GetAcutalServerTime(); }

bool InPeriod(DateTime start, DateTime end, Including including) {
  const DateTime now = DataManager::GetAcutalServerTime();
  // The end is tested first, so a period whose start equals its end still holds for that one
  // moment under `BothEnds`.
  if (now == end) return including == Including::BothEnds && start <= end;
  if (now == start) return including != Including::NeitherEnd && start < end;
  return start < now && now < end;
}

}  // namespace velumen

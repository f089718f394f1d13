/*
 * Clamps the time left to zero and formats spans, each longer form adding its hours in front of
 * WithinHour.
 */
#include "game/core/words/Countdowns.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "game/data/ServerClock.h"

namespace velumen::countdown {

TimeSpan LeftUntil(DateTime end) { return std::max(DataManager::GetTimeDifference(end), TimeSpan{}); }

std::string AllHours(TimeSpan span) {
  // Divides the ticks to keep whole days in the hours: 26 hours show as 26, where Hours() gives 2.
  return Format("{0:D2}:{1}", span.ticks / TimeSpan::kHour, WithinHour(span));
}
std::string ShortAllHours(TimeSpan span) {
  return Format("{0}:{1}", span.ticks / TimeSpan::kHour, WithinHour(span));
}
std::string WithinDay(TimeSpan span) { return Format("{0:D2}:{1}", span.Hours(), WithinHour(span)); }
std::string WithinHour(TimeSpan span) { return Format("{0:D2}:{1:D2}", span.Minutes(), span.Seconds()); }

}  // namespace velumen::countdown

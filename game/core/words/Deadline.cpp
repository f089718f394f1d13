/*
 * Decides whether an end date is real and writes texts only for those that are, both text
 * functions relying on IsDeadline.
 */
#include "game/core/words/Deadline.h"

#include "game/data/ServerClock.h"
#include "game/resources/language/Localized.h"

namespace velumen {

bool IsDeadline(DateTime end) {
  constexpr int kFarthestMonths = 120;
  // Ends 120 months or more ahead count as "never"; one already past still counts as a deadline.
  return end != DateTime::Min() && end < DataManager::GetAcutalServerTime().AddMonths(kFarthestMonths);
}

std::string UntilText(std::string_view key, DateTime end, const char* form) {
  if (!IsDeadline(end)) return {};
  return form ? Localized(key, end.ToString(form)) : Localized(key, end);
}

std::string PeriodText(DateTime start, DateTime end, const char* form) {
  return IsDeadline(end) ? start.ToString(form) + " 〜 " + end.ToString(form) : "";
}

}  // namespace velumen

#pragma once

#include <string>
#include <string_view>

#include "engine/values/DateTime.h"

namespace velumen {

/// Whether an end is worth telling. Tables and answers write "never" as no date, or as one decades away.
bool IsDeadline(DateTime end);

// Texts that tell an end. They are empty for one that never comes, so a window need not ask.

/// "12/26 14:59 截止", as the text `key` puts it. It is given the date, or what `form` makes of it.
std::string UntilText(std::string_view key, DateTime end, const char* form = nullptr);
/// "2027/05/17 04:00 〜 2027/05/24 03:59"
std::string PeriodText(DateTime start, DateTime end, const char* form = "yyyy/MM/dd HH:mm");

}  // namespace velumen

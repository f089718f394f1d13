#pragma once

#include <string>

#include "engine/values/DateTime.h"

namespace velumen {

/// Names in the tables break their lines with "<br>".
std::string WithLineBreaks(std::string_view name);
/// "NT$1,090"
std::string MoneyText(int price);
/// In the largest unit that it fills. `keys` has "{0}" for DAY, HOUR or MINUTE; each text takes the number.
/// Empty if the end is years away.
std::string TimeLeftUntil(std::string_view keys, DateTime end);

}  // namespace velumen

#pragma once

#include <string>

#include "engine/values/DateTime.h"

/// The faces of countdowns and of other spans of time.
namespace velumen::countdown {

/// By the server's clock; nothing once the end has passed.
TimeSpan LeftUntil(DateTime end);

std::string AllHours(TimeSpan span);       ///< "26:03:04", "02:03:04"
std::string ShortAllHours(TimeSpan span);  ///< "26:03:04", "2:03:04"
std::string WithinDay(TimeSpan span);      ///< "02:03:04", without whole days
std::string WithinHour(TimeSpan span);     ///< "03:04", without whole hours

}  // namespace velumen::countdown

#pragma once

#include "engine/values/DateTime.h"

namespace velumen {

/// Whether an end is worth telling. Tables and answers write "never" as no date, or as one decades away.
bool IsDeadline(DateTime end);

}  // namespace velumen

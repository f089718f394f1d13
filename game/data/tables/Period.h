#pragma once

#include "engine/values/DateTime.h"
#include "game/data/tables/Rows.h"

namespace velumen {

// Dates against the server's clock, read anew at each call. A start that is not set has always been.

/// It is that moment, or later.
bool HasStarted(DateTime start);
/// It is later than that moment.
bool HasPassed(DateTime moment);

/// Which ends of a period belong to it. The rules of the game differ in this, so every caller says it.
enum class Including { BothEnds, Start, NeitherEnd };

bool InPeriod(DateTime start, DateTime end, Including including);

/// For the dates of which "not set" means "never".
inline DateTime OrNever(DateTime date) { return date == DateTime::Min() ? DateTime::Max() : date; }

/// The test of a row that has a `start_time`.
inline constexpr auto IsReleased = [](const auto& row) { return HasStarted(row.start_time); };

/// The empty row in the place of one that is not released yet.
template <class Info>
const Info& IfReleased(const Info& row) {
  return IsReleased(row) ? row : EmptyRow<Info>();
}

}  // namespace velumen

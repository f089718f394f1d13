#pragma once

#include "engine/values/DateTime.h"

/// The game's days begin at 04:00, and with them tasks, stages and shops.
namespace velumen {

inline constexpr TimeSpan kGameDayBegins{4 * TimeSpan::kHour};

/// The date of the game day that holds this moment. The small hours belong to the day before.
inline DateTime GameDayOf(DateTime moment) { return (moment - kGameDayBegins).Date(); }

inline DateTime NextGameDay(DateTime now) { return GameDayOf(now).AddDays(1) + kGameDayBegins; }

/// The first of the month, when shops and pots are filled again.
inline DateTime NextGameMonth(DateTime now) {
  const DateTime day = GameDayOf(now);
  return DateTime(day.Year(), day.Month(), 1).AddMonths(1) + kGameDayBegins;
}

}  // namespace velumen

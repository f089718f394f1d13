#pragma once

#include <optional>

#include "engine/values/Json.h"

/// The sample world's days. Its answers were written for one moment. This keeps them true on any other day.
namespace velumen::sample {

/// That moment: 2026-12-26 12:00:00, a Saturday.
DateTime SampleNow();

/// The midnight before the game day that holds this moment. A game day begins at 04:00.
DateTime GameDay(DateTime moment);

/// Days that come back each year: a row of one of the files in sample/calendar.
struct Season {
  DateTime begins, ends;  ///< both at 04:00
  int day = 1;            ///< of the moment that was asked for; the first is 1
};
/// None outside its days, and for a name that no file has.
std::optional<Season> SeasonAt(std::string_view name, DateTime now);

/// The event that begins a year, and stays on stage for ten months of it.
constexpr int kTowerEvent = 7;
/// The last time before `now` that a tower opened. From then on the tables have the next year's events.
DateTime EventsTurned(DateTime now);
/// How many years later than in the files those are.
int YearsSinceTables(DateTime now);
/// A date of such a table so many years later. Only those of the year for which the files were written move.
DateTime YearsLater(DateTime written, int years);

/// The file "sample/answers/NAME.json" as it reads at `now`. None if there is no such file.
std::optional<Json> SampleAnswer(std::string_view name, DateTime now);

}  // namespace velumen::sample

#pragma once

#include <string>

#include "engine/values/DateTime.h"

/// Dates and durations as players read them.
namespace velumen::Util {

inline constexpr DateTime null_date = DateTime::Min();  ///< "not set"
inline constexpr char DateTimeFormat[] = "yyyy/MM/dd HH:mm:ss";

std::string ConvertQxDateTimeShort(DateTime date);  ///< "2024/3/5"
std::string ConvertQxDateTimeLong(DateTime date);   ///< "2024/3/5 07:08"

/// What a stopwatch shows.
struct StopwatchTime {
  int minutes = 0, seconds = 0, hundredths = 0;

  friend bool operator==(const StopwatchTime&, const StopwatchTime&) = default;
};
int ConvertMinutesToMs(int minutes, int seconds, int hundredths);
StopwatchTime ConvertMsToMinutes(double milliseconds);

/// What the name of a home background ends in: "_1" by day, "_2" in the evening, "_3" at night.
std::string GetBGTimeString(DateTime time);
/// For now, by the device's clock: the sky at home is the one outside the player's window.
std::string GetBGTimeString();

}  // namespace velumen::Util

namespace velumen::DataManager {
/// For developers: backgrounds go by the server's clock, which they can set.
bool& bg_time_check();
}  // namespace velumen::DataManager

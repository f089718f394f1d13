/*
 * Formats dates, converts between stopwatch parts and milliseconds, and picks a background suffix
 * from the hour. The suffix without an argument comes from the server's time or the device's,
 * depending on the bg_time_check flag.
 */
#include "game/core/words/Dates.h"

#include "engine/device/DeviceTime.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "game/data/DataManager.h"
#include "game/data/ServerClock.h"

namespace velumen::Util {
namespace {

constexpr int kMsInMinute = 60000, kMsInSecond = 1000, kMsInHundredth = 10;
constexpr int kMorningHour = 6, kEveningHour = 16, kNightHour = 20;

}  // namespace

std::string ConvertQxDateTimeShort(DateTime date) {
  return Format("{0}/{1}/{2}", date.Year(), date.Month(), date.Day());
}

std::string ConvertQxDateTimeLong(DateTime date) {
  return ConvertQxDateTimeShort(date) + date.ToString(" HH:mm");
}

int ConvertMinutesToMs(int minutes, int seconds, int hundredths) {
  return minutes * kMsInMinute + seconds * kMsInSecond + hundredths * kMsInHundredth;
}

StopwatchTime ConvertMsToMinutes(double milliseconds) {
  StopwatchTime time{.minutes = FloorToInt(milliseconds / kMsInMinute)};
  // Each larger unit is taken off before the next is counted: 83450 ms is 1 minute with 23450
  // left, then 23 seconds with 450 left, then 45 hundredths.
  double rest = milliseconds - static_cast<double>(time.minutes) * kMsInMinute;
  time.seconds = FloorToInt(rest / kMsInSecond);
  rest -= static_cast<double>(time.seconds) * kMsInSecond;
  time.hundredths = FloorToInt(rest / kMsInHundredth);
  return time;
}

std::string GetBGTimeString(DateTime time) {
  // Night spans midnight, hence the "or": 20 to 23 and 0 to 5. What is left splits at 16.
  if (time.Hour() < kMorningHour || time.Hour() >= kNightHour) return "_3";
  return time.Hour() < kEveningHour ? "_1" : "_2";
}

std::string GetBGTimeString() {
  return GetBGTimeString(DataManager::bg_time_check() ? DataManager::GetAcutalServerTime() : DeviceTime());
}

}  // namespace velumen::Util

bool& velumen::DataManager::bg_time_check() { return Record<bool, struct BackgroundTimeCheck>(); }

#include "sample/server/Calendar.h"

#include <cstring>

#include "sample/Sources.h"

namespace velumen::sample {
namespace {

constexpr TimeSpan kDayBegins{4 * TimeSpan::kHour};
constexpr const char* kFullPattern = "yyyy-MM-dd HH:mm:ss";
constexpr const char* kNewsPattern = "yyyy/MM/dd HH:mm";

/// Weeks end with their Sunday.
DateTime EndOfWeek(DateTime moment) {
  const DateTime day = GameDay(moment);
  return day.AddDays(7 - (day.DayOfWeek() + 6) % 7) + kDayBegins;
}

/// The change of the day, and the hour at which events begin and end.
bool IsFixedHour(DateTime date) {
  const std::string time = date.ToString("HH:mm:ss");
  return time == "04:00:00" || time == "15:00:00" || time == "14:59:59";
}

DateTime Move(DateTime date, DateTime now, bool keeps_its_hour) {
  // What lies further off stands in the tables too, and those do not move.
  if (date < SampleNow().AddMonths(-2) || date > SampleNow().AddYears(1)) return date;
  if (date == EndOfWeek(SampleNow())) return EndOfWeek(now);
  return date +
         (keeps_its_hour || IsFixedHour(date) ? GameDay(now) - GameDay(SampleNow()) : now - SampleNow());
}

void MoveDates(Bytes& text, DateTime now) {
  for (char* at = text.data(); (at = std::strstr(at, "\"202"));) {
    const std::string_view written(at + 1, std::strcspn(at + 1, "\""));
    ++at;
    for (const char* pattern : {kFullPattern, kNewsPattern}) {
      if (written.size() != std::strlen(pattern)) continue;
      const auto date = DateTime::TryParseExact(written, pattern);
      if (date) Move(*date, now, pattern == kNewsPattern).ToString(pattern).copy(at, written.size());
    }
  }
}

}  // namespace

DateTime SampleNow() { return {2026, 12, 26, 12}; }

DateTime GameDay(DateTime moment) { return (moment - kDayBegins).Date(); }

std::optional<Json> SampleAnswer(std::string_view name, DateTime now) {
  auto text = IsPlainName(name) ? FindSource("answers/" + std::string(name) + ".json") : std::nullopt;
  if (!text) return std::nullopt;
  if (now != SampleNow()) MoveDates(*text, now);
  return Json::Parse(*text);
}

}  // namespace velumen::sample

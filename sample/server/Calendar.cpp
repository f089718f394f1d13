#include "sample/server/Calendar.h"

#include <cstring>
#include <list>

#include "engine/values/Strings.h"
#include "game/core/words/GameDays.h"
#include "sample/Sources.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {
namespace {

constexpr const char* kFullPattern = "yyyy-MM-dd HH:mm:ss";
constexpr const char* kNewsPattern = "yyyy/MM/dd HH:mm";

/// Weeks end with their Sunday.
DateTime EndOfWeek(DateTime moment) {
  const DateTime day = GameDay(moment);
  return day.AddDays(7 - (day.DayOfWeek() + 6) % 7) + kGameDayBegins;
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

const std::list<Rows>& CalendarFiles() {
  static const std::list<Rows>& files = *[] {
    auto* read = new std::list<Rows>;
    for (const std::string& name : ListSources("calendar"))
      read->emplace_back(name, ReadSource("calendar/" + name));
    return read;
  }();
  return files;
}

}  // namespace

DateTime SampleNow() { return {2026, 12, 26, 12}; }

DateTime GameDay(DateTime moment) { return GameDayOf(moment); }

std::optional<Season> SeasonAt(std::string_view name, DateTime now) {
  for (const Rows& file : CalendarFiles()) {
    for (const Row* row : file.Where("name", name)) {
      const std::vector<std::string_view> first = Split(row->Text("first"), '-');
      for (const int year : {now.Year(), now.Year() - 1}) {
        const DateTime begins = DateTime(year, ParseInt(first.at(0)), ParseInt(first.at(1))) + kGameDayBegins;
        const DateTime ends = begins.AddDays(row->Int("days"));
        if (begins <= now && now < ends) return Season{begins, ends, (now - begins).Days() + 1};
      }
    }
  }
  return std::nullopt;
}

DateTime EventsTurned(DateTime now) {
  const DateTime opening = RowOf("EventTable", kTowerEvent).Date("event_start");
  const DateTime turn = opening.AddYears(now.Year() - opening.Year());
  return turn <= now ? turn : turn.AddYears(-1);
}

int YearsSinceTables(DateTime now) { return EventsTurned(now).Year() - EventsTurned(SampleNow()).Year(); }

DateTime YearsLater(DateTime written, int years) {
  const DateTime turned = EventsTurned(SampleNow());
  return turned <= written && written < turned.AddYears(1) ? written.AddYears(years) : written;
}

std::optional<Json> SampleAnswer(std::string_view name, DateTime now) {
  auto text = IsPlainName(name) ? FindSource("answers/" + std::string(name) + ".json") : std::nullopt;
  if (!text) return std::nullopt;
  if (now != SampleNow()) MoveDates(*text, now);
  return Json::Parse(*text);
}

}  // namespace velumen::sample

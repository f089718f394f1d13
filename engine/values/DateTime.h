#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace velumen {

/// A length of time, in ticks of 100 ns. It may be negative.
struct TimeSpan {
  static constexpr std::int64_t kSecond = 10'000'000;
  static constexpr std::int64_t kMinute = 60 * kSecond;
  static constexpr std::int64_t kHour = 60 * kMinute;
  static constexpr std::int64_t kDay = 24 * kHour;

  std::int64_t ticks = 0;

  /// It goes on while the machine sleeps, and nobody can set it.
  static TimeSpan SinceBoot();

  /// To the nearest millisecond. Beyond what two dates can be apart it stays at that limit; NaN is no time.
  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
  static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
  static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

  /// The parts of "1 day, 2:03:04", each cut toward zero.
  int Days() const { return static_cast<int>(ticks / kDay); }
  int Hours() const { return static_cast<int>(ticks / kHour % 24); }
  int Minutes() const { return static_cast<int>(ticks / kMinute % 60); }
  int Seconds() const { return static_cast<int>(ticks / kSecond % 60); }

  double TotalDays() const { return static_cast<double>(ticks) / kDay; }
  double TotalHours() const { return static_cast<double>(ticks) / kHour; }
  double TotalMinutes() const { return static_cast<double>(ticks) / kMinute; }
  double TotalSeconds() const { return static_cast<double>(ticks) / kSecond; }

  friend TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
  friend TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
  friend TimeSpan operator-(TimeSpan a) { return {-a.ticks}; }
  friend auto operator<=>(const TimeSpan&, const TimeSpan&) = default;
};

/// A date and time of day without a zone, from year 1 to year 9999. The two ends mean "not set" and "never",
/// so arithmetic that would leave the range stays at its end.
class DateTime {
 public:
  /// The earliest: "not set".
  constexpr DateTime() = default;
  /// Throws std::out_of_range if there is no such day or time.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  static constexpr DateTime Min() { return {}; }
  static constexpr DateTime Max() { return FromTicks(kLastTick); }
  static constexpr DateTime FromTicks(std::int64_t ticks) {
    DateTime made;
    made.ticks = ticks < 0 ? 0 : ticks > kLastTick ? kLastTick : ticks;
    return made;
  }
  static DateTime FromUnixSeconds(std::int64_t seconds);
  /// The device's own clock, in its zone and in UTC. The game goes by the server's.
  static DateTime Now();
  static DateTime UtcNow();

  /// "2024-03-09 04:00:00", also with slashes, a T, single digits, a fraction, and without seconds or time. A
  /// zone at its end ("Z", "+09:00") is passed over.
  static std::optional<DateTime> TryParse(std::string_view text);
  /// By a pattern of yyyy, MM, dd, HH, mm and ss; all else stands for itself.
  static std::optional<DateTime> TryParseExact(std::string_view text, std::string_view pattern);
  /// Throws std::invalid_argument.
  static DateTime Parse(std::string_view text);

  std::int64_t Ticks() const { return ticks; }
  std::int64_t UnixSeconds() const;
  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  /// Sunday is 0.
  int DayOfWeek() const { return static_cast<int>((ticks / TimeSpan::kDay + 1) % 7); }
  /// Its day's midnight.
  DateTime Date() const { return *this - TimeOfDay(); }
  TimeSpan TimeOfDay() const { return {ticks % TimeSpan::kDay}; }
  static int DaysInMonth(int year, int month);

  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
  DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
  DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
  DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
  /// A day that the month lacks becomes its last.
  DateTime AddMonths(int months) const;
  DateTime AddYears(int years) const { return AddMonths(years * 12); }

  /// yyyy yy MM M dd d HH H hh h mm m ss s fff; 'quoted' text and all else stand for themselves. "u" alone is
  /// "yyyy-MM-dd HH:mm:ssZ".
  std::string ToString(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

  friend DateTime operator+(DateTime a, TimeSpan b) { return FromTicks(a.ticks + b.ticks); }
  friend DateTime operator-(DateTime a, TimeSpan b) { return FromTicks(a.ticks - b.ticks); }
  friend TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
  friend auto operator<=>(const DateTime&, const DateTime&) = default;

 private:
  static constexpr std::int64_t kLastTick = 3'652'059 * TimeSpan::kDay - 1;
  std::int64_t ticks = 0;
};

}  // namespace velumen

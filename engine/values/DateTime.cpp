/*
 * Turns dates and times of day into ticks of 100 ns counted from year 1 and back, and reads and
 * writes them as text. For reading, a Scanner eats the text from its front and fills a Fields,
 * whose Checked tests the numbers and gives the DateTime. The calendar getters and ToString go the
 * other way, from ticks through CalendarDay. The C++ calendar counts days from 1970, so both ways
 * shift by kDaysBefore1970.
 */
#include "engine/values/DateTime.h"

#include <strings.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <stdexcept>

#include "engine/values/Strings.h"

namespace velumen {
namespace {

namespace chrono = std::chrono;

// Days from 0001-01-01, where ticks start, to 1970-01-01, where std::chrono starts.
constexpr std::int64_t kDaysBefore1970 = 719'162;
// The seconds in years 1 to 9999, the farthest that two dates can be apart. In ticks that is about
// 3.2e18, so even the sum of two such spans fits 64 bits.
constexpr std::int64_t kAllSeconds = 3'652'059LL * 86400;
constexpr std::int64_t kMillisecond = TimeSpan::kSecond / 1000;

// The division finds the right day because a DateTime's ticks are never negative; below zero it
// would cut toward zero and land a day late.
chrono::year_month_day CalendarDay(std::int64_t ticks) {
  return chrono::sys_days(chrono::days(ticks / TimeSpan::kDay - kDaysBefore1970));
}

struct Fields {
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;

  std::optional<DateTime> Checked() const {
    const auto within = [](int value, int least, int most) { return value >= least && value <= most; };
    // The order counts: DaysInMonth throws for a month outside 1 to 12, and `||` stops before it
    // is called.
    if (!within(year, 1, 9999) || !within(month, 1, 12) ||
        !within(day, 1, DateTime::DaysInMonth(year, month)) || !within(hour, 0, 23) ||
        !within(minute, 0, 59) || !within(second, 0, 59)) {
      return std::nullopt;
    }
    const chrono::sys_days date = chrono::year(year) / month / day;
    return DateTime::FromTicks((date.time_since_epoch().count() + kDaysBefore1970) * TimeSpan::kDay +
                               hour * TimeSpan::kHour + minute * TimeSpan::kMinute +
                               second * TimeSpan::kSecond);
  }
};

/// Takes things off the front of a text.
struct Scanner {
  std::string_view rest;

  // Leaves further digits standing: with at most 4, "20240309" gives 2024 and leaves "0309". Too
  // few digits fail, yet they are gone from the text and `into` has changed.
  bool Number(int& into, std::size_t least_digits, std::size_t most_digits) {
    std::size_t count = 0;
    into = 0;
    for (; count < most_digits && count < rest.size() && rest[count] >= '0' && rest[count] <= '9'; ++count) {
      into = into * 10 + (rest[count] - '0');
    }
    rest.remove_prefix(count);
    return count >= least_digits;
  }

  bool OneOf(std::string_view signs) {
    if (rest.empty() || signs.find(rest.front()) == signs.npos) return false;
    rest.remove_prefix(1);
    return true;
  }

  /// In any case of letters.
  bool Word(std::string_view word) {
    if (rest.size() < word.size() || strncasecmp(rest.data(), word.data(), word.size()) != 0) return false;
    rest.remove_prefix(word.size());
    return true;
  }

  /// An English name, whole or its first three letters. Gives its place, from 1; 0 if none stands here.
  int Name(std::initializer_list<std::string_view> names) {
    int place = 0;
    for (const std::string_view name : names) {
      ++place;
      // The whole name is tried first, or "March" would lose only "Mar" and leave "ch" in the way.
      if (Word(name) || Word(name.substr(0, 3))) return place;
    }
    return 0;
  }

  bool MonthName(int& into) {
    into = Name({"January", "February", "March", "April", "May", "June", "July", "August", "September",
                 "October", "November", "December"});
    return into != 0;
  }

  bool Gap() {
    bool any = false;
    while (OneOf("-/., ")) any = true;
    return any;
  }

  /// 2024-03-09, 2024年3月9日, 2024-03; 3/9/2024; March 9, 2024; Sat, 09 Mar 2024.
  bool Date(Fields& into) {
    if (Name({"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"})) Gap();
    // Each form starts from the same place with fresh fields, so nothing remains of a form that
    // failed halfway.
    const auto reads = [&, start = rest](const auto& form) {
      rest = start;
      into = {};
      return form();
    };
    const auto year = [&] { return Number(into.year, 4, 4); };
    const auto month = [&] { return Number(into.month, 1, 2) || MonthName(into.month); };
    const auto day = [&] { return Number(into.day, 1, 2); };
    // The first form that fits wins. "3/9/2024" fails the two that need four digits first and is
    // read as March 9; "09 Mar 2024" fails the third at "Mar" and falls to the last.
    return reads([&] { return year() && Gap() && month() && (rest.empty() || (Gap() && day())); }) ||
           reads([&] { return year() && Word("年") && month() && Word("月") && day() && Word("日"); }) ||
           reads([&] { return month() && Gap() && day() && Gap() && year(); }) ||
           reads([&] { return day() && Gap() && MonthName(into.month) && Gap() && year(); });
  }

  void HalfOfDay(int& hour) {
    OneOf(" ");
    // 12 AM is 0 and 12 PM stays 12; 3 PM becomes 15.
    if (Word("AM")) hour = hour == 12 ? 0 : hour;
    if (Word("PM")) hour = hour < 12 ? hour + 12 : hour;
  }

  TimeSpan Fraction() {
    TimeSpan fraction;
    int digit = 0;
    // The first digit is worth 1,000,000 ticks, the seventh 1, and later ones 0: they are taken
    // off but add nothing. ".25" gives 2,500,000.
    for (std::int64_t worth = TimeSpan::kSecond / 10; Number(digit, 1, 1); worth /= 10) {
      fraction.ticks += digit * worth;
    }
    return fraction;
  }

  bool ZoneOrEnd() {
    int unused = 0;
    OneOf(" ");
    if (OneOf("+-")) {
      if (!Number(unused, 1, 4) || (OneOf(":") && !Number(unused, 2, 2))) return false;
    } else {
      OneOf("Z") || Word("GMT");
    }
    return rest.empty();
  }
};

// The pattern must not be empty. If one sign fills it all, the search gives npos and the size is
// taken.
std::size_t RunLength(std::string_view pattern) {
  return std::min(pattern.find_first_not_of(pattern.front()), pattern.size());
}

void AppendPadded(std::string& to, int number, std::size_t digits) {
  const std::string text = std::to_string(number);
  to.append(digits > text.size() ? digits - text.size() : 0, '0').append(text);
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) {
  if (std::isnan(seconds)) return {};
  // Clamped first, so that neither llround nor the product can overflow. 1.5 gives 1500 ms, which
  // is 15,000,000 ticks.
  return {std::llround(std::clamp<double>(seconds, -kAllSeconds, kAllSeconds) * 1000) * kMillisecond};
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
  const auto made = Fields{year, month, day, hour, minute, second}.Checked();
  if (!made) throw std::out_of_range("there is no such date or time");
  *this = *made;
}

DateTime DateTime::FromUnixSeconds(std::int64_t seconds) {
  // A count far outside the range is cut here to keep the product within 64 bits; FromTicks then
  // brings it to the exact ends.
  return FromTicks((std::clamp(seconds, -kAllSeconds, kAllSeconds) + kDaysBefore1970 * 86400) *
                   TimeSpan::kSecond);
}

TimeSpan TimeSpan::SinceBoot() {
  timespec passed;
  clock_gettime(CLOCK_BOOTTIME, &passed);
  return {passed.tv_sec * kSecond + passed.tv_nsec / 100};
}

DateTime DateTime::UtcNow() {
  const auto since =
      chrono::duration_cast<chrono::microseconds>(chrono::system_clock::now().time_since_epoch());
  return FromUnixSeconds(0) + TimeSpan{since.count() * 10};
}

DateTime DateTime::Now() {
  const DateTime utc = UtcNow();
  const std::time_t seconds = utc.UnixSeconds();
  std::tm local{};
  localtime_r(&seconds, &local);
  // The offset is the one in force at this moment, summer time included. Adding it to `utc` keeps
  // the part of a second that `local` lacks.
  return utc.AddSeconds(static_cast<double>(local.tm_gmtoff));
}

std::optional<DateTime> DateTime::TryParse(std::string_view text) {
  Scanner in{Trim(text)};
  Fields read;
  TimeSpan fraction;
  if (!in.Date(read)) return std::nullopt;
  if (in.OneOf(" T")) {
    in.rest = Trim(in.rest);
    if (!in.Number(read.hour, 1, 2) || !in.OneOf(":") || !in.Number(read.minute, 1, 2)) return std::nullopt;
    if (in.OneOf(":") && !in.Number(read.second, 1, 2)) return std::nullopt;
    if (in.OneOf(".")) fraction = in.Fraction();
    in.HalfOfDay(read.hour);
  }
  const auto made = read.Checked();
  if (!made || !in.ZoneOrEnd()) return std::nullopt;
  // Fields has no place for less than a second, so the fraction is added last.
  return *made + fraction;
}

std::optional<DateTime> DateTime::TryParseExact(std::string_view text, std::string_view pattern) {
  Scanner in{text};
  Fields read;
  // In the order of the letters in "yMdHms" below: the place of a letter there picks its target
  // here.
  int* const targets[] = {&read.year, &read.month, &read.day, &read.hour, &read.minute, &read.second};
  while (!pattern.empty()) {
    const std::size_t field = std::string_view("yMdHms").find(pattern.front());
    const std::size_t length = field == pattern.npos ? 1 : std::min<std::size_t>(RunLength(pattern), 4);
    // A single letter takes one or two digits, a longer run exactly its length, so "yyyyMMdd" can
    // split "20240309" with nothing between the parts.
    const bool fits = field == pattern.npos
                          ? in.OneOf(pattern.substr(0, 1))
                          : in.Number(*targets[field], length, std::max<std::size_t>(length, 2));
    if (!fits) return std::nullopt;
    pattern.remove_prefix(length);
  }
  return in.rest.empty() ? read.Checked() : std::nullopt;
}

DateTime DateTime::Parse(std::string_view text) {
  if (const auto read = TryParse(text)) return *read;
  throw std::invalid_argument("'" + std::string(text) + "' is no date");
}

std::int64_t DateTime::UnixSeconds() const { return ticks / TimeSpan::kSecond - kDaysBefore1970 * 86400; }
int DateTime::Year() const { return static_cast<int>(CalendarDay(ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks).day())); }

int DateTime::DaysInMonth(int year, int month) {
  if (month < 1 || month > 12) throw std::out_of_range("there is no month " + std::to_string(month));
  return static_cast<int>(static_cast<unsigned>((chrono::year(year) / month / chrono::last).day()));
}

DateTime DateTime::AddMonths(int months) const {
  // Months counted from year 0, in 64 bits so that no `months` overflows. January 31, 2024 plus 1
  // gives 24289: year 2024, rest 1, so February, where day 31 becomes 29.
  const std::int64_t count = Year() * 12LL + Month() - 1 + months;
  if (count < 12) return Min();
  if (count >= 10000 * 12) return Max();
  const int year = static_cast<int>(count / 12);
  const int month = static_cast<int>(count % 12) + 1;
  return DateTime(year, month, std::min(Day(), DaysInMonth(year, month))) + TimeOfDay();
}

std::string DateTime::ToString(std::string_view pattern) const {
  if (pattern == "u") pattern = "yyyy-MM-dd HH:mm:ssZ";
  std::string text;
  while (!pattern.empty()) {
    std::size_t length = RunLength(pattern);
    switch (pattern.front()) {
      case 'y':
        AppendPadded(text, length <= 2 ? Year() % 100 : Year(), length);
        break;
      case 'M':
        AppendPadded(text, Month(), length);
        break;
      case 'd':
        AppendPadded(text, Day(), length);
        break;
      case 'H':
        AppendPadded(text, Hour(), length);
        break;
      case 'h':
        // Hours 0 and 12 both show as 12, and 13 as 1.
        AppendPadded(text, (Hour() + 11) % 12 + 1, length);
        break;
      case 'm':
        AppendPadded(text, Minute(), length);
        break;
      case 's':
        AppendPadded(text, Second(), length);
        break;
      case 'f':
        // The added second puts a 1 in front that holds the zeros, and substr drops it: 500,000
        // ticks make "10500000", so "fff" gives "050". Digits are cut, not rounded.
        text += std::to_string(ticks % TimeSpan::kSecond + TimeSpan::kSecond).substr(1, length);
        break;
      case '\'':
        // Without a closing quote the text runs to the end. For "'at' HH" the length is 3, "at" is
        // copied, and 4 signs are passed.
        length = std::min(pattern.find('\'', 1), pattern.size());
        text += pattern.substr(1, length - 1);
        length = std::min(length + 1, pattern.size());
        break;
      default:
        text += pattern.substr(0, length);
    }
    pattern.remove_prefix(length);
  }
  return text;
}

}  // namespace velumen

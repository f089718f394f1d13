#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/values/DateTime.h"

namespace velumen {

/// What can be filled into a pattern. It only points at a text, so it must not outlive the call.
struct FormatValue {
  template <class Whole>
    requires std::integral<Whole> || std::is_enum_v<Whole>
  FormatValue(Whole number) : value(static_cast<std::int64_t>(number)) {}
  FormatValue(float number) : value(number) {}
  FormatValue(double number) : value(number) {}
  FormatValue(DateTime date) : value(date) {}
  FormatValue(std::string_view text) : value(text) {}
  FormatValue(const std::string& text) : value(std::string_view(text)) {}
  FormatValue(const char* text) : value(std::string_view(text)) {}

  std::variant<std::int64_t, float, double, DateTime, std::string_view> value;
};

/// One value as text, the same in every locale. Forms for numbers: "#,0", "0.00", "#.##", "00", "+0;-0",
/// "D2", "N0", "F1", "X2"; halves round away from zero. Without a form a float has at most 7 digits. Forms
/// for dates are those of `DateTime::ToString`.
std::string ToText(const FormatValue& value, std::string_view form = {});

std::string FormatList(std::string_view pattern, std::initializer_list<FormatValue> values);

/// Fills "{0}", "{1:#,0}" and "{2,5}" (padded to that width); "{{" is a brace. Patterns come from text
/// tables, so one that is wrong never throws: what can't be filled stays as it stands.
template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
  return FormatList(pattern, {FormatValue(values)...});
}

}  // namespace velumen

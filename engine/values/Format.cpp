/*
 * Fills values into text patterns. FormatList walks the pattern, Fill reads each hole, and ToText
 * picks the Write for the kind of value held. Except for hex and whole numbers without a form,
 * finite numbers go by way of a Decimal, their digits as text, and a Shape that says how to round,
 * pad and group them. A hole with a bad index or width gives nullopt, and its text is left
 * standing.
 */
#include "engine/values/Format.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/values/Strings.h"

namespace velumen {
namespace {

// Caps digits and widths, so that a wrong pattern cannot ask for a huge text.
constexpr int kWidest = 99;

/// A number as its digits. Rounding those, and not the binary value, makes 0.125f and 1.005f go up alike.
struct Decimal {
  bool negative = false;
  std::string whole;  // without leading zeros
  std::string fraction;

  static Decimal Of(std::int64_t number) {
    const std::string text = std::to_string(number);
    // Zero has no whole digits, which IsZero relies on. The sign is cut from the text and the
    // number never negated, so the lowest value works too.
    return {number < 0, number == 0 ? "" : text.substr(number < 0), ""};
  }

  // For 1234.5 and 7 digits the text is "1.234500e+03": 4 digits stand before the point, giving
  // "1234" and "500". For 0.05 the count is -1, so one zero goes in front: "05000000".
  static Decimal Of(double number, int digits) {
    std::string text = fmt::format("{:.{}e}", std::abs(number), digits - 1);
    const int before_point = number == 0 ? 0 : ParseInt(text.substr(text.find('e') + 1)) + 1;
    text = text.erase(1, 1).substr(0, digits);
    if (before_point <= 0) return {number < 0, "", std::string(-before_point, '0') + text};
    text.resize(std::max<std::size_t>(text.size(), before_point), '0');
    return {number < 0, text.substr(0, before_point), text.substr(before_point)};
  }

  // Goes by the first dropped digit alone. A 9 becomes 0 and carries on into the whole part: 9.995
  // to 2 places turns "9" and "99" into "0" and "00", and the last line makes it 10.00.
  void Round(std::size_t places) {
    const bool up = fraction.size() > places && fraction[places] >= '5';
    fraction.resize(places, '0');
    if (!up) return;
    for (std::string* digits : {&fraction, &whole}) {
      for (auto digit = digits->rbegin(); digit != digits->rend(); ++digit) {
        if (++*digit <= '9') return;
        *digit = '0';
      }
    }
    whole.insert(0, "1");
  }

  bool IsZero() const { return whole.empty() && fraction.find_first_not_of('0') == fraction.npos; }
};

struct Shape {
  std::size_t least_whole = 1;
  std::size_t least_places = 0;
  std::size_t most_places = 0;
  bool grouped = false;
  // Views into the form, which must outlive the Shape.
  std::string_view before, after;
};

/// "D2", "F1", "N0", or a picture such as "Lv.#,0.00".
Shape ReadShape(std::string_view form) {
  // The form must not be empty. A letter alone counts as -1, which later means 2 places for F and
  // N and one digit for D.
  const std::optional<int> count = form.size() == 1 ? std::optional(-1) : TryParseInt(form.substr(1));
  if (count && Contains("DdFfNn", form.substr(0, 1))) {
    const std::string kind = ToUpper(form.substr(0, 1));
    if (kind == "D") return {.least_whole = static_cast<std::size_t>(std::clamp(*count, 1, kWidest))};
    const std::size_t places = *count < 0 ? 2 : std::min(*count, kWidest);
    return {.least_places = places, .most_places = places, .grouped = kind == "N"};
  }
  const std::size_t first = std::min(form.find_first_of("#0"), form.size());
  // Without "#" or "0", npos + 1 wraps to 0, so `digits` is empty and the whole form is `before`.
  // "Lv.#,0.00" splits into "Lv." and "#,0.00".
  const std::size_t end = std::max(form.find_last_of("#0") + 1, first);
  const std::string_view digits = form.substr(first, end - first);
  const std::string_view whole = digits.substr(0, digits.find('.'));
  const std::string_view places = digits.substr(std::min(whole.size() + 1, digits.size()));
  return {.least_whole = static_cast<std::size_t>(std::ranges::count(whole, '0')),
          .least_places = places.find_last_of('0') + 1,
          .most_places = places.size(),
          .grouped = Contains(whole, ","),
          .before = form.substr(0, first),
          .after = form.substr(end)};
}

std::string Write(Decimal number, const Shape& shape) {
  number.Round(shape.most_places);
  // Asked after rounding, so that -0.004 to 2 places is "0.00" without a minus.
  const bool minus = number.negative && !number.IsZero();
  std::string& whole = number.whole;
  whole.insert(0, std::max(shape.least_whole, whole.size()) - whole.size(), '0');
  // From the right, so the places still to come do not shift: 1234567 gets its commas at 4, then
  // at 1.
  for (int at = static_cast<int>(whole.size()) - 3; shape.grouped && at > 0; at -= 3) whole.insert(at, ",");
  std::string& fraction = number.fraction;
  fraction.resize(std::max(fraction.find_last_not_of('0') + 1, shape.least_places));
  return fmt::format("{}{}{}{}{}{}", minus ? "-" : "", shape.before, whole, fraction.empty() ? "" : ".",
                     fraction, shape.after);
}

std::string Write(Decimal number, std::string_view form) {
  if (form.empty()) return Write(number, Shape{.most_places = number.fraction.size()});
  // "above zero;below zero;zero"
  const std::vector<std::string_view> forms = Split(form, ';');
  const std::size_t wanted = number.IsZero() ? 2 : number.negative ? 1 : 0;
  if (wanted >= forms.size() || forms[wanted].empty()) {
    // A missing or empty part falls back to the first, and here the minus stays.
    return Write(std::move(number), forms[0].empty() ? Shape{} : ReadShape(forms[0]));
  }
  // The part for numbers below zero brings its own sign: -5 by "+0;-0" gives "-5", not "--5".
  number.negative = false;
  return Write(std::move(number), ReadShape(forms[wanted]));
}

std::string Write(std::int64_t number, std::string_view form) {
  if (form.empty()) return std::to_string(number);
  if (form[0] != 'X' && form[0] != 'x') return Write(Decimal::Of(number), form);
  const std::string text =
      fmt::format("{:0{}x}", number, std::clamp(TryParseInt(form.substr(1)).value_or(1), 1, kWidest));
  return form[0] == 'X' ? ToUpper(text) : text;
}

std::string WriteFraction(double number, int digits, std::string_view form) {
  if (std::isnan(number)) return "NaN";
  if (std::isinf(number)) return number < 0 ? "-Infinity" : "Infinity";
  return Write(Decimal::Of(number, digits), form);
}

std::string Write(float number, std::string_view form) { return WriteFraction(number, 7, form); }
std::string Write(double number, std::string_view form) { return WriteFraction(number, 15, form); }
std::string Write(DateTime date, std::string_view form) {
  return form.empty() ? date.ToString() : date.ToString(form);
}
std::string Write(std::string_view text, std::string_view) { return std::string(text); }

/// What stands between two braces: "index,width:form".
std::optional<std::string> Fill(std::string_view hole, std::initializer_list<FormatValue> values) {
  const std::string_view head = hole.substr(0, hole.find(':'));
  const std::size_t comma = head.find(',');
  const std::optional<int> index = TryParseInt(head.substr(0, comma));
  const std::optional<int> width = comma == head.npos ? 0 : TryParseInt(head.substr(comma + 1));
  if (!index || !width || *index < 0 || *index >= std::ssize(values)) return std::nullopt;
  const std::string text =
      ToText(values.begin()[*index], hole.substr(std::min(head.size() + 1, hole.size())));
  // Clamped before abs, which cannot take the lowest int. A positive width pads in front, a
  // negative one behind; longer text is not cut.
  const std::string gap(std::max(0, std::abs(std::clamp(*width, -kWidest, kWidest)) - Utf16Length(text)),
                        ' ');
  return *width < 0 ? text + gap : gap + text;
}

}  // namespace

std::string ToText(const FormatValue& value, std::string_view form) {
  return std::visit([form](auto held) { return Write(held, form); }, value.value);
}

std::string FormatList(std::string_view pattern, std::initializer_list<FormatValue> values) {
  std::string text;
  while (!pattern.empty()) {
    const bool doubled = pattern.starts_with("{{") || pattern.starts_with("}}");
    const std::size_t end = !doubled && pattern[0] == '{' ? pattern.find('}') : pattern.npos;
    const auto filled = end == pattern.npos ? std::nullopt : Fill(pattern.substr(1, end - 1), values);
    // If filling fails, only the brace is copied and the walk goes on right behind it, so "{x}"
    // comes out unchanged.
    text += filled ? std::string_view(*filled) : pattern.substr(0, 1);
    pattern.remove_prefix(filled ? end + 1 : doubled ? 2 : 1);
  }
  return text;
}

}  // namespace velumen

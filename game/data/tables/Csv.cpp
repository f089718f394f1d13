/*
 * Turns the text of table cells into numbers, dates and lists parted by '#'. The strict readers
 * throw a TableError that names row and cell, while the tolerant ones fall back to 0 or a default
 * date. Those that read a whole cell go through Text, so a missing cell is refused by both kinds.
 */
#include "game/data/tables/Csv.h"

#include <algorithm>
#include <iterator>

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

constexpr char kListSeparator = '#';

template <class Parse>
std::vector<int> Divide(std::string_view text, Parse parse) {
  std::vector<int> numbers;
  // Empty text gives an empty list; splitting is skipped, so that no empty piece reaches `parse`.
  if (!text.empty()) std::ranges::transform(Split(text, kListSeparator), std::back_inserter(numbers), parse);
  return numbers;
}

}  // namespace

std::string_view Cell::Text() const {
  if (!present) Refuse("the row is too short");
  return text;
}

void Cell::Refuse(std::string_view why) const {
  throw TableError(Format("row {0}, cell {1} (\"{2}\"): {3}", row, column, text, why));
}

int Cell::Int(std::string_view digits) const {
  const std::optional<int> number = TryParseInt(digits);
  if (!number) Refuse("an integer is wanted");
  return *number;
}

float Cell::Float() const {
  const std::optional<float> number = TryParseFloat(Text());
  if (!number) Refuse("a number is wanted");
  return *number;
}

DateTime Cell::Date() const {
  const std::optional<DateTime> date = DateTime::TryParse(Text());
  if (!date) Refuse("a date is wanted");
  return *date;
}

std::size_t Cell::PartCount() const {
  return Text().empty() ? 0 : std::ranges::count(text, kListSeparator) + 1;
}

int Cell::TakePart(std::string_view& rest) const {
  const std::string_view part = rest.substr(0, rest.find(kListSeparator));
  // Drops the part and its separator; the minimum covers the last part, which has none after it.
  // From "12#7" the first call takes 12 and leaves "7", the second takes 7 and leaves nothing.
  rest.remove_prefix(std::min(part.size() + 1, rest.size()));
  return Int(part);
}

int Cell::TolerantInt() const {
  const std::optional<int> number = TryParseInt(Text());
  if (!number && !text.empty()) log::Error("CSVのデータがint型に変換できませんでした。" + std::string(text));
  return number.value_or(0);
}

DateTime Cell::TolerantDate() const { return DateTime::TryParse(Text()).value_or(DateTime{}); }

void SingleRow::Refuse(std::string_view why) const { throw TableError(Format("row {0}: {1}", number, why)); }

CSV CSV::Enabled(int column) const {
  CSV enabled = *this;
  std::erase_if(enabled, [&](SingleRow row) { return row[column].As<int>() == 0; });
  return enabled;
}

CSV CSV::FilledAndEnabled(int column) const {
  CSV filled = *this;
  // Blank cells go first, because Enabled reads the column as an integer in each row it is given.
  std::erase_if(filled, [&](SingleRow row) { return row[column].Text().empty(); });
  return filled.Enabled(column);
}

std::vector<int> DataManager::DivideCSVData(std::string_view text) { return Divide(text, ParseInt); }

std::vector<int> DataManager::DivideCSVDataSafe(std::string_view text) {
  // An unreadable part becomes 0 and keeps its place: "3#x#5" gives 3, 0, 5.
  return Divide(text, [](std::string_view part) { return TryParseInt(part).value_or(0); });
}

}  // namespace velumen

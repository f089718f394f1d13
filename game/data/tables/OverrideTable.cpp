/*
 * Reads the override rows, grouped by the table they change, and finds the one that applies at the
 * server's present time. `Overridden` gets the text from `TryOverrideValue` and hands it to
 * `ParsedOr`, which falls back on the caller's own value.
 */
#include "game/data/tables/OverrideTable.h"

#include <algorithm>

#include "engine/base/Guard.h"
#include "engine/values/Strings.h"
#include "game/data/tables/Period.h"

namespace velumen {
namespace {

const RegisterTable<OverrideTable> registered;

// An empty key becomes {0}, so it is found by id 0.
std::vector<int> Key(Cell cell) {
  return cell.Text().empty() ? std::vector{0} : DataManager::DivideCSVDataSafe(cell.Text());
}

template <class Value>
Value ParsedOr(const std::optional<std::string>& text, Value (*parse)(std::string_view), Value own) {
  // If `parse` throws, the assignment never happens and `own` keeps the caller's value.
  if (text) Guarded("OverrideTable", [&] { own = parse(*text); });
  return own;
}

}  // namespace

bool OverrideTable::Info::CheckTime() const { return InPeriod(start_time, end_time, Including::BothEnds); }

// Column 2 switches a row on. An empty end becomes the latest date, so such an override does not
// run out.
void OverrideTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(2), KeyAt{0}, [](SingleRow row) {
    return Info{
        .table_name = row[0],
        .id = Key(row[1]),
        .column_name = row[3],
        .start_time = row[4].MayBeEmpty(),
        .end_time = row[5].MayBeEmpty(DateTime::Max()),
        .value = row[6],
    };
  });
}

std::optional<std::string> OverrideTable::TryOverrideValue(std::string_view table_name,
                                                           std::span<const int> id,
                                                           std::string_view column_name) const {
  for (const Info& row : rows.Get(table_name)) {
    // The match is by prefix: id {5} finds a row with the key {5, 2}, but id {5, 2} does not find
    // the key {5}.
    const bool is_that_row = std::ranges::mismatch(id, row.id).in1 == id.end();
    if (is_that_row && row.column_name == column_name && row.CheckTime()) return row.value;
  }
  return std::nullopt;
}

int OverrideTable::Overridden(std::string_view table_name, int id, std::string_view column_name,
                              int own) const {
  return ParsedOr(TryOverrideValue(table_name, {&id, 1}, column_name), ParseInt, own);
}

std::vector<int> OverrideTable::Overridden(std::string_view table_name, int id, std::string_view column_name,
                                           const std::vector<int>& own) const {
  return ParsedOr(TryOverrideValue(table_name, {&id, 1}, column_name), DataManager::DivideCSVData, own);
}

}  // namespace velumen

/*
 * Reads the '#' lists of the lenient tables and filters their rows, taking whatever is no number
 * as 0.
 */
#include "game/rovora/tables/LenientRow.h"

#include "engine/base/Log.h"
#include "engine/values/Strings.h"

namespace velumen {

std::vector<int> LenientRow::List(int column) const {
  std::vector<int> numbers;
  for (const std::string_view piece : Split(strict[column].Text(), '#')) {
    const std::optional<int> number = TryParseInt(piece);
    // Each piece keeps its place: "5##x" gives 5, 0, 0, and only the x is logged.
    if (!number && !piece.empty())
      log::Error("CSVのデータがint型に変換できませんでした。" + std::string(piece));
    numbers.push_back(number.value_or(0));
  }
  return numbers;
}

CSV LenientlyEnabled(const CSV& csv, int column) {
  CSV enabled;
  for (const LenientRow row : csv) {
    if (row[column].value != 0) enabled.push_back(row.strict);
  }
  return enabled;
}

}  // namespace velumen

#include "game/rovora/tables/LenientRow.h"

namespace velumen {

std::vector<int> LenientRow::List(int column) const {
  const std::string_view text = strict[column].Text();
  return text.empty() ? std::vector{0} : DataManager::DivideCSVDataSafe(text);
}

CSV LenientlyEnabled(const CSV& csv, int column) {
  CSV enabled;
  for (const LenientRow row : csv) {
    if (row[column].value != 0) enabled.push_back(row.strict);
  }
  return enabled;
}

}  // namespace velumen

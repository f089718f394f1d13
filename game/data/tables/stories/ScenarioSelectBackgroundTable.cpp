/*
 * Loads the background pictures of the story selection and gives the names for one screen and
 * part.
 */
#include "game/data/tables/stories/ScenarioSelectBackgroundTable.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<ScenarioSelectBackgroundTable> registered;

}  // namespace

// The enabled flag is in column 0 here, not in column 1 as in the neighbouring story tables.
void ScenarioSelectBackgroundTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(0), [](SingleRow row) {
    return Info{
        .type = row[1],
        .bg_name = row[3],
        .part_id = row[4].Optional(),
    };
  });
}

std::vector<std::string> ScenarioSelectBackgroundTable::GetBGNames(ScenarioType type, int part_id) const {
  std::vector<std::string> names = FieldWhere(
      rows, &Info::bg_name, [&](const Info& row) { return row.type == type && row.part_id == part_id; });
  // Callers may take the first name without checking for an empty list.
  if (names.empty()) names.emplace_back("none");
  return names;
}

}  // namespace velumen

#pragma once

#include <string_view>

#include "game/data/tables/Table.h"

namespace velumen {

/// From now on this engine has the sample world's tables, without a server. Each is read when it is first
/// asked for, so a test pays for those it uses; call this before any is.
void UseSampleTables();

void SetRows(const TableKind& kind, std::string_view csv);

/// Gives a table rows of the test's own, written as CSV without a header row, and throws what its `Read`
/// does. Blanks at the beginning of a line do not count.
///
///     SetRows<RankTable>(R"(1,1,50,0
///                           2,2,60,50,2030-01-01)");
template <MasterTable T>
T& SetRows(std::string_view csv) {
  SetRows(TableKind::Of<T>(), csv);
  return Table<T>();
}

}  // namespace velumen

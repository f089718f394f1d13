/*
 * Puts tables built from CSV into the table store for tests. One way hooks the store's maker of
 * missing tables, the other stores rows at once; both write the rows out as master data and build
 * from that.
 */
#include "game/data/tables/testing/Tables.h"

#include "engine/Engine.h"
#include "game/data/tables/TableStore.h"
#include "sample/tables/SampleTables.h"

namespace velumen {
namespace {

std::shared_ptr<void> Build(const TableKind& kind, CsvTable rows) {
  std::vector<CsvTable> tables;
  tables.push_back(std::move(rows));
  return BuildTable(kind, MasterDataFile(WriteMasterData(tables)), 0);
}

}  // namespace

void UseSampleTables() {
  Service<TableStore>().make_missing = [](const TableKind& kind) {
    return Build(kind, sample::ReadTable(kind.index));
  };
}

void SetRows(const TableKind& kind, std::string_view csv) {
  CsvTable rows = sample::ReadCsv(csv);
  // A first cell of nothing but blanks becomes empty, since npos erases to its end.
  for (std::vector<std::string>& row : rows) row.front().erase(0, row.front().find_first_not_of(' '));
  Service<TableStore>().Put(kind.index, Build(kind, std::move(rows)));
}

}  // namespace velumen

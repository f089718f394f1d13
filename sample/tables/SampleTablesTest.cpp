/*
 * Loads the packed sample tables through MasterDataFile and BuildTables, checks that files and
 * table kinds match, and tries the CSV reader on quotes and line ends.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

#include "engine/base/Root.h"
#include "game/data/tables/TableStore.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {
namespace {

TEST(SampleTables, AllLoad) {
  const MasterDataFile file(PackSampleTables());
  const BuiltTables built = BuildTables(TableKinds(), file);
  for (const TableKind& kind : TableKinds()) {
    EXPECT_GT(file.DataLength(kind.index), 0) << "table " << kind.index;
    EXPECT_TRUE(built.at(kind.index)) << "table " << kind.index;
  }
}

TEST(SampleTables, EachHasItsClass) {
  for (const auto& file : std::filesystem::directory_iterator(FromRoot("sample/tables"))) {
    if (file.path().extension() != ".csv") continue;
    // stoi stops at the hyphen, so "004-Name.csv" gives 4. A count of 0 means that no kind has
    // this index, 2 that two share it.
    const int index = std::stoi(file.path().filename());
    EXPECT_EQ(std::ranges::count(TableKinds(), index, &TableKind::index), 1) << file.path().filename();
  }
}

TEST(SampleTables, QuotedCellsHoldCommasQuotesAndLineEnds) {
  // The first line ends in a comma, hence its empty third cell.
  EXPECT_EQ(ReadCsv("1,\"a,\"\"b\"\"\nc\",\r\n\n,\"\",x"),
            (CsvTable{{"1", "a,\"b\"\nc", ""}, {"", "", "x"}}));
  EXPECT_THROW(ReadCsv("1,\"open"), std::invalid_argument);
}

}  // namespace
}  // namespace velumen::sample

#include <gtest/gtest.h>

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

TEST(SampleTables, QuotedCellsHoldCommasQuotesAndLineEnds) {
  EXPECT_EQ(ReadCsv("1,\"a,\"\"b\"\"\nc\",\r\n\n,\"\",x"),
            (CsvTable{{"1", "a,\"b\"\nc", ""}, {"", "", "x"}}));
  EXPECT_THROW(ReadCsv("1,\"open"), std::invalid_argument);
}

}  // namespace
}  // namespace velumen::sample

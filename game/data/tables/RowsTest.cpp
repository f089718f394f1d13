/*
 * Tests the way from packed file to finished tables: typed cells, the row containers, periods,
 * damaged files and the building of several tables at once. Most tests write a small CSV text,
 * which `Rows` packs as table 0 of a real master file and reads back, so the writer and the
 * verifier take part as well. The last tests use `Sum`, a table class of their own, to watch
 * `BuildTables` and the look-up of a table.
 */
#include "engine/storage/Compression.h"
#include "engine/values/Strings.h"
#include "game/data/tables/MasterDataFile.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Rows.h"
#include "game/data/tables/TableStore.h"
#include "game/data/tables/testing/TablesFixture.h"
#include "sample/tables/SampleTables.h"

namespace velumen {
namespace {

class TableReader : public TablesFixture {
 protected:
  // The rows point into `file`, so it must outlive them. A second call replaces it and leaves the
  // rows of the first call dangling.
  CSV Rows(std::string_view text) { return file.emplace(WriteMasterData({sample::ReadCsv(text)})).Master(0); }

  std::optional<MasterDataFile> file;
};

TEST_F(TableReader, CellsTakeTheTypeOfTheirField) {
  // The comma at the end makes an eighth cell, which is empty and reads as an empty list.
  const SingleRow row = Rows("-7,1.5,2026/3/9T04:05,1#2#3,1,2, text ,")[0];
  EXPECT_EQ(row[0].As<ItemID>(), ItemID{-7});
  EXPECT_EQ(row[1].As<float>(), 1.5f);
  EXPECT_EQ(row[2].As<DateTime>(), DateTime(2026, 3, 9, 4, 5));
  EXPECT_EQ(Numbers(row[3].As<std::vector<CardId>>()), (Ints{1, 2, 3}));
  EXPECT_TRUE(row[4].As<bool>());
  // The cell holds 2, and as a `bool` that is false.
  EXPECT_FALSE(row[5].As<bool>());
  EXPECT_EQ(row[6].As<std::string>(), " text ");
  EXPECT_EQ(row[7].As<Ints>(), Ints{});
}

TEST_F(TableReader, EmptyAndAbsentCellsAreExcusedOnlyWhereTheColumnSaysSo) {
  // One comma makes two cells, "x" and an empty one; column 2 lies beyond the row and is absent.
  const SingleRow row = Rows("x,")[0];
  const Cell wrong = row[0], empty = row[1], absent = row[2];
  EXPECT_EQ(empty.MayBeEmpty(5), 5);
  EXPECT_EQ(absent.MayBeAbsent(5), 5);
  EXPECT_EQ(empty.Optional(5), 5);
  EXPECT_EQ(absent.Optional(5), 5);
  EXPECT_EQ(absent.Optional().As<DateTime>(), DateTime::Min());

  // Each excuse covers its own case only: `MayBeEmpty` does not help an absent cell, nor
  // `MayBeAbsent` an empty one, and even `Optional` does not excuse the "x".
  for (const Cell refused :
       {wrong, empty, absent, wrong.Optional(), absent.MayBeEmpty(), empty.MayBeAbsent()}) {
    EXPECT_THROW(refused.As<int>(), TableError);
    EXPECT_THROW(refused.As<float>(), TableError);
    EXPECT_THROW(refused.As<DateTime>(), TableError);
  }
  EXPECT_THROW(absent.MayBeEmpty(5), TableError);
  EXPECT_THROW(empty.MayBeAbsent(5), TableError);
  EXPECT_THROW(absent.As<std::string>(), TableError);

  // A wrong date and an empty number pass silently; only the wrong number below is logged.
  EXPECT_EQ(wrong.TolerantDate(), DateTime::Min());
  EXPECT_EQ(empty.TolerantInt(), 0);
  EXPECT_EQ(TakeErrors(), "");
  EXPECT_EQ(wrong.TolerantInt(), 0);
  EXPECT_NE(TakeErrors(), "");
}

TEST_F(TableReader, AListWithAHoleIsRefusedUnlessReadTolerantly) {
  // The holes lie in the middle, at the end and at the start; the last number is too large for an
  // int.
  for (const SingleRow row : Rows("1##3\n5#\n#5\n99999999999")) {
    EXPECT_THROW(row[0].As<Ints>(), TableError) << row[0].Text();
    EXPECT_ANY_THROW(DataManager::DivideCSVData(row[0].Text()));
  }
  EXPECT_EQ(DataManager::DivideCSVData(""), Ints{});
  // Each part that is no number becomes 0, so the others keep their places.
  EXPECT_EQ(DataManager::DivideCSVDataSafe("a#2##3"), (Ints{0, 2, 0, 3}));
}

TEST_F(TableReader, RowsThatAreSwitchedOffAreNotRead) {
  // Only 0 switches a row off here; the 2 counts as on.
  EXPECT_EQ(Rows("a,1\nb,0\nc,2").Enabled(1).size(), 2);
  EXPECT_EQ(Rows("a,1\nb,0\nc,").FilledAndEnabled(1).size(), 1);
  // An empty switch is an error for `Enabled`, while `FilledAndEnabled` drops the row.
  EXPECT_THROW(Rows("a,").Enabled(1), TableError);
}

int SecondCell(SingleRow row) { return row[1]; }

TEST_F(TableReader, ARepeatedKeyKeepsItsFirstPlace) {
  const auto read = [&](Repeated repeated) {
    RowMap<int, int> map;
    map.Read(Rows("7,10\n3,20\n7,30"), KeyAt{0}, repeated, SecondCell);
    return Numbers(map);
  };
  EXPECT_EQ(read(Repeated::FirstWins), (Ints{10, 20}));
  // The 30 takes over place 0 from the 10 instead of going behind the 20.
  EXPECT_EQ(read(Repeated::LastWins), (Ints{30, 20}));
  EXPECT_THROW(read(Repeated::Refused), TableError);
}

TEST_F(TableReader, ManyKeysAreAllFoundAgain) {
  std::string text;
  // Keys that are 1024 apart share their ten lowest bits, a hard case for an index that places
  // keys by those bits.
  for (int i = -300; i < 300; ++i) text += std::to_string(i * 1024) + "," + std::to_string(i) + "\n";
  RowMap<int, int> map;
  map.Read(Rows(text), KeyAt{0}, Repeated::Refused, SecondCell);
  for (int i = -300; i < 300; ++i) {
    ASSERT_EQ(map.Get(i * 1024), i);
    ASSERT_EQ(map.Find(i * 1024 + 1), nullptr);
  }
}

TEST_F(TableReader, GroupsGatherRowsThatStandApart) {
  const CSV csv = Rows("b,1,5\na,2,5\nb,3,6\nb,4,5");
  RowGroups<std::string, int> groups;
  groups.Read(csv, KeyAt{0}, SecondCell);
  // Group b came first and gathers 1, 3 and 4; the 2 of group a follows, though it stood second in
  // the file.
  EXPECT_EQ(Numbers(groups), (Ints{1, 3, 4, 2}));
  EXPECT_EQ(Numbers(groups.Get("a")), Ints{2});
  EXPECT_TRUE(groups.Get("B").empty());

  NestedRowGroups<std::string, int, int> nested;
  nested.Read(csv, KeyAt{0}, KeyAt{2}, SecondCell);
  EXPECT_EQ(Numbers(nested.Get("b").Get(5)), (Ints{1, 4}));
  // The missing outer key gives an empty set of groups, so the inner look-up can follow without a
  // check.
  EXPECT_TRUE(nested.Get("c").Get(5).empty());
}

TEST_F(TableReader, APeriodHasTheEndsThatItsCallerNames) {
  const DateTime start(2026, 1, 1), end(2026, 1, 2);
  // The smallest step of time, to stand just beside each end.
  const TimeSpan tick{1};
  const struct {
    DateTime now;
    bool both, from_start, neither;
  } cases[] = {{start - tick, false, false, false},
               {start, true, true, false},
               {start + tick, true, true, true},
               {end, true, false, false},
               {end + tick, false, false, false}};
  for (const auto& one : cases) {
    DataManager::SetServerTime(one.now);
    EXPECT_EQ(InPeriod(start, end, Including::BothEnds), one.both);
    EXPECT_EQ(InPeriod(start, end, Including::Start), one.from_start);
    EXPECT_EQ(InPeriod(start, end, Including::NeitherEnd), one.neither);
  }
}

TEST_F(TableReader, ADamagedFileIsRefusedOrReadWithinItsBounds) {
  // The file has a row without cells and a table without rows, so these odd shapes are read as
  // well.
  const Bytes packed = WriteMasterData({{{"1", "one"}, {}}, {}, {{"2"}}});
  const auto read_all = [](BytesView bytes) {
    std::string cells;
    try {
      const MasterDataFile file(bytes);
      for (int index = 0; index < file.MasterLength(); ++index) {
        for (const SingleRow row : file.Master(index)) {
          for (int column = 0; column < row.RowsLength(); ++column) cells += row[column].Text();
        }
      }
    } catch (const TableError&) { cells = "refused"; }
    return cells;
  };
  EXPECT_EQ(read_all(packed), "1one2");
  for (std::size_t size = 0; size < packed.size(); ++size)
    EXPECT_EQ(read_all(packed.substr(0, size)), "refused");

  const Bytes flat = Inflate(packed).value();
  EXPECT_EQ(read_all(Deflate(flat.substr(0, flat.size() / 2))), "refused");
  // Each byte is damaged in turn and the buffer packed again, so that the damage passes the
  // inflater and meets the verifier.
  for (std::size_t at = 0; at < flat.size(); ++at) {
    Bytes damaged = flat;
    damaged[at] ^= 0x74;
    // A changed byte may still leave a readable file, but its cells together must stay shorter
    // than the buffer.
    EXPECT_LT(read_all(Deflate(damaged, 1)).size(), flat.size());
  }
}

// It has no `RegisterTable`; the tests pass its kind by hand, with an index that stands in for
// `kIndex`.
struct Sum {
  static constexpr int kIndex = 900;
  void Read(const CSV& csv) {
    for (const SingleRow row : csv) total += row[0].As<int>();
  }
  int total = 0;
};

TEST_F(TableReader, OneBadCellFailsAllTablesAndIsNamed) {
  const TableKind kinds[] = {TableKind::Of<Sum>(0), TableKind::Of<Sum>(1), TableKind::Of<Sum>(5)};
  const BuiltTables built =
      BuildTables(kinds, MasterDataFile(WriteMasterData({{{"1"}}, {{"2"}, {"3"}}, {{"unknown"}}})));
  EXPECT_EQ(static_cast<Sum*>(built.at(1).get())->total, 5);
  // No kind has index 2, so its slot stays null and its "unknown" is never parsed. Index 5 lies
  // beyond the file and is skipped.
  EXPECT_FALSE(built.at(2));
  try {
    BuildTables(kinds, MasterDataFile(WriteMasterData({{{"1"}}, {{"2"}, {"three"}}})));
    FAIL();
  } catch (const TableError& error) {
    EXPECT_TRUE(Contains(error.what(), "Sum: row 1, cell 0 (\"three\")")) << error.what();
  }
}

TEST_F(TableReader, ATableThatWasNotRegisteredDoesNotPassForAnEmptyOne) {
  // The store finds no registered kind at index 900 and throws instead of making an empty table.
  EXPECT_THROW(Table<Sum>(), std::logic_error);
}

}  // namespace
}  // namespace velumen

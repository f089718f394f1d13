/*
 * Measures how long it takes to build tables from an invented master-data file and how much heap
 * they keep. `MakeFile` writes the file once; each iteration then times the bare inflating and
 * verifying, and after that the whole load through `BuildTables`. Table `index` has the shape
 * `index % 3`, both where its rows are written and where its reader is chosen, and the two must
 * agree.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <chrono>

#include "engine/values/Random.h"
#include "engine/values/Strings.h"
#include "game/data/tables/TableStore.h"

namespace velumen {
namespace {

constexpr int kTables = 165;
constexpr int kRows = 300'000;

// Three shapes of table, like the game's own: a catalogue, lists of numbers by id, and poses by voice name.

struct Catalogue {
  // In these three structs the index names the shape for `MakeRow`; the benchmark replaces it with
  // the table's real place.
  static constexpr int kIndex = 0;
  struct Info {
    int id;
    std::string name, description;
    int kind, rarity, price;
    std::vector<int> parameters;
    DateTime start, end;
  };
  void Read(const CSV& csv) {
    // Refusing repeated keys works here because `MakeRow` gives each row of a table its own number
    // as id.
    rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
      // The last cell is written empty, so without `Optional` the end date would stop the load.
      return Info{row[0],           row[2], row[3], row[4], row[5], row[6], row[7], row[8].Optional(),
                  row[9].Optional()};
    });
  }
  RowMap<int, Info> rows;
};

struct Effects {
  static constexpr int kIndex = 1;
  struct Info {
    int id, level, type, code, target;
    float value;
    std::vector<int> keys;
  };
  void Read(const CSV& csv) {
    // The key is the group in column 2, not the row's id, so up to four rows gather under one key.
    rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
      // Column 5 is written empty and reads as 0. The list in column 8 is filled in every third
      // row and empty in the others.
      return Info{row[2], row[3], row[4], row[5].Optional(), row[6], row[7], row[8]};
    });
  }
  RowGroups<int, Info> rows;
};

struct Poses {
  static constexpr int kIndex = 2;
  struct Info {
    float start;
    std::string body, face, blush;
  };
  void Read(const CSV& csv) {
    // Keyed by text: rows 0 to 3 share "voice_0_1", rows 4 to 7 "voice_1_1".
    rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) { return Info{row[2], row[3], row[4], row[5]}; });
  }
  RowGroups<std::string, Info> rows;
};

// Column 1 is "1" in all three shapes, so `Enabled(1)` drops no row and the load handles all that
// were written.
std::vector<std::string> MakeRow(int shape, int number, Random& random) {
  const auto below = [&](int beyond) { return std::to_string(random.Range(0, beyond)); };
  const auto chinese = [&](int length) {
    std::string text;
    while (length--) AppendCharacter(text, U'一' + random.Range(0, 800));
    return text;
  };
  const std::string id = std::to_string(number), group = std::to_string(number / 4);
  switch (shape) {
    case Catalogue::kIndex:
      return {id,
              "1",
              chinese(6),
              chinese(random.Range(0, 40)),
              below(30),
              below(5),
              below(10000),
              below(99) + "#" + below(99) + "#" + below(99),
              "202" + below(9) + "-03-1" + below(9) + " 15:00:00",
              ""};
    case Effects::kIndex:
      return {id,
              "1",
              group,
              below(10),
              below(20),
              "",
              below(5),
              below(100) + ".5",
              number % 3 ? "" : "1#" + below(7)};
    default:
      return {"voice_" + group + "_1", "1",     below(9) + ".25", "idle_" + below(20),
              "exp_normal" + below(9), below(2)};
  }
}

/// As in real data a few tables are very long: the n-th has an n-th of the rows of the first.
Bytes MakeFile() {
  Random random;
  // A fixed seed gives every run the same data, so that results can be compared.
  random.Seed(1);
  double shares = 0;
  // The sum 1 + 1/2 + ... + 1/165 is about 5.69, so the first table gets some 52,760 of the
  // 300,000 rows, the second half as many and the last 319.
  for (int n = 1; n <= kTables; ++n) shares += 1.0 / n;
  std::vector<CsvTable> tables(kTables);
  // Counts down so that table 0 comes last and takes whatever is left, with the fractions cut off
  // from the others. The total is then exactly `kRows`.
  for (int index = kTables - 1, left = kRows; index >= 0; --index) {
    const int rows = index ? static_cast<int>(kRows / shares / (index + 1)) : left;
    for (int number = 0; number < rows; ++number) tables[index].push_back(MakeRow(index % 3, number, random));
    left -= rows;
  }
  return WriteMasterData(tables);
}

template <class Work>
double Milliseconds(Work work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

double HeapBytes() {
  const struct mallinfo2 heap = mallinfo2();
  // Large blocks are mapped outside the heap's arenas and counted apart, so both numbers are
  // needed.
  return static_cast<double>(heap.uordblks + heap.hblkhd);
}

/// The time is that of the whole load. `time_ratio` sets it against inflating and verifying the file on one
/// core, and should stay under 2; `memory_ratio` sets the tables against the inflated file, and should stay
/// under 1.5.
void MasterDataLoad(benchmark::State& state) {
  const Bytes deflated = MakeFile();
  const TableKind shapes[] = {TableKind::Of<Catalogue>(), TableKind::Of<Effects>(), TableKind::Of<Poses>()};
  std::vector<TableKind> kinds;
  // Copies one of three kinds and gives the copy its own index, so three types serve to read 165
  // tables.
  for (int index = 0; index < kTables; ++index) kinds.emplace_back(shapes[index % 3]).index = index;

  double verifying = 0, loading = 0, inflated = 0, kept = 0;
  for (auto _ : state) {
    verifying += Milliseconds([&] {
      const MasterDataFile file(deflated);
      // `Master` verifies the rows and cells, which the constructor leaves out; the result must
      // count as used, or the work might be optimised away.
      for (int index = 0; index < kTables; ++index) benchmark::DoNotOptimize(file.Master(index));
      inflated = static_cast<double>(file.InflatedSize());
    });
    const double before = HeapBytes();
    BuiltTables built;
    // The inflated file is a temporary that is gone after this statement, so the heap measured
    // next holds the tables without it.
    const double load = Milliseconds([&] { built = BuildTables(kinds, MasterDataFile(deflated)); });
    kept = HeapBytes() - before;
    loading += load;
    // In seconds, as the library expects. The verifying pass stays out of the reported time.
    state.SetIterationTime(load / 1000);
  }
  state.counters["inflated_MB"] = inflated / 1e6;
  // Both are sums over all iterations, whereas `kept` and `inflated` are those of the last one.
  state.counters["time_ratio"] = loading / verifying;
  state.counters["memory_ratio"] = kept / inflated;
}
BENCHMARK(MasterDataLoad)->Name("MasterData")->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(10);

}  // namespace
}  // namespace velumen

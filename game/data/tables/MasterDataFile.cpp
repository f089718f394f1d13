/*
 * Inflates the master data into one FlatBuffers buffer and hands out its tables as rows that point
 * into it. The buffer nests four levels: root, tables, rows, texts. The constructor checks the
 * first two, and `Master` checks the rows and texts of one table before it makes a `SingleRow` of
 * each. Rows and cells copy nothing, so they must not outlive the `MasterDataFile`.
 * `WriteMasterData` goes the opposite way and produces a file that the constructor can read.
 */
#include "game/data/tables/MasterDataFile.h"

#include <flatbuffers/flatbuffers.h>

#include "engine/storage/Compression.h"

namespace velumen {
namespace {

using flatbuffers::Offset;
using flatbuffers::Verifier;

// A vtable opens with two 16-bit sizes, its own and the table's, so the entry of the first field
// lies at byte 4.
constexpr flatbuffers::voffset_t kFirstField = 4;

/// All three tables of the schema have this shape: one field, a vector.
template <class Element>
struct ListTable : private flatbuffers::Table {
  using List = flatbuffers::Vector<Offset<Element>>;

  /// Null when the field is absent.
  const List* Items() const { return GetPointer<const List*>(kFirstField); }
  // An absent vector counts as empty, which keeps loops up to this length from touching the null
  // pointer.
  int Length() const { return Items() ? static_cast<int>(Items()->size()) : 0; }

  /// The table and the extent of its vector, but not what the elements point to.
  bool Verify(Verifier& verifier) const {
    // The order matters: the vector's offset can be read only once the table's start is known to
    // lie inside the buffer.
    return VerifyTableStart(verifier) && VerifyOffset(verifier, kFirstField) &&
           verifier.VerifyVector(Items()) && verifier.EndTable();
  }
};
using FlatRow = ListTable<flatbuffers::String>;
using FlatCsv = ListTable<FlatRow>;
using FlatRoot = ListTable<FlatCsv>;

Verifier VerifierOf(const Bytes& buffer) {
  // Every row is a table, so the library's limit of a million is too low; each takes more than four bytes.
  constexpr flatbuffers::uoffset_t kDepth = 4;
  // A buffer of 12 MB thus allows 3 million tables.
  return Verifier(reinterpret_cast<const std::uint8_t*>(buffer.data()), buffer.size(), kDepth,
                  static_cast<flatbuffers::uoffset_t>(buffer.size() / 4));
}

// Checks nothing itself, so the buffer must have passed `VerifyBuffer` first.
const FlatRoot& RootOf(const Bytes& buffer) { return *flatbuffers::GetRoot<FlatRoot>(buffer.data()); }

const FlatCsv& TableAt(const Bytes& buffer, int index) {
  const FlatRoot& root = RootOf(buffer);
  if (index < 0 || index >= root.Length()) throw TableError("there is no table " + std::to_string(index));
  return *root.Items()->Get(index);
}

template <class Table, class Element>
Offset<Table> WriteList(flatbuffers::FlatBufferBuilder& builder, const std::vector<Offset<Element>>& items) {
  // FlatBuffers allows no vector to be created while a table is open, so the list is written
  // before `StartTable`.
  const auto list = builder.CreateVector(items);
  const auto start = builder.StartTable();
  builder.AddOffset(kFirstField, list);
  return builder.EndTable(start);
}

}  // namespace

MasterDataFile::MasterDataFile(BytesView deflated) {
  std::optional<Bytes> inflated = Inflate(deflated);
  if (!inflated) throw TableError("the file does not inflate");
  buffer = std::move(*inflated);

  Verifier verifier = VerifierOf(buffer);
  // Each test makes the next one possible: the size before the root's offset is read, the root
  // before its list is followed. `VerifyVectorOfTables` then checks each table's own vector, but
  // none of its rows.
  if (buffer.size() < 2 * sizeof(flatbuffers::uoffset_t) || !verifier.VerifyBuffer<FlatRoot>(nullptr) ||
      !verifier.VerifyVectorOfTables(RootOf(buffer).Items())) {
    throw TableError("the list of tables is damaged");
  }
}

int MasterDataFile::MasterLength() const { return RootOf(buffer).Length(); }

int MasterDataFile::DataLength(int index) const { return TableAt(buffer, index).Length(); }

CSV MasterDataFile::Master(int index) const {
  const FlatCsv& table = TableAt(buffer, index);
  Verifier verifier = VerifierOf(buffer);
  CSV csv;
  csv.reserve(table.Length());
  for (int number = 0; number < table.Length(); ++number) {
    const FlatRow& row = *table.Items()->Get(number);
    // A row without a vector passes, and becomes a row of length 0.
    if (!row.Verify(verifier) || !verifier.VerifyVectorOfStrings(row.Items())) {
      throw TableError("row " + std::to_string(number) + " is damaged");
    }
    // The row keeps its place in the full table, so an error can still name it after other rows
    // have been filtered out.
    csv.push_back(SingleRow(row.Items(), number));
  }
  return csv;
}

int SingleRow::RowsLength() const {
  // `cells` is a plain pointer in the header, which so needs no FlatBuffers; it is null for a row
  // without a vector.
  return cells ? static_cast<int>(static_cast<const FlatRow::List*>(cells)->size()) : 0;
}

Cell SingleRow::operator[](int column) const {
  Cell cell(number, column);
  // A negative column is absent too. The cell's text then stays empty, and whether that is an
  // error is decided when the cell is read.
  cell.present = column >= 0 && column < RowsLength();
  if (cell.present) {
    const flatbuffers::String& text = *static_cast<const FlatRow::List*>(cells)->Get(column);
    cell.text = {text.c_str(), text.size()};
  }
  return cell;
}

// Builds from the inside out, since a FlatBuffers list can refer only to what is already written:
// texts, then rows, then tables, then the root.
Bytes WriteMasterData(const std::vector<CsvTable>& tables) {
  flatbuffers::FlatBufferBuilder builder;
  std::vector<Offset<FlatCsv>> written_tables;
  for (const CsvTable& table : tables) {
    std::vector<Offset<FlatRow>> rows;
    for (const std::vector<std::string>& row : table) {
      std::vector<Offset<flatbuffers::String>> cells;
      for (const std::string& cell : row) cells.push_back(builder.CreateString(cell));
      rows.push_back(WriteList<FlatRow>(builder, cells));
    }
    written_tables.push_back(WriteList<FlatCsv>(builder, rows));
  }
  builder.Finish(WriteList<FlatRoot>(builder, written_tables));
  // The view points into the builder's memory, so it has to be deflated before the builder goes
  // out of scope.
  return Deflate({reinterpret_cast<const char*>(builder.GetBufferPointer()), builder.GetSize()});
}

}  // namespace velumen

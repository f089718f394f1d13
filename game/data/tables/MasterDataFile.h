#pragma once

#include <string>
#include <vector>

#include "engine/base/Bytes.h"
#include "game/data/tables/Csv.h"

namespace velumen {

/// The file that holds all master tables: raw DEFLATE around one FlatBuffers buffer of this schema.
///
///     table MasterData { Master: [CSV]; }    // the root; a table is known by its position alone
///     table CSV        { Data: [SingleRow]; }
///     table SingleRow  { Rows: [string]; }   // the cells
///
/// Nothing is read before it was verified; what is damaged throws `TableError`. Several threads may read at
/// once.
class MasterDataFile {
 public:
  explicit MasterDataFile(BytesView deflated);

  int MasterLength() const;
  /// The number of rows of a table, without the cost of verifying them.
  int DataLength(int index) const;
  /// Verifies a table and gives its rows, which point into this file.
  CSV Master(int index) const;

  std::size_t InflatedSize() const { return buffer.size(); }

 private:
  Bytes buffer;
};

/// A table for writing: rows of cells, without a header row.
using CsvTable = std::vector<std::vector<std::string>>;

Bytes WriteMasterData(const std::vector<CsvTable>& tables);

}  // namespace velumen

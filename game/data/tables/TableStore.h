#pragma once

#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "game/data/tables/MasterDataFile.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// Built tables by their index; null where there is none.
using BuiltTables = std::vector<std::shared_ptr<void>>;

/// Builds one table from the rows at `index` of the file. What it throws names the table.
std::shared_ptr<void> BuildTable(const TableKind& kind, const MasterDataFile& file, int index);

/// Builds, on all cores, those of these tables that the file has. Throws the first failure. Any thread.
BuiltTables BuildTables(std::span<const TableKind> kinds, const MasterDataFile& file);

/// The service that holds the tables behind `Table<T>()`.
class TableStore {
 public:
  void* Get(int index, const std::type_info& type);
  void Put(int index, std::shared_ptr<void> table);
  /// Where `built` has none, the table stays as it is.
  void PutAll(BuiltTables built);
  /// Those of the file are built one by one, when they are first asked for.
  void PutLate(std::shared_ptr<const MasterDataFile> file);

  /// Makes a table that is asked for although none was put. Unless set, that is an empty one.
  std::function<std::shared_ptr<void>(const TableKind&)> make_missing;

 private:
  BuiltTables tables;
};

}  // namespace velumen

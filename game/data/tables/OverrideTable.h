#pragma once

#include <optional>

#include "game/data/tables/Table.h"

namespace velumen {

/// The names under which overrides are filed.
namespace TableName {
constexpr std::string_view resin = "resin";
constexpr std::string_view main_scenario = "main_scenario";
}  // namespace TableName

/// Cells of other tables that are replaced for a time.
class OverrideTable {
 public:
  static constexpr int kIndex = 74;

  struct Info {
    std::string table_name;
    std::vector<int> id;  ///< the key of the row that it changes
    std::string column_name;
    DateTime start_time;
    DateTime end_time;
    std::string value;

    bool CheckTime() const;
  };

  void Read(const CSV& csv);

  /// The text of the first override in force whose key begins with `id`.
  std::optional<std::string> TryOverrideValue(std::string_view table_name, std::span<const int> id,
                                              std::string_view column_name) const;

  /// A cell as it is now: its override, or else its `own` value. An override that does not parse is logged
  /// and passed over.
  int Overridden(std::string_view table_name, int id, std::string_view column_name, int own) const;
  std::vector<int> Overridden(std::string_view table_name, int id, std::string_view column_name,
                              const std::vector<int>& own) const;

 private:
  RowGroups<std::string, Info> rows;
};

namespace DataManager {
inline const OverrideTable& override_table() { return Table<OverrideTable>(); }
}  // namespace DataManager

}  // namespace velumen

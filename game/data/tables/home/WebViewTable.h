#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// Web pages that have moved to another name.
class WebViewTable {
 public:
  static constexpr int kIndex = 73;

  void Read(const CSV& csv);

  /// The page's new name, or the name itself.
  std::string Remane(std::string_view html_name) const;

 private:
  RowMap<std::string, std::string> new_names;
};

namespace DataManager {
inline const WebViewTable& web_view_table() { return Table<WebViewTable>(); }
}  // namespace DataManager

}  // namespace velumen

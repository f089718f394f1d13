#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The slides of each help topic.
class HelpWindowTable {
 public:
  static constexpr int kIndex = 162;

  struct Info {
    HelpWindowId id{};
    int no = 0;  ///< the page's number
    std::string image_name;
    int help_kyousei = 0;  ///< 1 if it is also in the forced (kyousei) help of the first time
  };

  void Read(const CSV& csv);

  std::vector<Info> GetInfoList(HelpWindowId id) const;

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const HelpWindowTable& help_window_table() { return Table<HelpWindowTable>(); }
}  // namespace DataManager

}  // namespace velumen

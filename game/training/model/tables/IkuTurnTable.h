#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/data/tables/Table.h"

namespace velumen {

/// The turns of each part of a training (iku) run.
class IkuTurnTable {
 public:
  static constexpr int kIndex = 35;

  struct Info {
    IkuPartId id{};
    int turn_No = 0;
    std::string turn_bg;           ///< empty: the picture stays
    std::vector<int> command;      ///< what the player may do
    std::vector<int> sub_command;  ///< the same for a second action in the turn; empty without one
  };

  void Read(const CSV& csv);

  std::span<const Info> GetList(IkuPartId id) const { return rows.Get(id); }

 private:
  RowGroups<IkuPartId, Info> rows;
};

namespace DataManager {
inline const IkuTurnTable& iku_turn_table() { return Table<IkuTurnTable>(); }
}  // namespace DataManager

}  // namespace velumen

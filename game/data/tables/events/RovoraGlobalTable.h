#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The constants of the tower (Rovora), one a row.
class RovoraGlobalTable {
 public:
  static constexpr int kIndex = 133;

  void Read(const CSV& csv);

  /// The most that the event bonuses of a training party add up to, and that a friend's card brings.
  int GetRovoraTokkouLimit() const { return Number(13); }
  int GetRovoraFriendTokkouLimit() const { return Number(14); }

 private:
  struct Info {
    std::string value;
  };
  /// 0 if there is none.
  int Number(int id) const;

  RowMap<int, Info> rows;
};

namespace DataManager {
inline const RovoraGlobalTable& rovora_global_table() { return Table<RovoraGlobalTable>(); }
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The titles (shougou) that a player can wear.
class ShouguoTable {
 public:
  static constexpr int kIndex = 48;

  struct Info {
    ShougouId id{};
    std::string name;
    std::string description;
    RewardGroupId reward_group_id{};
    int type = 0;  ///< one of type 9 stays hidden until it is owned
  };

  void Read(const CSV& csv);

  const Info& GetInfo(ShougouId id) const;
  std::span<const Info> GetAll() const { return rows; }

 private:
  RowMap<ShougouId, Info> rows;
};

namespace DataManager {
inline const ShouguoTable& shougou_table() { return Table<ShouguoTable>(); }
}  // namespace DataManager

}  // namespace velumen

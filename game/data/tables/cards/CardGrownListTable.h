#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

enum class CardGrownType : int {
  commu_bairitsu = 1,        ///< a multiplier of lessons
  commu_characteristic = 2,  ///< a trait that the card may give
  skill = 3,
};

/// What a partner card gains at certain levels.
class CardGrownListTable {
 public:
  static constexpr int kIndex = 6;

  struct Info {
    CardId id{};
    int level = 0;
    CardGrownType type{};
    int type_id = 0;  ///< the trait or the skill
    float value = 0;  ///< the trait's chance, or the multiplier
  };

  void Read(const CSV& csv);

  /// What the card has gained up to and including this level.
  std::vector<Info> GetInfo(CardId id, int level) const;
  std::span<const Info> GetAllInfo(CardId id) const;

 private:
  RowGroups<CardId, Info> rows;
};

namespace DataManager {
inline const CardGrownListTable& card_grown_list_table() { return Table<CardGrownListTable>(); }
}  // namespace DataManager

}  // namespace velumen

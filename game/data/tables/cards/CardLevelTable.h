#pragma once

#include <array>

#include "game/data/tables/Table.h"

namespace velumen {

/// The experience curves of partner cards, one for each rarity. Where a rarity is asked for it is 1 to 4.
class CardLevelTable {
 public:
  static constexpr int kIndex = 11;

  struct LevelInfo {
    int level = 0;
    int next_lv_exp_sum = 0;   ///< the total at which the next level is reached; at the top, this level's own
    int this_lv_exp_diff = 0;  ///< from this level to the next; 0 at the top
  };

  /// The largest total of all curves.
  int max_exp = 0;

  void Read(const CSV& csv);

  /// A level that the curve lacks is a fatal error, and gives zeros.
  const LevelInfo& GetInfoByRank(int actual_rank, int rarity) const;
  const LevelInfo& GetInfoByExp(int actual_exp, int rarity) const;
  /// 0 where the level begins, 1 one point before the next. It means nothing at the top level.
  float GetExpPercentual(int actual_exp, int rarity) const;

 private:
  using Levels = RowMap<int, LevelInfo>;
  const Levels& Curve(int rarity) const;

  std::array<Levels, 4> curves;
};

namespace DataManager {
inline const CardLevelTable& card_level_table() { return Table<CardLevelTable>(); }
}  // namespace DataManager

}  // namespace velumen

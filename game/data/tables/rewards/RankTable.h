#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The player's ranks. They are released over time: from the first row that has not started on, none exists
/// yet.
class RankTable {
 public:
  static constexpr int kIndex = 1;

  struct RankInfo {
    int rank = 0;
    int next_rank_exp = 0;  ///< from this rank to the next
    int sum_exp = 0;        ///< the total at which this rank begins
    DateTime start_date;

    int next_rank_exp_sum() const { return sum_exp + next_rank_exp; }
  };

  void Read(const CSV& csv);

  const RankInfo& GetInfoByExp(int actual_exp) const;
  const RankInfo& GetInfoByRank(int actual_rank) const;
  int GetMaxUserRank() const;
  /// The share of this rank's way that lies behind; 0 at the highest rank.
  float GetExpPercentual(int actual_exp, const RankInfo& info) const;

 private:
  std::span<const RankInfo> Released() const;

  RowMap<int, RankInfo> rows;
};

namespace DataManager {
inline const RankTable& rank_table() { return Table<RankTable>(); }
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include <span>

#include "game/data/tables/Table.h"

namespace velumen {

/// The rewards for the best score at a training spot (resin), step by step.
class ResinPointRewardTable {
 public:
  static constexpr int kIndex = 27;

  struct Info {
    PointRewardGroupID id{};
    int reward_num = 0;
    int point = 0;
    RewardGroupId reward_group_id{};
  };

  void Read(const CSV& csv);

  std::span<const Info> GetRewardListByPointRewardGroupID(PointRewardGroupID id) const {
    return rows.Get(id);
  }

  // Where there is no such step, these give one of -1 points.
  Info GetRewardInfoByRewardNum(PointRewardGroupID id, int reward_num) const;
  /// The first above these points, and the last below them. One of exactly so many is neither.
  Info GetNextRewardInfoByPoint(PointRewardGroupID id, int point) const;
  Info GetLastRewardInfoByPoint(PointRewardGroupID id, int point) const;

 private:
  RowGroups<PointRewardGroupID, Info> rows;
};

namespace DataManager {
inline const ResinPointRewardTable& resin_point_reward_table() { return Table<ResinPointRewardTable>(); }
}  // namespace DataManager

}  // namespace velumen

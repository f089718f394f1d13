#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The rewards of the classes in the weekly league.
class SageClassTable {
 public:
  static constexpr int kIndex = 56;

  struct Info {
    RewardGroupId achievement_reward_group_id{};  ///< for reaching the class
    RewardGroupId _end_reward_group_id{};
    RewardGroupId repeat_reward_group_id{};
    DateTime change_time;
    RewardGroupId after_end_reward_group_id{};

    /// What the end of a week in the class gives now.
    RewardGroupId end_reward_group_id() const;
  };

  void Read(const CSV& csv);

  RewardGroupId GetInfoAchieve(SageClass id) const;
  RewardGroupId GetInfoWeekly(SageClass id) const;

 private:
  RowMap<SageClass, Info> rows;
};

namespace DataManager {
inline const SageClassTable& sageClassTable() { return Table<SageClassTable>(); }
}  // namespace DataManager

}  // namespace velumen

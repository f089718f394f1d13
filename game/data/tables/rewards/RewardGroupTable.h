#pragma once

#include "game/data/RewardInfo.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The names of a reward's pictures; empty where it has none.
struct RewardIconNames {
  std::string icon;
  std::string frame;
};

/// The lists of prizes that other tables name by id.
class RewardGroupTable {
 public:
  static constexpr int kIndex = 9;

  void Read(const CSV& csv);

  RewardGroup GetInfo(RewardGroupId id) const;
  /// `none` for a group that did not come from this table.
  static RewardGroupId GetRewardGroupId(const RewardGroup& group) { return group.table_id; }
  /// The pack that sells a voice: the first group that has it among the voices with which it begins.
  RewardGroup GetPhonographReward(PhonographId id) const;

  static RewardIconNames GetRewardIconFileName(const RewardInfo& reward);
  /// The column that holds the id of a reward of this kind.
  static int GetIdColumnIndex(RewardType type);

 private:
  RowGroups<RewardGroupId, RewardInfo> rows;
};

namespace DataManager {
inline const RewardGroupTable& reward_group_table() { return Table<RewardGroupTable>(); }
}  // namespace DataManager

}  // namespace velumen

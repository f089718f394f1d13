#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The prizes of the fortune slips.
class RewardLotteryTable {
 public:
  static constexpr int kIndex = 116;

  struct Info {
    int id = 0;
    int reward_lottery_group_id = 0;  ///< the lottery that it belongs to
    std::string name;
    int lottery_rarity = 0;
    RewardGroupId reward_group_id{};
    int lottery_rate = 0;
  };

  void Read(const CSV& csv);

  const Info& GetSingleRewardLottery(int id) const;

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const RewardLotteryTable& rewardLotteryTable() { return Table<RewardLotteryTable>(); }
}  // namespace DataManager

}  // namespace velumen

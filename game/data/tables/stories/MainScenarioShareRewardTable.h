#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// What a player shares on finishing a part of the main story, and gets for it.
class MainScenarioShareRewardTable {
 public:
  static constexpr int kIndex = 130;

  struct Info {
    MainScenarioShareRewardId id{};
    float part_id = 0;
    std::string message;
    std::string image;
    RewardGroupId reward_group_id{};
  };

  void Read(const CSV& csv);

  const Info& GetInfo_PartID(float part_id) const;

 private:
  RowMap<MainScenarioShareRewardId, Info> rows;
};

namespace DataManager {
inline const MainScenarioShareRewardTable& main_scenario_share_reward_table() {
  return Table<MainScenarioShareRewardTable>();
}
}  // namespace DataManager

}  // namespace velumen

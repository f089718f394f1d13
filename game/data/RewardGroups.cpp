/*
 * Answers two questions about a group from the order of its rewards: the first stands for the
 * whole, the last title or background decides on ownership.
 */
#include "game/data/RewardGroups.h"

#include "game/data/player/home/BackgroundInfo.h"
#include "game/data/player/home/ShougouInfo.h"
#include "game/data/tables/rewards/RewardGroupTable.h"

namespace velumen {

RewardInfo FirstRewardOf(RewardGroupId group) {
  const RewardGroup rewards = DataManager::reward_group_table().GetInfo(group);
  return rewards.info.empty() ? RewardInfo{} : rewards.info.front();
}

bool OwnsKeepsakeOf(const RewardGroup& group) {
  bool owned = false;
  for (const RewardInfo& reward : group.info) {
    // Assigned, not or-ed, so the later entry wins: an owned title followed by a background not
    // owned gives false.
    if (reward.type == RewardType::title) owned = DataManager::shougou_info().HasTitle(ShougouId{reward.id});
    if (reward.type == RewardType::background)
      owned = DataManager::background_info().HasBackground(BackgroundId{reward.id});
  }
  return owned;
}

}  // namespace velumen

#pragma once

#include "game/data/RewardInfo.h"

/// What screens ask about a group of rewards as a whole.
namespace velumen {

/// What stands for a group where there is room for one. It is empty for a group without any.
RewardInfo FirstRewardOf(RewardGroupId group);

/// Whether the player has the group's last title or background already. False if it holds neither.
bool OwnsKeepsakeOf(const RewardGroup& group);

}  // namespace velumen

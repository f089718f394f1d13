#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "game/data/tables/characters/LoveTables.h"

namespace velumen {

struct RewardInfo;

// What a level of affection brings is a voice, a story or a group of things; the first of these counts.

/// Its cell takes the place of whatever stands below `parent`. Of a group it shows one thing.
void ShowLoveRewardIcon(const LoveRewardTable::Info& reward, const Ref<Object>& parent,
                        bool last_of_group = false);

std::string NameOfReward(const RewardInfo& reward);
std::string NameOfVoice(PhonographId voice);

}  // namespace velumen

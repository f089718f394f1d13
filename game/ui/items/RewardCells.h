#pragma once

#include <vector>

#include "game/ui/items/PresentItem.h"

/// Cells for rewards, made as the last children of `parent`.
namespace velumen::DataManager {

/// `day_Count`: when the reward expires.
Ref<PresentItem> GetSingleRewardItem(const RewardInfo& reward, const Ref<Object>& parent,
                                     DateTime day_Count = {});
std::vector<Ref<PresentItem>> GetRewardItemList(const RewardGroup& group, const Ref<Object>& parent);
/// As if the group were given so many times.
std::vector<Ref<PresentItem>> GetRewardItemListAndCount(const RewardGroup& group, const Ref<Object>& parent,
                                                        int multiplier);

/// What an event or a wizard's affection opens.
Ref<PresentItem> GetEventScenarioReward(const Ref<Object>& parent);
Ref<PresentItem> GetLoveStoryReward(const Ref<Object>& parent);
Ref<PresentItem> GetLoveVoiceReward(const Ref<Object>& parent);

/// The small window that says what an item is, over every other. Nothing for an id below 1.
void OpenItemInfo(ItemID id);

}  // namespace velumen::DataManager

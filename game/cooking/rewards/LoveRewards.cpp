/*
 * Draws and names what a level of affection brings. ShowLoveRewardIcon puts a cell under a parent,
 * while NameOfReward and NameOfVoice supply the words that its callers set beside it.
 */
#include "game/cooking/rewards/LoveRewards.h"

#include "game/data/RewardDisplay.h"
#include "game/data/tables/house/PhonographTables.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/rewards/ShouguoTable.h"
#include "game/resources/language/Localized.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {

// Earlier cells go before anything is chosen, so a reward with an empty group leaves the parent
// bare. The voice and story calls get no id, only the parent, so telling one voice or story from
// another is left to the caller's text.
void ShowLoveRewardIcon(const LoveRewardTable::Info& reward, const Ref<Object>& parent, bool last_of_group) {
  for (const Ref<Object>& earlier : parent->Children()) earlier->Destroy();
  if (reward.phonographId > PhonographId::none) {
    DataManager::GetLoveVoiceReward(parent);
  } else if (reward.story_id != 0) {
    DataManager::GetLoveStoryReward(parent);
  } else if (const RewardGroup group = DataManager::reward_group_table().GetInfo(reward.reward_group_id);
             group.count() > 0) {
    DataManager::GetSingleRewardItem(last_of_group ? group.info.back() : group.info.front(), parent);
  }
}

// Gives the name without the count, which PartyText adds itself. Experience and the stamina limit
// have fixed words, and titles are looked up in their own table.
std::string NameOfReward(const RewardInfo& reward) {
  switch (reward.type) {
    case RewardType::none:
      return "";
    case RewardType::exp:
      return Localized("COOKING_MINIGAME_ITEM_NAME_EXP");
    case RewardType::stamina_limit_up:
      return Localized("COOKING_MINIGAME_ITEM_NAME_STAMINA_LIMIT_UP");
    case RewardType::title:
      return DataManager::shougou_table().GetInfo(ShougouId{reward.id}).name;
    default:
      return DataManager::GetRewardInfoNameDesc(reward).name;
  }
}

std::string NameOfVoice(PhonographId voice) {
  return DataManager::phonographVoiceTable().GetInfo(voice).name;
}

}  // namespace velumen

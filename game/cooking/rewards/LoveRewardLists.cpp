/*
 * Fills two lists of what affection brings, with a level, caption, stamp and icon for one wizard's
 * rewards, and a caption and icon for those of a party. Both captions follow the order of
 * ShowLoveRewardIcon: voice, then story, then group. For a group, the wizard's list shows the last
 * thing and the party's the first, in words and picture alike. FamiliarityRewardWindow presents
 * itself at the end of Init, whereas PartyCookingRewardWindow leaves that to its caller.
 */
#include "game/cooking/rewards/LoveRewardLists.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/rewards/LoveRewards.h"
#include "game/data/RewardGroups.h"
#include "game/data/RewardInfo.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/resources/language/Localized.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<FamiliarityRewardWindow, PartyCookingRewardWindow> registered;

std::string LadderText(const LoveRewardTable::Info& reward) {
  if (reward.phonographId > PhonographId::none) return NameOfVoice(reward.phonographId);
  if (reward.story_id == 0) {
    const RewardGroup group = DataManager::reward_group_table().GetInfo(reward.reward_group_id);
    // back() needs at least one element, so an empty group gets an empty caption, just as
    // ShowLoveRewardIcon gives it no icon.
    return group.info.empty() ? "" : NameOfReward(group.info.back());
  }
  return Localized("COOKING_MINIGAME_LOVE_STORY_NAME",
                   DataManager::love_scenario_table().GetSingleScenario(reward.story_id).no);
}

// Names the giver for a voice or a story; a thing from a group is given by its name and count
// alone.
std::string PartyText(const LoveRewardTable::Info& reward) {
  const std::string giver = WizardName(reward.character_id);
  if (reward.phonographId > PhonographId::none)
    return Localized("PARTY_COOKING_REWARD_VOICE_GET_MESSAGE", giver, NameOfVoice(reward.phonographId));
  if (reward.story_id != 0) {
    const LoveScenarioTable::Info& story =
        DataManager::love_scenario_table().GetSingleScenario(reward.story_id);
    return Localized("PARTY_COOKING_REWARD_STORY_GET_MESSAGE", giver, story.sub_title, story.no);
  }
  const RewardInfo first = FirstRewardOf(reward.reward_group_id);
  return Format("{0} ×{1:#,0}", NameOfReward(first), first.count);
}

}  // namespace

void FamiliarityRewardWindow::Init(CharaId chara) {
  // Worked out once and copied into the drawing function, so each row is measured against the same
  // level. At level 3 the rows for levels up to 3 are stamped and that for 4 is not.
  const int level = LoveLevelAt(DataManager::cooking_info().GetCookingCharaInfo(chara).affection);
  list->Show<Object>(DataManager::love_reward_tabel().GetInfoListByChara(chara),
                     [level](Object& cell, const LoveRewardTable::Info& reward) {
                       cell.Child("level")->Find<Label>()->SetText(Format("{0}", reward.level));
                       cell.Child("caption")->Find<Label>()->SetText(LadderText(reward));
                       cell.Child("stamp")->SetActive(level >= reward.level);
                       ShowLoveRewardIcon(reward, cell.Child("itemParent"), /*last_of_group=*/true);
                     });
  Present();
}

void PartyCookingRewardWindow::Init(std::vector<LoveRewardTable::Info> rewards) {
  // One row takes 458 and each further one 155 more, up to 1078 for five. The last step adds just
  // 62, so a sixth row shows in part.
  constexpr float kHeights[] = {458, 613, 768, 923, 1078, 1140};
  // Clamping before the subtraction keeps an empty list at index 0, where 0 - 1 would wrap round;
  // eight rewards count as six and give 1140. The size has to be read before `rewards` is moved
  // away below.
  winRect->place.SetHeight(kHeights[std::clamp<std::size_t>(rewards.size(), 1, std::size(kHeights)) - 1]);
  list->Show<Object>(std::move(rewards), [](Object& cell, const LoveRewardTable::Info& reward) {
    cell.Child("caption")->Find<Label>()->SetText(PartyText(reward));
    ShowLoveRewardIcon(reward, cell.Child("itemParent"));
  });
}

}  // namespace velumen

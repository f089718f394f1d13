/*
 * Tells the player that a level of affection has opened for some wizards, with the level, what it
 * brings and their faces. Init fills it all from one AffectionInfo and leaves presenting to the
 * caller.
 */
#include "game/cooking/rewards/ReleaseLoveLevelAnnounceWindow.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/cooking/common/DishViews.h"
#include "game/cooking/rewards/LoveRewards.h"
#include "game/data/RewardGroups.h"
#include "game/data/RewardInfo.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<ReleaseLoveLevelAnnounceWindow> registered;

// In UTF-16 units: a name of 10 gets no line break, one of 11 does.
constexpr int kLongVoiceName = 10;

}  // namespace

void ReleaseLoveLevelAnnounceWindow::Init(const CookingInfo::MaxUpInfo::AffectionInfo& info) {
  // Only the first voice is announced, and `none` stands for an empty list, on which front() must
  // not be called.
  const PhonographId voice =
      info.reward_phonograph_ids.empty() ? PhonographId::none : info.reward_phonograph_ids.front();
  levelText->SetText(Format("{0}", info.level));
  ShowLoveRewardIcon({.reward_group_id = info.reward_group_id, .phonographId = voice}, itemParent);
  if (info.isRewardGroup()) {
    const RewardInfo first = FirstRewardOf(info.reward_group_id);
    // A title is announced by the general word for titles, where NameOfReward would give away
    // which one it is.
    const std::string name =
        first.type == RewardType::title ? Localized("COOKING_MINIGAME_ITEM_NAME_TITLE") : NameOfReward(first);
    descriptionText->SetText(
        Localized("COOKING_MINIGAME_RELEASE_LOVE_LEVEL_REWARD_DESCRIPTION", info.level, name));
  } else {
    const std::string name = NameOfVoice(voice);
    // The break is an argument of its own, so the localized text decides where it falls.
    descriptionText->SetText(Localized("COOKING_MINIGAME_RELEASE_LOVE_LEVEL_STORYVOICE_DESCRIPTION",
                                       info.level, name, Utf16Length(name) > kLongVoiceName ? "\n" : ""));
  }
  std::vector<FaceRow::Face> wizards;
  for (const CharaId chara : info.chara_ids) wizards.push_back({chara});
  faces->Show(std::move(wizards));
}

}  // namespace velumen

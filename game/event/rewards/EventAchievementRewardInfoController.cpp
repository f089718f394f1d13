/*
 * Fills one row of a reward ladder with its tab label, threshold, reward icons and mask. Show sets
 * the texts and leaves the icons to SetReward, which makes a slot for each reward and then one for
 * the story, if the rung has one. The name lengths gathered on the way go to StripWidth, whose
 * result decides how far apart the slots stand.
 */
#include "game/event/rewards/EventAchievementRewardInfoController.h"

#include <algorithm>

#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/Texts.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/event/pieces/EventPieces.h"
#include "game/resources/language/Localized.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

const Registered<EventAchievementRewardInfoController> registered;

constexpr float kIconWidth = 128, kIconGap = 8.81f, kWidestStrip = 648;

std::string StoryName(EventId event, int story) {
  const int number = NumberWhere(DataManager::event_scenario_table().GetScenarioChapterList(event),
                                 Is(&EventScenarioTable::Info::id, story));
  // A number of zero or less gives an empty name, but the caller still makes the slot.
  return number > 0 ? Localized("HOME_GAME_EVENT_ACHIEVE_REWARD_STORY_NAME", number) : "";
}

}  // namespace

void EventAchievementRewardInfoController::Show(const Info& info) {
  const std::string point = Util::Get3DigitSring(info.rung.point);
  tabText->SetKey(info.isVote ? "HOME_GAME_EVENT_ACHIEVE_REWARD_VOTE_TAB"
                              : "HOME_GAME_EVENT_ACHIEVE_REWARD_POINT_TAB");
  achievementPointText->SetText(info.isVote ? Localized("HOME_GAME_EVENT_ACHIEVE_REWARD_VOTE_COUNT", point)
                                            : point + " <size=24>pt</size>");
  SetReward(info);
  maskObject->SetActive(info.maskFlag);
}

float EventAchievementRewardInfoController::StripWidth(std::span<const int> name_lengths, bool has_story) {
  constexpr int kFitting = 7;
  constexpr float kCharacterWidth = 21.76f;
  const auto beyond = [](int length) { return std::max(0, length - kFitting); };
  const int icons = std::ssize(name_lengths);
  int extra = 0;
  // A name of seven or more characters also brings in the excess of the name before it. Lengths 9
  // and 8 give 2 + 1 = 3 extra characters, so 256 + 8.81 + 65.28 = 330.09. With a story only the 8
  // counts, and the width is 286.57.
  for (int i = 1; i < icons && !has_story; ++i) {
    if (name_lengths[i] >= kFitting) extra += beyond(name_lengths[i]) + beyond(name_lengths[i - 1]);
  }
  if (has_story && icons > 1) extra = beyond(name_lengths.back());
  return std::min(kWidestStrip,
                  kIconWidth * icons + kIconGap * std::max(0, icons - 1) + kCharacterWidth * extra);
}

void EventAchievementRewardInfoController::SetReward(const Info& info) {
  DestroyChildrenOf(itemParent);
  std::vector<int> lengths;
  const auto add_slot = [&](const std::string& name) {
    const Ref<Object> slot = namedItem.Make(itemParent);
    slot->FindBelow<Label>()->SetText(name);
    lengths.push_back(Utf16Length(name));
    return slot->Child("icon");
  };
  const RewardGroup group = DataManager::reward_group_table().GetInfo(info.rung.reward);
  for (const RewardInfo& reward : group.info)
    DataManager::GetSingleRewardItem(reward, add_slot(DataManager::GetRewardInfoNameDesc(reward).name));
  const int story = info.rung.event_scenario_id;
  if (story > 0) DataManager::GetEventScenarioReward(add_slot(StoryName(info.story_event, story)));

  const int icons = std::ssize(lengths);
  const float width = StripWidth(lengths, story > 0);
  // Two icons in a strip of 330.09 get a pitch of 202.09 and stand at -101.045 and 101.045. A lone
  // icon would divide by zero here, so it takes a fixed pitch and lands at 0.
  const float pitch = icons > 1 ? (width - kIconWidth) / (icons - 1) : kWidestStrip / 2;
  for (int i = 0; i < icons; ++i) {
    Place& place = itemParent->Child(i)->place;
    place.SetWidth(pitch - kIconGap);
    place.SetAnchoredX((i - (icons - 1) / 2.f) * pitch);
  }
}

}  // namespace velumen

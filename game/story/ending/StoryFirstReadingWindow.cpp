/*
 * Shows the reward for a first reading, as the kind of the story's type names it, plays the item
 * sound and opens the window.
 */
#include "game/story/ending/StoryFirstReadingWindow.h"

#include "engine/text/Label.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/kinds/StoryKind.h"
#include "game/ui/items/RewardLight.h"

namespace velumen {
namespace {

const Registered<StoryFirstReadingWindow> registered;

constexpr float kAutoCloseSeconds = 1;

}  // namespace

void StoryFirstReadingWindow::Init(StoryType type, int id, Callback<> closed) {
  const RewardGroup group =
      DataManager::reward_group_table().GetInfo(StoryKind::Of(type).FirstReadingReward(id));
  if (group.info.empty()) {
    // A group without items still opens the window, with `itemText` left as it was.
    prize->ShowOwn("");
  } else {
    prize->Show(group.info[0]);
    itemText->SetText(
        Localized("HOME_GAME_STORY_FIRST_READ_WINDOW_INFO", group.info[0].GetName(), group.info[0].count));
  }
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  // Added before Open, so that no dismissal can come ahead of it.
  OnDismiss.Add(std::move(closed));
  Open({this, [this] {
          // Auto mode is asked when Open calls back, not when Init runs.
          if (StoryReader::IsAuto()) After(kAutoCloseSeconds, {this, [this] { Dismiss(); }});
        }});
}

}  // namespace velumen

/*
 * Fills three dialogs of the main story and presents them: a rank condition, the progress towards
 * the next key, and an offer to move to the main story. Each init method sets its labels first and
 * calls Present last. The key dialog works out for itself which episodes to name, from the unlock
 * state and the key ids in the tables, while the other two show what the caller passes in.
 */
#include "game/storyselect/main/MainStoryWindows.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/player/stories/MainScenarioExp.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioKeyExpTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<MainStoryOpenConditionWindow, ExpEventConfirmWindow, MainStoryMoveWindow> registered;

}  // namespace

void MainStoryOpenConditionWindow::InitMainStoryOpenCondition(const std::string& chapter,
                                                              const std::string& episode, int rank) {
  storyNumberText->SetText(episode.empty() ? chapter : Format("{0}  {1}", chapter, episode));
  userRankText->SetText(Localized("HOME_GAME_STORY_MAIN_STORY_OPEN_CONDITION_USER_RANK", rank));
  Present();
}

void ExpEventConfirmWindow::Init(float part_id, MainScenarioChapterId chapter) {
  using namespace DataManager;
  const auto episodes = main_scenario_table().GetScenarioChapterList(chapter);
  const auto locked = std::ranges::find_if(
      episodes, [](const auto& episode) { return !scenario_select_info().MainIsUnlock(episode.id); });
  // With nothing locked, the window falls back to the first episode and its key.
  const int first = locked == episodes.end() ? 0 : static_cast<int>(locked - episodes.begin());
  const int key = episodes.empty() ? 0 : episodes[first].key_exp_id;
  const int end = static_cast<int>(episodes.size()) - 1;
  int last = first;
  // Finds the latest episode with the same key by walking back from the end; the match at first +
  // 1 guarantees that the loop stops. Keys 5, 7, 7, 9 with the second episode locked give first 1
  // and last 2, shown as 2 and 3.
  if (first < end && episodes[first + 1].key_exp_id == key) {
    for (last = end; episodes[last].key_exp_id != key;) --last;
  }

  std::string title = Localized("HOME_GAME_STORY_EVENT_STORY_EXP_EVENT_CONFIRM_CRITERIA_0",
                                main_scenario_chapter_table().GetSeasonChapterId(part_id, chapter));
  // A chapter with a single episode does not count as whole, since last > first fails, so its
  // number is still added.
  const bool opens_whole_chapter = first == 0 && last == end && last > first;
  if (!opens_whole_chapter)
    title += Localized(last > first ? "HOME_GAME_STORY_EVENT_STORY_EXP_EVENT_CONFIRM_CRITERIA_1"
                                    : "HOME_GAME_STORY_MAIN_STORY_MOVE_WINDOW_BEHIND_TITLE",
                       first + 1, last + 1);
  titleText->SetText(title);

  const int held = main_scenario_exp().GetExp(key),
            needed = main_scenario_key_exp_Table().GetInfo(key).key_exp;
  getExpText->SetText(Localized("HOME_GAME_STORY_EVENT_STORY_EXP_EVENT_CONFIRM_GET_EXP_TEXT", needed));
  expNumText->SetText(Format("{0}/{1}", held, needed));
  // A needed amount of 0 would divide by zero, so the gauge is set to 0 then; 30 of 120 gives
  // 0.25.
  expGaugeImage->SetFillAmount(needed > 0 ? static_cast<float>(held) / static_cast<float>(needed) : 0);
  Present();
}

void MainStoryMoveWindow::Init(const std::string& title, int number, std::optional<int> spot_episode,
                               Callback<> go) {
  go_action = std::move(go);
  eventTitleText->SetText(
      title + (number == 0 ? "" : Localized("HOME_GAME_STORY_MAIN_STORY_MOVE_WINDOW_BEHIND_TITLE", number)));
  subText->Node().SetActive(spot_episode.has_value());
  // Integer division groups the last two digits of the id in threes: an id ending in 07 gives 7 /
  // 3 + 1 = 3, one ending in 00 to 02 gives 1.
  if (spot_episode)
    subText->SetText(
        Localized("HOME_GAME_STORY_MAIN_STORY_MOVE_WINDOW_SUB_TITLE", title, *spot_episode % 100 / 3 + 1));
  Present();
}

void MainStoryMoveWindow::OnGoButton() {
  Dismiss();
  go_action();
}

}  // namespace velumen

/*
 * Reads the player's key experience from an answer into a map and works out from it how far the
 * main story is open. `UpdateLastUnlockMainChapterId` asks `HasOpened` about the chapters of a
 * part, and that joins this experience with the unlocked episodes in `scenario_select_info`, so
 * both records must be up to date before the call.
 */
#include "game/data/player/stories/MainScenarioExp.h"

#include "game/data/AnswerReaders.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioKeyExpTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"

namespace velumen {

MainScenarioExp::MainScenarioExp(const Json& user) {
  for (const Json& record : DataManager::OptionalItems(user, "main_scenario_exp"))
    dic[record.Get("key_exp_id", 0)] = record.Get("user_exp", 0);
}

int MainScenarioExp::GetExp(int key_exp_id) const {
  const auto found = dic.find(key_exp_id);
  return found == dic.end() ? kNoRecord : found->second;
}

void MainScenarioExp::UpdateLastUnlockMainChapterId(float part_id) {
  const MainScenarioChapterTable& chapters = DataManager::main_scenario_chapter_table();
  for (const auto& chapter : chapters.GetScenarioPartChapterList(part_id)) {
    // There is no break, so the last open chapter in the list wins even if one before it is shut.
    // If none is open, the old value stays.
    if (HasOpened(chapter.id)) last_unlocked = chapter.id;
  }
  // If 12 is the last chapter in the table and lacks `final_flag`, the value becomes 13, which has
  // no row yet.
  const MainScenarioChapterId next{ToInt(last_unlocked) + 1};
  if (!chapters.IsChapter(next) && !chapters.GetSingleScenarioChapter(last_unlocked).final_flag)
    last_unlocked = next;
}

bool MainScenarioExp::HasOpened(MainScenarioChapterId chapter_id) const {
  const auto episodes = DataManager::main_scenario_table().GetScenarioChapterList(chapter_id);
  const auto& progress = DataManager::scenario_select_info();
  for (const MainScenarioTable::Info& episode : episodes) {
    if (!IsReleased(episode)) break;
    const auto& key = DataManager::main_scenario_key_exp_Table().GetInfo(episode.key_exp_id);
    const int exp = GetExp(episode.key_exp_id);
    // Without a record the experience doesn't hold the player back; the key episode must still be
    // unlocked.
    const bool enough = exp == kNoRecord || exp >= key.key_exp;
    // The first key that is met decides, by whether the chapter's last episode is unlocked.
    if (key.key_scenario_id != 0 && enough && progress.MainIsUnlock(key.key_scenario_id))
      return progress.MainIsUnlock(episodes.back().id);
  }
  return false;
}

}  // namespace velumen

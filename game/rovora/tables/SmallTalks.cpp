/*
 * Answers questions about one small talk by its id: script, title, label, lock and read state.
 * Names and lock conditions come from the mini talk table, while what the player has unlocked or
 * read comes from `scenario_select_info`.
 */
#include "game/core/words/ResourceNames.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/tables/RovoraMiniTalkTable.h"
#include "game/story/kinds/StoryKind.h"

namespace velumen {
namespace {

/// The small talks with the tower's beasts, as a kind of story.
class SmallTalks : public StoryKind {
 public:
  using StoryKind::StoryKind;

  StoryEntry Find(int id) const override {
    const RovoraMiniTalkInfo* row = DataManager::rovoraMiniTalkTable().Find(id);
    // An id without a row gives a default entry; callers tell by `exists`.
    if (!row) return {};
    return {.exists = true,
            .script = Format(Util::rovora_mini_talk_script_name, row->event_id, id),
            .title = row->sub_title};
  }
  std::string LabelOf(const StoryEntry&) const override {
    return Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_ROVORA_STORY_TITLE");
  }
  bool IsUnlocked(int id) const override {
    return DataManager::scenario_select_info().MiniTalkIsUnlocked(id);
  }
  bool IsRead(int id) const override {
    // A read mark counts only while the talk is also unlocked.
    return IsUnlocked(id) && DataManager::scenario_select_info().MiniTalkIsRead(id);
  }
  StoryLock LockOf(int id) const override {
    const RovoraMiniTalkInfo& row = DataManager::rovoraMiniTalkTable().GetInfo(id);
    return {row.event_id, row.unlock_key_count, row.key_open_date};
  }
};

// Ties the class to `StoryType::MiniConversation`.
const SmallTalks small_talks(StoryType::MiniConversation);

}  // namespace
}  // namespace velumen

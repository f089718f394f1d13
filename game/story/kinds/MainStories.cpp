/*
 * Handles the main story, whose stories belong to chapters and chapters to parts. MainStories
 * reads a story's row, goes on to its chapter where a text needs the part or the chapter title,
 * and takes the unlock and read state from scenario_select_info. MainStoryPart makes the same walk
 * for callers that want only the part, and Next uses it to keep a series inside one part.
 */
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/resources/language/Localized.h"
#include "game/story/kinds/StoryKind.h"

namespace velumen {
namespace {

using namespace DataManager;

class MainStories : public StoryKind {
 public:
  using StoryKind::StoryKind;

  StoryEntry Find(int id) const override {
    const auto& row = main_scenario_table().GetSingleScenario(id);
    // The script name comes from the table here, not from a pattern filled with numbers.
    return {.exists = row.id != 0,
            .script = main_scenario_table().GetSingleScenarioScriptName(id),
            .title = row.title,
            .number = EpisodeNumber(row.num)};
  }
  std::string LabelOf(const StoryEntry&) const override {
    return Localized("HOME_GAME_STORY_FAVORITE_SCENARIO_SLOT_MAIN_TITLE");
  }
  std::string BookmarkTitle(const StoryEntry& story) const override {
    const auto& row = main_scenario_table().GetSingleScenario(story.id);
    const auto& chapter = main_scenario_chapter_table().GetSingleScenarioChapter(row.chapterId);
    return Localized("HOME_GAME_STORY_BOOKMARK_MAIN_TITLE", chapter.part_id, chapter.title, row.num,
                     row.title);
  }
  std::string OfferText(int id) const override {
    const auto& row = main_scenario_table().GetSingleScenario(id);
    const MainScenarioChapterTable& chapters = main_scenario_chapter_table();
    const auto& chapter = chapters.GetSingleScenarioChapter(row.chapterId);
    // An exact test works, as 1.5 has an exact float value. This part is named by its chapter
    // title, other parts by the value of GetSeasonChapterId.
    if (chapter.part_id == 1.5f)
      return Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_NEXT_HALF_MAIN_STORY_INFORMATION", chapter.title,
                       row.num, row.title);
    return Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_NEXT_MAIN_STORY_INFORMATION",
                     chapters.GetSeasonChapterId(chapter.part_id, row.chapterId), row.num, row.title);
  }

  bool IsUnlocked(int id) const override { return scenario_select_info().MainIsUnlock(id); }
  bool IsRead(int id) const override { return scenario_select_info().MainIsRead(id); }
  std::string LockedText(const StoryEntry& story) const override {
    const auto& row = main_scenario_table().GetSingleScenario(story.id);
    return Localized("HOME_GAME_STORY_BOOKMARK_WINDOW_MAIN_STORY_LOCK_MESSAGE", MainStoryPart(story.id),
                     row.chapterId, row.num, row.title);
  }
  std::optional<CampaignType> Campaign() const override { return CampaignType::OpenMainStory; }

  RewardGroupId FirstReadingReward(int id) const override {
    return main_scenario_table().GetSingleScenario(id).rewardGroupid;
  }
  std::optional<NextStory> Next(int id) const override {
    const int next = main_scenario_table().GetNextChapterId(id);
    const std::string script = main_scenario_table().GetSingleScenarioScriptName(next);
    // An empty script is the sign that no story follows. Going from part 1 to 1.5 fails the last
    // test, so the reader is not led across parts even when the next story is unlocked.
    if (script.empty() || !IsUnlocked(next) || MainStoryPart(next) != MainStoryPart(id)) return {};
    return NextStory{next, script};
  }
  StoryScreenName ReturnScreen() const override { return StoryScreenName::MainStory; }
};

// Registers the main story when constructed; lookups go through StoryKind::Of, not this name.
const MainStories main_stories(StoryType::MainStory);

}  // namespace

float MainStoryPart(int id) {
  const MainScenarioChapterId chapter = main_scenario_table().GetChapterIdByScenarioid(id);
  return main_scenario_chapter_table().GetSingleScenarioChapter(chapter).part_id;
}

}  // namespace velumen

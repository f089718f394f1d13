#include "game/storyselect/start/StoryBookmark.h"

#include "engine/text/Label.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/DebugErrorUtil.h"
#include "game/data/player/cards/LocalChoices.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/storyselect/start/StoryEntry.h"
#include "game/storyselect/start/StoryStart.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// Names the bookmarked story, and asks about voices unless the options have settled that.
class StoryBookmarkWindow : public QxWindow {
 public:
  void Init(const std::string& title, VoiceSelectMode voice_mode, Callback<bool> startFunction) {
    mode = voice_mode;
    start = std::move(startFunction);
    mainText->SetText(Localized("HOME_GAME_STORY_BOOKMARK_WINDOW_MAIN_TEXT", title));
    asking->SetActive(mode == VoiceSelectMode::Select);
    settled->SetActive(mode != VoiceSelectMode::Select);
    Present();
  }

 private:
  void StartStory(int with_voice) {
    start(with_voice != 0);
    Dismiss();
  }
  void StartAsSettled() { StartStory(mode == VoiceSelectMode::On); }

  Link<Label> mainText{this, "mainText"};
  Link<Object> asking{this, "asking"}, settled{this, "settled"};
  Operation start_story{this, "StartStory", &StoryBookmarkWindow::StartStory};
  Operation start_as_settled{this, "StartAsSettled", &StoryBookmarkWindow::StartAsSettled};
  VoiceSelectMode mode{};
  Callback<bool> start;
};

namespace {

const Registered<StoryBookmarkWindow> registered;

bool CampaignOpens(EventId event) {
  const int chapter =
      DataManager::event_scenario_chapter_table().GetSingleChapterInfo(event).event_scenario_chapter_id;
  return DataManager::campaign_info().IsOpenCampaignEventStoryChapterIdAndType(chapter, 0);
}

bool IsReadable(StoryType type, int id) {
  using namespace DataManager;
  const ScenarioSelectInfo& stories = scenario_select_info();
  switch (type) {
    case StoryType::MainStory:
      return stories.MainIsUnlock(id);
    case StoryType::Kyara:
      return stories.CharaStoryIsUnlocked(id);
    case StoryType::Event:
      return stories.EventStoryIsUnlocked(id) ||
             CampaignOpens(event_scenario_table().GetSingleScenario(id).event_id);
    case StoryType::Ikusei:
      return stories.CheckResinEpiRead(id);
    case StoryType::Love:
      return stories.AffectionStoryIsUnlocked(id);
    case StoryType::LoginStory:
      return stories.LoginStoryIsUnlocked(id) ||
             campaign_info().IsOpenCampaignEventStoryChapterIdAndType(
                 login_story_table().GetSingleLoginStoryInfo(id).event_scenario_chapter_id, 1);
    case StoryType::Rovora:
      return stories.RovoraStoryIsUnlocked(id) ||
             CampaignOpens(event_rovora_table().GetSingleRovoraScenarioEventId(id));
    default:
      return false;
  }
}

std::string BookmarkTitle(const StoryEntry& story) {
  using namespace DataManager;
  const std::string name =
      story.chara == CharaId::none ? "" : chara_info_table().GetCharaInfo(story.chara).chara_name;
  switch (story.type) {
    case StoryType::MainStory: {
      const auto& row = main_scenario_table().GetSingleScenario(story.id);
      const auto& chapter = main_scenario_chapter_table().GetSingleScenarioChapter(row.chapterId);
      return Localized("HOME_GAME_STORY_BOOKMARK_MAIN_TITLE", chapter.part_id, chapter.title, row.num,
                       row.title);
    }
    case StoryType::Kyara:
      return Localized("HOME_GAME_STORY_BOOKMARK_CHARA_STORY_TITLE", name, story.title,
                       chara_scenario_table().GetSingleScenario(story.id).num);
    case StoryType::Love:
      return Localized("HOME_GAME_STORY_BOOKMARK_CHARA_STORY_TITLE", name, story.title,
                       love_scenario_table().GetSingleScenario(story.id).no);
    case StoryType::Event:
      return Localized("HOME_GAME_STORY_BOOKMARK_EVENT_TITLE", story.title,
                       event_scenario_table().GetSingleScenario(story.id).no);
    case StoryType::LoginStory:
      return Localized("HOME_GAME_STORY_BOOKMARK_LOGIN_STORY_TITLE", story.title);
    case StoryType::Rovora:
      return Localized(
          "HOME_GAME_STORY_BOOKMARK_PROLOGUE_STORY_TITLE",
          event_table().GetInfo(event_rovora_table().GetSingleRovoraScenarioEventId(story.id)).event_name,
          story.title);
    default:
      return (name.empty() ? "" : Localized("HOME_GAME_STORY_BOOKMARK_CHARA_NAME", name)) +
             Localized("HOME_GAME_STORY_BOOKMARK_CHARA_STORY_TITLE_NO_CHARA_PART",
                       "「" + story.title + "」" + story.number);
  }
}

void RefuseBookmark(const StoryEntry& story) {
  using namespace DataManager;
  if (story.exists && story.type == StoryType::MainStory) {
    const auto& row = main_scenario_table().GetSingleScenario(story.id);
    const float part = main_scenario_chapter_table().GetSingleScenarioChapter(row.chapterId).part_id;
    return ShowNotice(Localized("HOME_GAME_STORY_BOOKMARK_WINDOW_MAIN_STORY_LOCK_MESSAGE", part,
                                row.chapterId, row.num, row.title));
  }
  if (story.exists && story.type == StoryType::Event) {
    return ShowNotice(Localized("HOME_GAME_STORY_BOOKMARK_WINDOW_EVENT_STORY_LOCK_MESSAGE", story.title,
                                event_scenario_table().GetSingleScenario(story.id).no));
  }
  DebugErrorUtil::OpenErrorWindow(
      DebugErrorUtil::ErrorNumber::OufOfRangeScenario,
      Format("Bookmark(しおり機能):不正なデータ。{0}, {1}", story.type, story.id));
  Util::Delete(PPKeys::BookmarkStoryType);
  Util::Delete(PPKeys::BookmarkStoryID);
  Util::Save();
}

}  // namespace

bool StoryBookmark::EnableBookmarkButton() { return Util::LoadInt(PPKeys::BookmarkStoryType) != 0; }

void StoryBookmark::OpenBookmark(const Ref<Object>& parent) {
  const StoryEntry story =
      FindStory(StoryType{Util::LoadInt(PPKeys::BookmarkStoryType)}, Util::LoadInt(PPKeys::BookmarkStoryID));
  if (!story.exists || !IsReadable(story.type, story.id)) return RefuseBookmark(story);
  const Ref<SceneManager> scenes = SceneManager::Instance();
  const StoryStart start{story.type, story.id, story.script, ReturnScreenOf(story.type)};
  const auto check_and_go = [scenes, start](bool is_voice) {
    DataManager::local_choices().storyIsAuto = false;
    CheckCampaignStory(
        start.type, start.id, {scenes, [start, is_voice] { start.Go(is_voice); }},
        {scenes, [] { ShowOkNotice(Localized("HOME_GAME_STORY_BOOKMARK_WINDOW_PUBLIC_END_MESSAGE")); }});
  };
  Instantiate<StoryBookmarkWindow>(parent)->Init(BookmarkTitle(story), StoredVoiceMode(),
                                                 {scenes, check_and_go});
}

}  // namespace velumen

/*
 * Reads the stored type and id of a story, checks that it can be read now, and asks for
 * confirmation before starting it. OpenBookmark either refuses, with a notice or by deleting the
 * entry, or opens a window that settles the voice choice. That choice goes back to a callback,
 * which checks for a campaign first and then loads the story scene.
 */
#include "game/storyselect/start/StoryBookmark.h"

#include "engine/text/Label.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/DebugErrorUtil.h"
#include "game/data/player/cards/LocalChoices.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/story/kinds/StoryKind.h"
#include "game/story/start/StoryStart.h"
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
    // Exactly one of the two is active, so the voice question appears only when the options leave
    // it open.
    asking->SetActive(mode == VoiceSelectMode::Select);
    settled->SetActive(mode != VoiceSelectMode::Select);
    Present();
  }

 private:
  // 0 means without voices, any other number with them; StartAsSettled passes its bool as 0 or 1.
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

// A story that exists and has a text for being locked keeps its bookmark. Otherwise the entry is
// reported as bad data and deleted, even when the story exists but has no such text.
void RefuseBookmark(const StoryEntry& story) {
  const std::string locked = story.exists ? StoryKind::Of(story.type).LockedText(story) : "";
  if (!locked.empty()) return ShowNotice(locked);
  DebugErrorUtil::OpenErrorWindow(
      DebugErrorUtil::ErrorNumber::OufOfRangeScenario,
      Format("Bookmark(しおり機能):不正なデータ。{0}, {1}", story.type, story.id));
  Util::Delete(PPKeys::BookmarkStoryType);
  Util::Delete(PPKeys::BookmarkStoryID);
  Util::Save();
}

}  // namespace

// A stored type of 0 counts as no bookmark.
bool StoryBookmark::EnableBookmarkButton() { return Util::LoadInt(PPKeys::BookmarkStoryType) != 0; }

void StoryBookmark::OpenBookmark(const Ref<Object>& parent) {
  const StoryEntry story =
      FindStory(StoryType{Util::LoadInt(PPKeys::BookmarkStoryType)}, Util::LoadInt(PPKeys::BookmarkStoryID));
  const StoryKind& kind = StoryKind::Of(story.type);
  if (!story.exists || !kind.TakesBookmark() || !kind.IsReadable(story.id)) return RefuseBookmark(story);
  const Ref<SceneManager> scenes = SceneManager::Instance();
  // `return_scene` stays empty, so the way back leads to the story lists, on the screen of this
  // kind.
  const StoryStart start{story.type, story.id, story.script, kind.ReturnScreen()};
  // Holds copies and ties its callbacks to the scene manager, because the window dismisses itself
  // right after calling this, while the campaign check may still be waiting for the server.
  const auto check_and_go = [scenes, start](bool is_voice) {
    DataManager::local_choices().storyIsAuto = false;
    CheckCampaignStory(
        start.type, start.id, {scenes, [start, is_voice] { start.Go(is_voice); }},
        {scenes, [] { ShowOkNotice(Localized("HOME_GAME_STORY_BOOKMARK_WINDOW_PUBLIC_END_MESSAGE")); }});
  };
  Instantiate<StoryBookmarkWindow>(parent)->Init(kind.BookmarkTitle(story), StoredVoiceMode(),
                                                 {scenes, check_and_go});
}

}  // namespace velumen

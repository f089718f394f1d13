/*
 * Sets up named views of the story screen and its windows on a sample account. StoryList writes
 * the record of the way back, loads the whole home scene and lets StorySelectScreenController open
 * the page from it, with taps for what lies deeper. StoryWindow skips the scene and hangs a single
 * window on the stage, which the caller then fills. Each constant below ties a name to one such
 * function.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/resources/language/Localized.h"
#include "game/story/start/StoryStart.h"
#include "game/storyselect/StorySelectScreenController.h"
#include "game/storyselect/characters/CharaStoryWindows.h"
#include "game/storyselect/events/EventStoryRefineWindow.h"
#include "game/storyselect/events/EventStoryWindows.h"
#include "game/storyselect/main/MainStoryWindows.h"
#include "game/storyselect/start/ChapterReadShareWindow.h"
#include "game/storyselect/start/StoryBookmark.h"
#include "game/storyselect/start/VoiceConfirmWindow.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// The story screen at home, as after a story of that list, and then after some taps.
Showing::Open StoryList(StoryScreenName screen, int read_id = 0, std::vector<std::string> taps = {}) {
  // Copies its arguments, because the function runs long after StoryList has returned.
  return [=](Object& stage) {
    Service<SampleGame>().SkipFirstVisits();
    SetStoryBookmark(StoryType::MainStory, 62);
    // The record must be complete before the scene is made, since the controller reads it in its
    // Init.
    DataManager::homeScreenDisplayInfo().SetStoryScreenName(screen, read_id, false);
    DataManager::homeScreenDisplayInfo().SetScreenStory();
    Instantiate("HomeScene", stage.Parent());
    // Gives the first page time to load and fade in; touches are blocked until then. The pause
    // after each tap does the same for the next one.
    Engine::Get().Play(2);
    for (const std::string& tap : taps) {
      player::Tap(tap);
      Engine::Get().Play(1);
    }
  };
}

// Logs in first and leaves Init to the caller, as the windows take different arguments.
template <class Window>
Ref<Window> StoryWindow(Object& stage) {
  Service<SampleGame>().LogIn();
  return Instantiate<Window>(&stage);
}

const Showing top_menu("StorySelect", StoryList(StoryScreenName::StorySelect));
// Without a story's id the list opens at its door, here the choice of parts. With 71 in the next
// view it opens at the episodes around that story.
const Showing parts("StorySelectParts", StoryList(StoryScreenName::MainStory));
const Showing main_episodes("StorySelectMain", StoryList(StoryScreenName::MainStory, 71));
const Showing half_part("StorySelectHalfPart", StoryList(StoryScreenName::MainStory, 103));
const Showing characters("StorySelectCharacters", StoryList(StoryScreenName::CardStory));
// This view and the next two enter by the same card story, 141, and differ only in the tab: the
// cards are what opens without a tap.
const Showing training("StorySelectTraining", StoryList(StoryScreenName::CardStory, 141, {"tab0"}));
const Showing cards("StorySelectCards", StoryList(StoryScreenName::CardStory, 141));
const Showing comics("StorySelectComics", StoryList(StoryScreenName::CardStory, 141, {"tab2"}));
const Showing love("StorySelectLove", StoryList(StoryScreenName::LoveStory, 11));
const Showing events("StorySelectEvents", StoryList(StoryScreenName::EventStory));
const Showing event_episodes("StorySelectEvent", StoryList(StoryScreenName::EventStory, 101));
// The tower's stories come up on the same page as the events, because DoorOf sends both lists
// there.
const Showing tower("StorySelectTower", StoryList(StoryScreenName::RovoraStory, 701));
const Showing favorites("StorySelectFavorites", StoryList(StoryScreenName::Favorite));

const Showing episode_question("StorySelectEpisodeQuestion", [](Object& stage) {
  StoryList(StoryScreenName::IkuseiStory, 30102)(stage);
  // The scene was hung on the stage's parent, so the controller has to be searched from there and
  // not from the stage. The question is opened directly instead of by a tap on an episode.
  stage.Parent()->FindBelow<StorySelectScreenController>()->OpenIkuseiStoryPlayConfirmWindow(
      30102, "iku_epi_30102", false);
});

const Showing voice("StoryWindowVoice", [](Object& stage) {
  // The id and the script name one episode: 21 is the first of chapter 2, hence "2-1".
  StoryWindow<VoiceConfirmWindow>(stage)->Init(StoryType::MainStory, 21, "scenario_main_2-1");
});
const Showing bookmark("StoryWindowBookmark", [](Object& stage) {
  Service<SampleGame>().LogIn();
  // Set before the window opens, which is given no story of its own. OpenBookmark makes its window
  // itself, so StoryWindow is not used here.
  SetStoryBookmark(StoryType::MainStory, 62);
  StoryBookmark::OpenBookmark(&stage);
});
const Showing by_rank("StoryWindowRank", [](Object& stage) {
  StoryWindow<MainStoryOpenConditionWindow>(stage)->InitMainStoryOpenCondition("第八章", {}, 30);
});
const Showing by_experience("StoryWindowExperience", [](Object& stage) {
  StoryWindow<ExpEventConfirmWindow>(stage)->Init(2, MainScenarioChapterId{12});
});
const Showing moved("StoryWindowMoved", [](Object& stage) {
  StoryWindow<MainStoryMoveWindow>(stage)->Init("火記得的名字", 2, 1207, {});
});
const Showing keys("StoryWindowKeys", [](Object& stage) {
  const auto window = StoryWindow<EventConditionWindow>(stage);
  // The 2 is given twice, as the window's number and inside the sentence, and both have to agree.
  window->CommonInit(2, Util::event_open_key,
                     Localized("HOME_GAME_STORY_EVENT_STORY_EVENT_CONDITION_DESCRIPTION_ALL", "故事鑰匙", 2),
                     {});
});
const Showing no_keys("StoryWindowNoKeys", [](Object& stage) {
  StoryWindow<EventNoItemWindow>(stage)->InitEventNoItemWindow(Util::event_open_key);
});
const Showing campaign("StoryWindowCampaign",
                       [](Object& stage) { StoryWindow<EventCampaignConfirmWindow>(stage)->Init({}, {}); });
const Showing reprint("StoryWindowReprint", [](Object& stage) {
  StoryWindow<EventStoryConfirmPopup>(stage)->Init(EventGate::Notice::Reprint, {});
});
const Showing filter("StoryWindowFilter", [](Object& stage) {
  const auto window = StoryWindow<EventStoryRefineWindow>(stage);
  // Stands between login and Init: StoryWindow has logged in by now, and the window is filled
  // after the filter's saved view has been loaded.
  DataManager::event_scenario_shibori().LoadView();
  window->Init({});
});
const Showing locked("StoryWindowLocked", [](Object& stage) {
  const auto window = StoryWindow<CharaStoryConfirmWindow>(stage);
  window->Init(Localized("HOME_GAME_STORY_CHARA_STORY_LOVE_SELECT_MESSAGE", 4),
               {StorySource::GoSceneType::Love});
});
const Showing comic("StoryWindowComic", [](Object& stage) {
  StoryWindow<MangaWindowController>(stage)->Init(MissionCharaId{4}, "第三千零一條路", {});
});
const Showing share("StoryWindowShare",
                    [](Object& stage) { StoryWindow<ChapterReadShareWindow>(stage)->Init(1, {}, {}); });
const Showing shared("StoryWindowShared",
                     [](Object& stage) { StoryWindow<ChapterReadShareResultWindow>(stage)->Init(1, {}); });

}  // namespace

}  // namespace velumen

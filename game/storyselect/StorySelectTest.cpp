/*
 * Tests the story screen on two levels. StorySelectTest loads the home scene, enters a list
 * through the record of the way back and then taps like a player, with a test server answering.
 * StorySelectRulesTest only logs in and asks the rules behind the lists directly, changing the
 * player's data or the tables between questions. The trip test runs one path, from list to story
 * and back, for several kinds of story.
 */
#include <filesystem>

#include "engine/device/Device.h"
#include "game/core/endpoints/DebugEndpoints.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Identity.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/MainScenarioShareRewardReceiveInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/data/tables/testing/Tables.h"
#include "game/home/testing/HomeFixture.h"
#include "game/story/start/StoryStart.h"
#include "game/storyselect/StorySelectChapterScrollRect.h"
#include "game/storyselect/characters/CharaStoryRules.h"
#include "game/storyselect/events/EventChapter.h"
#include "game/storyselect/main/MainStoryRules.h"
#include "game/storyselect/main/MainStoryWindows.h"
#include "game/storyselect/start/ChapterReadShareWindow.h"
#include "game/ui/share/SharePicture.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

using testing::ElementsAre;

std::vector<int> IdsOf(const std::vector<EpisodeRow>& rows) {
  std::vector<int> ids;
  for (const EpisodeRow& row : rows) ids.push_back(row.id);
  return ids;
}

class StorySelectTest : public HomeFixture {
 protected:
  // The trips end at the change to the scene "Story"; what would play there is not part of these
  // tests.
  StorySelectTest() { UseEmptyScenes({"Story"}); }

  /// As after that story; without one, at the list's door.
  void Enter(StoryScreenName screen, int read_id = 0) {
    Prepare();
    answer = Json();
    // Has to stand before LoadHome, because the controller picks its page from this record while
    // the scene starts.
    DataManager::homeScreenDisplayInfo().SetStoryScreenName(screen, read_id, false);
    DataManager::homeScreenDisplayInfo().SetScreenStory();
    LoadHome();
    Play(3);
  }
  // The time after the tap lets a page fade in or a window open. Without it the next tap would
  // meet the touch block.
  void Press(std::string_view name) {
    player::Tap(name);
    Play(1);
  }
  static int Keys() { return DataManager::my_item().GetitemCount(Util::event_open_key); }
};

struct StoryTrip {
  StoryScreenName screen;
  StoryType type;
  int id;
  std::string script;
};

class StorySelectTripTest : public StorySelectTest, public testing::WithParamInterface<StoryTrip> {};

// Plays one trip: enter the list, start a story without voice, come home, and find the same row
// again. The row is named by the story's id, such as "episode62".
TEST_P(StorySelectTripTest, AStoryReturnsToTheListThatItWasChosenFrom) {
  const StoryTrip& trip = GetParam();
  const std::string row = "episode" + std::to_string(trip.id);
  // The record takes only a list and an id. The kind is set here, and for the favorites the list's
  // name would not tell it: their trip uses a Love story.
  DataManager::story_to_read().story_type = trip.type;
  Enter(trip.screen, trip.id);
  Press(row);
  Press("withoutVoice");
  ASSERT_EQ(SceneAfterChange(), "Story");
  const StoryToReadInfo& story = DataManager::story_to_read();
  EXPECT_EQ(std::tuple(story.story_type, story.story_id, story.script_name, story.is_voice),
            std::tuple(trip.type, trip.id, trip.script, false));
  // Starting a story also moves the bookmark to it.
  EXPECT_EQ(Util::LoadInt(PPKeys::BookmarkStoryID), trip.id);
  // Not Enter, which would write the record anew. The list can only be found through what the
  // start of the story left behind.
  LoadHome();
  Play(3);
  EXPECT_TRUE(player::CanTouch(row));
}

// In most trips the last digit of the id is the episode and the rest the chapter, so 142 belongs
// to "14-2". The training episode and the login story have scripts named by the whole id.
INSTANTIATE_TEST_SUITE_P(
    Kinds, StorySelectTripTest,
    testing::Values(StoryTrip{StoryScreenName::MainStory, StoryType::MainStory, 62, "scenario_main_6-2"},
                    StoryTrip{StoryScreenName::CardStory, StoryType::Kyara, 142, "scenario_card_14-2"},
                    StoryTrip{StoryScreenName::LoveStory, StoryType::Love, 12, "scenario_love_1-2"},
                    StoryTrip{StoryScreenName::IkuseiStory, StoryType::Ikusei, 30102, "iku_epi_30102"},
                    StoryTrip{StoryScreenName::EventStory, StoryType::Event, 102, "scenario_event_1-2"},
                    StoryTrip{StoryScreenName::LoginStory, StoryType::LoginStory, 1012,
                              "scenario_login_1012"},
                    StoryTrip{StoryScreenName::RovoraStory, StoryType::Rovora, 702, "scenario_rovora_7-2"},
                    StoryTrip{StoryScreenName::Favorite, StoryType::Love, 11, "scenario_love_1-1"}));

// One heart is taken away, from 11, and one is given, to 12. Both go out with the back button,
// where the first request breaks off and the second press succeeds.
TEST_F(StorySelectTest, HeartsGoOutWithTheBackButtonAndARefusalLeavesTheListUsable) {
  Enter(StoryScreenName::LoveStory, 11);
  Press("episode11/heart");
  Press("episode12/heart");
  server.Fail({.how = Failure::BreakOff, .path = "game/scenarioFavorites"});
  Press("backButton");
  EXPECT_EQ(DialogCount(), 1);
  ErrorManager::Instance()->CloseAllErrorWin();
  Play(1);
  Press("backButton");
  EXPECT_TRUE(player::CanTouch("character1"));
  const ScenarioFavoritesInfo& hearts = DataManager::scenario_favorites_info();
  // No change is left unsent, and the heart taken from 11 has not come back through the failure.
  EXPECT_FALSE(hearts.IsChangeFavorite() || hearts.HasHeart(StoryType::Love, 11));
  EXPECT_TRUE(hearts.HasHeart(StoryType::Love, 12));
}

// The server refuses the hearts every time. Two attempts to read end in the error, and the third
// starts the story all the same.
TEST_F(StorySelectTest, HeartsThatTheServerNeverTakesKeepNobodyFromReading) {
  Enter(StoryScreenName::LoveStory, 11);
  Press("episode12/heart");
  server.Fail(
      {.how = Failure::Status, .path = "game/scenarioFavorites", .code = 10015, .times = Failure::kAlways});
  for (int attempt = 0; attempt < 2; ++attempt) {
    Press("episode12");
    Press("withoutVoice");
    EXPECT_EQ(Dialog().errorNum, "10015");
    ErrorManager::Instance()->CloseAllErrorWin();
    // The home scene is loaded anew after each refusal, so whatever lets the third attempt through
    // must outlive the screen.
    Enter(StoryScreenName::LoveStory, 11);
  }
  Press("episode12");
  Press("withoutVoice");
  EXPECT_EQ(SceneAfterChange(), "Story");
}

TEST_F(StorySelectTest, AFavoriteThatNoTableKnowsCanOnlyLoseItsHeart) {
  Enter(StoryScreenName::StorySelect);
  // Put in while the top menu is shown, so that the favorites page is built from these two unknown
  // stories.
  DataManager::scenario_favorites_info().list = {{StoryType::MiniConversation, 5}, {StoryType::Kyara, 6}};
  Press("favoriteStory");
  // A tap on the row must do nothing. The count of dialogs at the end shows that no window and no
  // error came of it.
  Press("episode6");
  Press("episode5/heart");
  EXPECT_EQ(DataManager::scenario_favorites_info().list.size(), 1u);
  EXPECT_EQ(DialogCount(), 0);
}

// The account starts with 5 hearts, and 96 more make 101, one beyond a page of a hundred. Going
// back from page 1 leads to page 2, and going on from there leads to page 1.
TEST_F(StorySelectTest, TheFavoritesArePagedByHundredsAndWrapRound) {
  Enter(StoryScreenName::StorySelect);
  ASSERT_EQ(PostAndWait(DebugAddScenarioFavoritesAPI(96)), Outcome::Succeeded);
  const auto& hearts = DataManager::scenario_favorites_info().list;
  ASSERT_EQ(hearts.size(), 101u);
  Press("favoriteStory");
  Press("previousPage");
  EXPECT_EQ(TextOf(player::Find("pagerText")), "2 / 2");
  EXPECT_TRUE(player::CanTouch("episode" + std::to_string(hearts.back().id)));
  Press("nextPage");
  EXPECT_EQ(TextOf(player::Find("pagerText")), "1 / 2");
}

TEST_F(StorySelectTest, KeysOpenOneStoryAndThenTheRestAndArePaidOnce) {
  Enter(StoryScreenName::EventStory, 201);
  const int before = Keys();
  Press("episode201");
  Press("goButton");
  EXPECT_EQ(Keys(), before - 1);
  // The same story is asked for again past the screen. The server agrees but takes no second key.
  EXPECT_EQ(PostAndWait(ScenarioUnlockAPI(StoryType::Event, 201, false)), Outcome::Succeeded);
  EXPECT_EQ(Keys(), before - 1);

  // Worked out before the tap on "openAll", because afterwards these stories are open and the list
  // would be shorter.
  const EventChapter::OpenAll rest = EventChapter(2).CalculateEventOpenAllCost(EventTab::Event);
  ASSERT_FALSE(rest.ids.empty());
  Press("openAll");
  Press("goButton");
  EXPECT_EQ(Keys(), before - 1 - rest.keys);
  EXPECT_TRUE(DataManager::scenario_select_info().EventStoryIsUnlocked(rest.ids.back()));
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(StorySelectTest, ASmallTalkPlaysOverItsList) {
  Enter(StoryScreenName::RovoraStory, 701);
  Press("tab5");
  Press("episode7003");
  Play(1);
  // While the talk plays, the row beneath it cannot be touched. Back ends the talk, and the list
  // is still there with the talk marked as read.
  EXPECT_FALSE(player::CanTouch("episode7003"));
  player::PressKey(Key::Back);
  Play(2);
  EXPECT_TRUE(DataManager::scenario_select_info().MiniTalkIsRead(7003));
  EXPECT_TRUE(player::CanTouch("episode7003"));
}

TEST_F(StorySelectTest, AComicIsReportedOnlyAtItsFirstReading) {
  Enter(StoryScreenName::CardStory);
  Press("country4");
  Press("character21");
  Press("tab2");
  for (const bool first : {true, false}) {
    Press("comic204");
    player::PressKey(Key::Back);
    Play(2);
    // The reward window comes only after the first reading. In the second round there is none to
    // close, and no further request is sent.
    if (first) Press("rewardOkButton");
  }
  EXPECT_EQ(server.Requests("game/scenarioRead").size(), 1u);
}

TEST_F(StorySelectTest, TheBookmarkStartsItsStoryAndOneThatMakesNoSenseIsDropped) {
  Prepare();
  // An id that no table holds. The tap raises an error, and the bookmark is gone afterwards
  // instead of failing again.
  SetStoryBookmark(StoryType::Love, 99999);
  Enter(StoryScreenName::StorySelect);
  Press("bookmark");
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("02003"));
  EXPECT_FALSE(player::CanTouch("bookmark"));

  SetStoryBookmark(StoryType::Love, 12);
  // The bookmark offers no choice of voice, so the saved setting decides. With 1 the story starts
  // with voice.
  Util::SaveInt(PPKeys::StoryVoiceData, 1);
  Enter(StoryScreenName::StorySelect);
  Press("bookmark");
  Press("okButton");
  EXPECT_EQ(SceneAfterChange(), "Story");
  EXPECT_TRUE(DataManager::story_to_read().is_voice);
}

TEST_F(StorySelectTest, TheCarouselSnapsAndTheFilterNarrowsIt) {
  Enter(StoryScreenName::EventStory);
  // A drag across the carousel comes first, so the filter is opened after it has been moved from
  // its starting place.
  player::Drag({200, -250}, {-60, -250}, 0.3, 0.3);
  Play(2);
  Press("filter");
  Press("year2021");
  Press("type1");
  Press("confirm");
  Press("chapter102");
  EXPECT_TRUE(player::CanTouch("episode1021"));
  Press("backButton");
  // Returning from the episodes must put the chosen chapter back in the middle, which is x = 0.
  EXPECT_NEAR(player::PointOf(player::Find("chapter102")).x, 0, 0.01);
}

// No scene is loaded here. Gate builds its chapter anew at each call, so it sees data changed
// since the last one; the id must be among the rows of the tab it names.
class StorySelectRulesTest : public GameFixture {
 protected:
  StorySelectRulesTest() { LogIn(); }
  static EventGate Gate(int chapter, EventTab tab, int id) {
    const std::vector<EpisodeRow> rows = EventChapter(chapter).Rows(tab);
    return EventChapter(chapter).Tap(tab, *std::ranges::find(rows, id, &EpisodeRow::id));
  }
};

TEST_F(StorySelectRulesTest, TheMainStoryListsWhatIsOpenAndTheNextLockedOne) {
  ScenarioSelectInfo& stories = DataManager::scenario_select_info();
  // Both lists are cut after 72, the second episode of chapter 7, so that 73 becomes the next
  // locked one.
  for (auto* ids : {&stories.main_unlocked_ids, &stories.main_unread_ids})
    std::erase_if(*ids, [](int id) { return id > 72; });
  const std::vector<MainStory::Chapter> chapters = MainStory::Chapters(1);
  ASSERT_EQ(chapters.size(), 8u);
  // Chapter 8 is listed as the next locked one. Chapter 7 does not count as read while 73 is still
  // closed.
  EXPECT_FALSE(chapters[7].is_unlock || chapters[6].is_read);
  EXPECT_THAT(IdsOf(MainStory::Episodes(MainScenarioChapterId{7})), ElementsAre(71, 72, 73));
  // Empty, because the next locked episode is 73 in the chapter before it.
  EXPECT_THAT(IdsOf(MainStory::Episodes(MainScenarioChapterId{8})), ElementsAre());
  EXPECT_THAT(MainStory::Chapters(7), testing::IsEmpty());
}

TEST_F(StorySelectTest, TheSampleAccountEntersEveryPartAndIsToldWhatTheNextChapterTakes) {
  Enter(StoryScreenName::MainStory);
  for (const auto& [part, episode] : {std::pair{"part1.5", "episode91"}, {"part2", "episode111"}}) {
    Press(part);
    Press(episode);
    EXPECT_TRUE(player::CanTouch("withVoice")) << part;
    // The first Back closes the voice window, the second leaves the episodes for the choice of
    // parts.
    for (int level = 0; level < 2; ++level) {
      player::PressKey(Key::Back);
      Play(1);
    }
  }
  Press("part2");
  // Entries are numbered from 0, so this is the second chapter of the part. Its tap opens the
  // window with the experience that it takes.
  Press("entry1");
  EXPECT_EQ(TextOf(player::Find("expNumText")), "120/600");
}

TEST_F(StorySelectTest, ExperienceNamesTheEpisodesThatItOpens) {
  Enter(StoryScreenName::MainStory);
  for (const auto& [open, named] : {std::pair{121, "第 2～3 折"}, {122, "第 3 折"}}) {
    // The ids add up over the rounds. With 121 open, episodes 2 and 3 are still to come; with 122
    // open as well, only 3 is left.
    DataManager::scenario_select_info().main_unlocked_ids.push_back(open);
    const auto window = Instantiate<ExpEventConfirmWindow>(&HomeSceneController::Instance()->Node());
    window->Init(2, MainScenarioChapterId{12});
    EXPECT_THAT(TextOf(player::Find("episodesText")), testing::EndsWith(named));
    // The window must be gone before the next round, or the search for "episodesText" could find
    // the old one.
    window->Dismiss();
    Play(1);
  }
}

TEST_F(StorySelectTest, AnEpisodeThatIsYetToBeMetNamesItsPlaceAndLeadsThere) {
  constexpr int kSeen = 40901;
  constexpr ResinId kBridge{22};  // another place than the character's own
  Enter(StoryScreenName::IkuseiStory, 30901);
  DataManager::scenario_select_info().resin_unlock_epi.push_back(kSeen);
  Press("entry1");
  Press("episode42201");
  EXPECT_THAT(TextOf(player::Find("bodyText")), testing::HasSubstr("晚鐘橋"));
  Press("goButton");
  // The button does not only close the window: it leaves the place in the home record, from where
  // the way there is taken up.
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().iku_next_resin, kBridge);
}

TEST_F(StorySelectRulesTest, WhatWasSeenAtASecondPlaceCanBeReadBeforeTheFirstIsThrough) {
  DataManager::scenario_select_info().resin_unlock_epi = {30201, 30202, 30203, 32601};
  // 30204 is not unlocked and is listed as the next one of the first place. 32601, seen at the
  // second place, follows it and is not held back by it.
  EXPECT_THAT(IdsOf(CharaStory::TrainingEpisodes(CharaId{17}, EpisodeType::SpotMain)),
              ElementsAre(30201, 30202, 30203, 30204, 32601));
}

TEST_F(StorySelectRulesTest, AnEventIsReadWhenNoneOfItsStoriesIsUnread) {
  ScenarioSelectInfo& stories = DataManager::scenario_select_info();
  stories.rovora_unlocked_ids = {701, 702};
  // 703 is unread but not unlocked, so it does not count and the event is read. 701 is both, and
  // the event is not.
  for (const auto& [unread, is_read] : {std::pair(703, true), {701, false}}) {
    stories.rovora_unread_ids = {unread};
    EXPECT_EQ(EventChapter(7).IsRead(), is_read) << unread;
  }
}

TEST_F(StorySelectTest, WhoLeavesTheTowersListByTheLowerBarIsNotTakenToTheTowerLater) {
  Enter(StoryScreenName::RovoraStory, 701);
  // Set after the page has been shown, so that only leaving by the lower bar can clear it.
  DataManager::homeScreenDisplayInfo().next_event_top_move = true;
  GoTo("Home");
  EXPECT_FALSE(DataManager::homeScreenDisplayInfo().next_event_top_move);
}

TEST_F(StorySelectTest, BackLeadsToThePartsOnlyWhereThereIsAHalfOne) {
  Enter(StoryScreenName::MainStory, 62);
  Press("backButton");
  EXPECT_TRUE(player::CanTouch("part1"));
  Press("part1");
  // The new table has chapters of parts 1 and 2 only. Without a half part there is nothing to
  // choose between, and Back leads past the parts to the top menu.
  SetRows<MainScenarioChapterTable>("6,1,,,1\n11,1,,,2");
  Press("backButton");
  EXPECT_TRUE(player::CanTouch("mainStory"));
}

TEST_F(StorySelectRulesTest, AColumnSnapsOnOnlyBeyondItsThreshold) {
  // A pull of 0.4 stays within 0.6 and returns to 0. One of 0.8 goes on to the next entry, and one
  // from 3 to 1.9 goes on to 1, the whole number beyond it in that direction.
  EXPECT_EQ(StorySelectChapterScrollRect::CalcNextChapter(0, 0.4f, 0.6f), 0);
  EXPECT_EQ(StorySelectChapterScrollRect::CalcNextChapter(0, 0.8f, 0.6f), 1);
  EXPECT_EQ(StorySelectChapterScrollRect::CalcNextChapter(3, 1.9f, 0.6f), 1);
}

TEST_F(StorySelectRulesTest, WhatATapOnAnEventsStoryLeadsTo) {
  using Kind = EventGate::Kind;
  EXPECT_EQ(Gate(1, EventTab::Event, 102).kind, Kind::Story);
  // The same locked story gives Key with one key in hand and NoKey with none, as asked again
  // further down.
  DataManager::my_item().SetItemCount(Util::event_open_key, 1);  // just enough
  EXPECT_EQ(Gate(1, EventTab::Event, 103).kind, Kind::Key);
  std::erase(DataManager::scenario_select_info().rovora_unlocked_ids, 704);
  EXPECT_EQ(Gate(7, EventTab::Rovora, 704).kind, Kind::TowerCondition) << "its event is on";
  EXPECT_THAT(Gate(7, EventTab::Rovora, 704).text, testing::HasSubstr("1,600"));
  EXPECT_THAT(Gate(7, EventTab::MiniConverastion, 7004).text, testing::HasSubstr("Lv10")) << "not its stage";
  EXPECT_THAT(Gate(7, EventTab::Rovora, 706).time, testing::HasSubstr("2027"));
  EXPECT_EQ(Gate(102, EventTab::Login, 1022).kind, Kind::Key);

  DataManager::my_item().SetItemCount(Util::event_open_key, 0);
  EXPECT_EQ(Gate(1, EventTab::Event, 103).kind, Kind::NoKey);
  EXPECT_EQ(Gate(102, EventTab::Login, 1022).kind, Kind::NoKey);
  EXPECT_EQ(Gate(101, EventTab::Login, 1014).kind, Kind::Message) << "keys never open it";

  DataManager::campaign_info().campaignList.push_back(
      {.type = CampaignType::OpeenEventStory, .value1 = 1, .value2 = 1});
  // The story is open through the campaign but not by a key, so the player gets a choice and not
  // the story itself.
  DataManager::scenario_select_info().event_campaign_unlocked_ids = {103};
  EXPECT_EQ(Gate(1, EventTab::Event, 103).kind, Kind::CampaignChoice);
  EXPECT_EQ(EventChapter(1).Explain(EventTab::Event, 103).notice, EventGate::Notice::PickUp);
  // The row is taken while the campaign still runs and is tapped after its end, as on a list left
  // open. Gate would not do here, since it would fetch the rows anew.
  const EpisodeRow listed_in_time = EventChapter(1).Rows(EventTab::Event)[2];
  DataManager::campaign_info().campaignList.back().end_time = DateTime(2020, 1, 1);
  EXPECT_EQ(EventChapter(1).Tap(EventTab::Event, listed_in_time).kind, Kind::CampaignEnded);
}

TEST_F(StorySelectRulesTest, TheFirstAnniversaryIsReadWhereItStandsUntilItMovesIntoTheMainStory) {
  // A small world of its own: chapter 24 with three event stories, the last of which waits until
  // 2030, and a login story that starts in 2030.
  SetRows<EventScenarioChapterTable>("24,1,,24,2026-01-01,1,1");
  SetRows<EventScenarioTable>(R"(2401,1,一,24,501,10,1,1,1,2026-02-01
                                 2402,1,二,24,501,10,1,1,2,2026-02-01
                                 2403,1,三,24,501,10,1,1,3,2026-02-01,2030-01-01)");
  SetRows<LoginStoryTable>("2411,1,2030-01-01,2031-01-01,四,,24,1");
  DataManager::scenario_select_info().event_unlocked_ids = {2401, 2403};
  DataManager::scenario_select_info().login_story_unlocked_ids = {2411};
  using Kind = EventGate::Kind;
  EXPECT_EQ(Gate(24, EventTab::Event, 2401).kind, Kind::MovedToMainStory);

  // With only chapter 1 in the main story, the anniversary has not moved there, and its stories
  // open in their own place again.
  SetRows<MainScenarioChapterTable>("1,1,,,1");
  EXPECT_EQ(Gate(24, EventTab::Event, 2401).kind, Kind::Story);
  EXPECT_EQ(Gate(24, EventTab::Event, 2402).kind, Kind::Key);
  EXPECT_EQ(Gate(24, EventTab::Event, 2403).kind, Kind::Message) << "it waits for its hour";
  EXPECT_EQ(Gate(24, EventTab::Login, 2411).kind, Kind::Story) << "what is unlocked does not wait";
  const EventChapter chapter(24);
  // 2401 is open already and 2403 waits for its hour, which leaves 2402 as the only one for a key.
  EXPECT_THAT(chapter.CalculateEventOpenAllCost(EventTab::Event).ids, ElementsAre(2402));
  DataManager::scenario_select_info().event_unlocked_ids.push_back(2402);
  const std::vector<EpisodeRow> rows = chapter.Rows(EventTab::Event);
  EXPECT_TRUE(rows[0].masked);
  EXPECT_FALSE(rows[1].masked) << "a key has just been spent on it";
}

TEST_F(StorySelectRulesTest, EveryKindOfRerunRemembersThatItsNoticeIsSilenced) {
  EventMainInfo& event = DataManager::event_info_list().list.front();
  event.replay_event_id = EventId{1};
  for (const EventType type : {EventType::replayEvent, EventType::ReplayRovoraEvent}) {
    event.eventType = type;
    // Each round gets an event id of its own, or the silence of the first round would cover the
    // second. The ids are the type plus 20, so the saved "33#37" comes from types 13 and 17,
    // joined in the order of silencing.
    event.eventId = EventId{ToInt(type) + 20};
    EXPECT_EQ(Gate(1, EventTab::Event, 103).notice, EventGate::Notice::Reprint);
    EventChapter::Silence(EventGate::Notice::Reprint);
    EXPECT_EQ(Gate(1, EventTab::Event, 103).notice, EventGate::Notice::None);
  }
  EXPECT_EQ(Util::LoadString(PPKeys::OpenReprintWindow), "33#37");
}

TEST_F(StorySelectRulesTest, OpeningAllGoesAsFarAsTheKeysReach) {
  DataManager::my_item().SetItemCount(Util::event_open_key, 2);
  const EventChapter::OpenAll all = EventChapter(2).CalculateEventOpenAllCost(EventTab::Event);
  // Two keys reach the first two stories at one key each; the rest of the chapter is left out.
  EXPECT_THAT(all.ids, ElementsAre(201, 202));
  EXPECT_EQ(all.keys, 2);
  // The tower's tab offers nothing to open with keys, although both are still in hand.
  EXPECT_THAT(EventChapter(7).CalculateEventOpenAllCost(EventTab::Rovora).ids, ElementsAre());
}

TEST_F(StorySelectRulesTest, ASharedPartIsSavedAndRewardedOnce) {
  EXPECT_EQ(PostAndWait(MainScenarioShareRewardReceiveApi(1)), Outcome::Failed) << "it is not read through";
  ErrorManager::Instance()->CloseAllErrorWin();
  TakeErrors();
  // Changes the account on the server, which decides on the reward: every episode of part 1
  // unlocked and none unread makes the part read through.
  server.EditUser(Util::Uid(), [](Json& user) {
    std::vector<int> all;
    for (const auto& episode : DataManager::main_scenario_table().GetScenarioPartList(1))
      all.push_back(episode.id);
    user["scenario_status"]["main"].Set("unlocked_ids", all);
    user["scenario_status"]["main"].Set("unread_ids", Json::Array());
  });
  std::string heard;
  Instantiate<ChapterReadShareWindow>(scene)->Init(1, {this, [&] { heard += "shared"; }},
                                                   {this, [&] { heard += "closed"; }});
  Play(0.5);
  player::Tap("shareButton");
  Play(2);
  // Compares the whole text, so it also shows that the closing has not been reported yet.
  EXPECT_EQ(heard, "shared");
  EXPECT_FALSE(std::filesystem::is_empty(Service<PicturesFolder>().Path()));
  EXPECT_THAT(Service<Device>().clipboard(), testing::HasSubstr("1"));
  PressDialog(1);

  const auto presents = [&] {
    // The present box is part of the home answer, so that has to be fetched again before counting.
    PostAndWait(HomeApi());
    return DataManager::home_answer()["user"]["present_box"].Size();
  };
  const auto after_the_first = presents();
  EXPECT_TRUE(DataManager::mainScenarioShareRewardReceiveInfo().HasReceive_PartId(1));
  // The second claim is not an error. It succeeds, and the number of presents stays as it was
  // after the first.
  EXPECT_EQ(PostAndWait(MainScenarioShareRewardReceiveApi(1)), Outcome::Succeeded);
  EXPECT_EQ(presents(), after_the_first);
}

}  // namespace

}  // namespace velumen

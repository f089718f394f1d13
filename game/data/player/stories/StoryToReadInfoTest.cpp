/*
 * Checks where the home scene will open after a story, a battle against rivals and a visit to a
 * disaster. The tests build records and ask for callbacks without calling them, since the settings
 * in `home` change at that moment and no scene needs to load.
 */
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

using namespace DataManager;

class StoryToReadInfoTest : public PlayerFixture {
 protected:
  HomeScreenDisplayInfo& home = homeScreenDisplayInfo();
};

TEST_F(StoryToReadInfoTest, HomeReopensAtTheStoriesButNotAfterTheGreetingAtLogin) {
  story_to_read() = StoryToReadInfo(StoryType::LoginStory, 1, "script", true);
  // A login story alone leaves the settings as they were; the next one follows a choice on the
  // story screen and so does lead back there.
  EXPECT_EQ(home.GetNextScreenName(), "Home");
  home.SetStoryScreenName(StoryScreenName::LoginStory, 1, false);
  story_to_read() = StoryToReadInfo(StoryType::LoginStory, 1, "script", true);
  EXPECT_EQ(home.GetNextScreenName(), "Story");
  // Asking for the next screen uses it up, so the second call gives "Home".
  EXPECT_EQ(home.GetNextScreenName(), "Home");
}

TEST_F(StoryToReadInfoTest, ABattleAgainstRivalsReturnsToItsTabAndStage) {
  // Tab 3 and stage 12 are set beforehand and must outlast the resets in `GetReturnCallback`.
  home.SetMissionScreenName(MissionScreenName::MissionTop, 3, 12);
  MissionStartInfo{.mission_type = MissionStartType::rival, .returnPlace = YakusaiStartPlace::mission_select}
      .GetReturnCallback();
  EXPECT_EQ(home.screen_name, "Mission");
  EXPECT_EQ(home.mission_screen_name, MissionScreenName::TrainingStageSelect);
  EXPECT_EQ(home.mission_actual_tab, 3);
  EXPECT_EQ(home.save_mission_id, 12);
}

TEST_F(StoryToReadInfoTest, AVisitGoesOnWhileTheDisasterStandsThenLeadsBackToWhereItBegan) {
  SceneManager::Instance()->actualScene = "Home";
  home.actual_screen_name = "Event";
  GoToYakusaiEvent();
  // No disaster waits yet, so the call must leave the record as it was.
  EXPECT_EQ(story_to_read().miss_info.mission_type, MissionStartType::none);

  mission_select_info() = MissionSelectInfo(Sample("home"));
  GoToYakusaiEvent();
  EXPECT_EQ(story_to_read().miss_info.disaster_id, 5);
  story_to_read().miss_info.GetNextPlaceCallback();
  // "Mission" comes from building the record; the return place, the event screen, is not applied
  // while the disaster stands.
  EXPECT_EQ(home.screen_name, "Mission");
  mission_select_info().StopYakusai();
  story_to_read().miss_info.GetNextPlaceCallback();
  EXPECT_EQ(home.screen_name, "Event");
}

}  // namespace

}  // namespace velumen

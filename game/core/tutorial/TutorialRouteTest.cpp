/*
 * Checks which scene and home screen `LoadNextTutorial` leads to, with the step set by force
 * before each call. The first two tests compare scene names, for steps within the tutorial and for
 * what is due after it. The last one goes through the voice dialog and the loading of data as far
 * as the story scene.
 */
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/MasterData.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/testing/ContentFixture.h"

namespace velumen {
namespace {

using namespace TutorialUtil;

class TutorialRouteTest : public ContentFixture {
 protected:
  TutorialRouteTest() { UseEmptyScenes({"Story", "Movie", "AnniversaryLogbo", "GachaAnimation"}); }

  // Only for steps that change the scene; where a dialog opens first, as at `flag_story1`, the
  // result says nothing.
  std::string NextAfter(int step) {
    SetForceTutorialValue(step);
    LoadNextTutorial();
    return SceneAfterChange();
  }
};

TEST_F(TutorialRouteTest, StepsLeadToTheirScenesAndHomeScreens) {
  // The order of the rows matters. `flag_ikusei_spot` comes before the others that load home, as
  // with home already on it would only fire an event. The movie leaves the display info alone, so
  // its "Home" is what the `flag_ikusei` row left.
  const std::tuple<int, const char*, const char*> cases[] = {{flag_ikusei_spot, "Home", "Ikusei"},
                                                             {flag_gacha_result, "Home", "Gacha"},
                                                             {flag_ikusei, "Home", "Home"},
                                                             {flag_movie, "Movie", "Home"}};
  for (const auto& [step, scene_name, screen] : cases) {
    EXPECT_EQ(NextAfter(step), scene_name) << step;
    EXPECT_EQ(DataManager::homeScreenDisplayInfo().screen_name, screen) << step;
  }
}

TEST_F(TutorialRouteTest, AfterTheTutorialWhatIsDueComesBeforeHome) {
  const auto until = [](int days) { return DataManager::GetAcutalServerTime().AddDays(days); };
  DataManager::login_offers().anniv_logbo_info.end_time = until(-1);
  EXPECT_EQ(NextAfter(tutorial_end_value), "Home");
  // Each condition stays set while the next is added, so every later line also shows which of them
  // wins.
  DataManager::select_gacha_info().isSelectGacha = true;
  EXPECT_EQ(NextAfter(tutorial_end_value), "GachaAnimation");
  DataManager::login_offers().anniv_4th_logbo_info.end_time = until(1);
  EXPECT_EQ(NextAfter(tutorial_end_value), "AnniversaryLogbo");
  DataManager::login_offers().anniv_2nd_logbo_info.end_time = until(1);
  EXPECT_EQ(NextAfter(tutorial_end_value), "Title");
}

TEST_F(TutorialRouteTest, TheChoiceOfVoicesHoldsForAllOpeningStories) {
  SignUp();
  // Without loaded tables `GoToStoryScene` has to take its long way, which the checks after the
  // dialog rely on.
  Service<MasterData>().Expire();
  ServePictures("item_icon_spr", {"item_icon-1"});
  NextAfter(flag_story1);
  PressDialog(1);
  ASSERT_TRUE(PlayUntil([] { return SceneManager::Instance()->actualScene == "Story"; }));
  EXPECT_TRUE(Service<MasterData>().end_loadMasterData);
  EXPECT_TRUE(resources->GetSpriteDirect("item_icon-1"));

  // No dialog opens at this step, so the false must come from the stored choice: the default would
  // be true.
  NextAfter(flag_story3);
  EXPECT_EQ(DataManager::story_to_read().script_name, "scenario_main_1-3");
  EXPECT_FALSE(DataManager::story_to_read().is_voice);
}

}  // namespace
}  // namespace velumen

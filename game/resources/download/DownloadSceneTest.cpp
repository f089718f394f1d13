/*
 * Plays the download scene against a test server whose one file keeps failing, which holds the
 * scene open for as long as a test needs it. One test then lets the file through and checks what
 * is installed; the other tries gestures on the carousel meanwhile.
 */
#include "engine/device/Device.h"
#include "engine/sound/Mixer.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/download/WizardCarousel.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/testing/ContentFixture.h"

namespace velumen {
namespace {

class DownloadSceneTest : public ContentFixture {
 protected:
  /// From the prompt into the scene, where the one file fails until the server stops failing.
  void Enter(int tutorial_step) {
    TutorialUtil::SetForceTutorialValue(tutorial_step);
    ServeList({{"toy", 4}});
    ServePictures("toy", {"toy"});
    server.Fail({.how = Failure::Http, .path = "/toy", .code = 500, .times = Failure::kAlways});
    ErrorManager::Instance()->OpenDownloadWin();
    WaitForDialog();
    PressDialog(2);
    ASSERT_EQ(SceneAfterChange(), "Download");
  }
};

TEST_F(DownloadSceneTest, ItEndsOnlyWhenTheLastFileIsThere) {
  Enter(TutorialUtil::tutorial_end_value);
  ASSERT_EQ(WaitForDialog(), "01007");
  Play(3);
  // Version 4 must not count as installed while its file is missing.
  EXPECT_EQ(Util::FileVer(), 0);
  EXPECT_TRUE(Service<Device>().IsKeptAwake());

  server.StopFailing();
  PressDialog(2);
  ASSERT_TRUE(PlayUntil([] { return SceneManager::Instance()->actualScene == "Home"; }, 3));
  EXPECT_EQ(Util::FileVer(), 4);
  EXPECT_TRUE(ResourceManager::CheckFile("toy"));
  EXPECT_FALSE(ResourceManager::CheckFile("notend_download.sasa"));
  EXPECT_FALSE(resources->CheckNextReservationDate());
  EXPECT_FALSE(Service<Device>().IsKeptAwake());
}

TEST_F(DownloadSceneTest, QuickSwipesAndTheCursorsGoRoundAndATapMakesTheWizardSpeak) {
  Enter(TutorialUtil::flag_download);
  const Ref<WizardCarousel> carousel = engine.scenes.Current()->FindBelow<WizardCarousel>();
  EXPECT_EQ(carousel->Shown(), 1);
  player::Tap("leftCursor");
  // One step back from 1 gives 0, which Show wraps to 21; the swipe to the left then gives 22,
  // which wraps to 1.
  EXPECT_EQ(carousel->Shown(), 21);
  player::Drag(Vec2{0, 200}, {-80, 200}, 0.1);
  EXPECT_EQ(carousel->Shown(), 1);
  // None of these three turns the carousel: the first is too slow (0.4 s against 0.3), the second
  // more upright than level (70 against 60), the third too short (40 against 50).
  player::Drag(Vec2{0, 200}, {-80, 200}, 0.4);
  player::Drag(Vec2{0, 200}, {-60, 270}, 0.1);
  player::Drag(Vec2{0, 200}, {-40, 200}, 0.1);
  EXPECT_EQ(carousel->Shown(), 1);

  player::Drag(Vec2{0, 200}, {3, 200}, 0.1);  // no finger keeps quite still
  Play(0.1);
  // Exactly one voice, because Say stops the wizard's opening line before the greeting starts.
  EXPECT_THAT(Service<Mixer>().Playing(), testing::Contains(testing::StartsWith("voice_")).Times(1));
  EXPECT_THAT(Service<Mixer>().Playing(), testing::Contains(testing::StartsWith("voice_1_dl_touch_")));
}

}  // namespace
}  // namespace velumen

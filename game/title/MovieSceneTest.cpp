/*
 * Runs the film scene with a real film file and checks where it leads: by a tap, at the film's
 * end, and without a usable film. Each test stores a tutorial step, loads the scene and reads the
 * name of the scene that follows.
 */
#include "engine/film/Film.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/testing/GameFixture.h"
#include "game/title/MovieSceneController.h"

namespace velumen {
namespace {

class MovieSceneTest : public GameFixture {
 protected:
  // The two places that the scene can lead to here; empty ones do, since only their names are
  // compared.
  MovieSceneTest() { UseEmptyScenes({"Title", "Home"}); }

  void DownloadFilm() {
    ResourceManager::Instance()->GetBytes("card_movie_14.mp4",
                                          {this,
                                           [](std::optional<Bytes> film) {
                                             CacheFolder::WriteAllBytes(MovieSceneController::kFile,
                                                                        film.value());
                                           }},
                                          {});
    // The bytes arrive through a callback, so the test must play on until the file is there.
    ASSERT_TRUE(PlayUntil([] { return CacheFolder::CheckFile(MovieSceneController::kFile); }));
  }

  void OpenAt(int step) {
    // Before the scene is loaded, because OnStart reads the step once and then overwrites it.
    TutorialUtil::SetForceTutorialValue(step);
    SceneManager::Instance()->LoadScene("Movie");
    SceneAfterChange();
  }
};

TEST_F(MovieSceneTest, AtTheStartATapSkipsIt) {
  DownloadFilm();
  OpenAt(TutorialUtil::tutorial_end_value);
  // The notice is still up here, so this covers a tap before the film has begun.
  player::Tap("warning");
  EXPECT_EQ(SceneAfterChange(), "Title");

  OpenAt(TutorialUtil::tutorial_end_value);
  ASSERT_TRUE(PlayUntil([] { return player::CanTouch("screen"); }, 5));
  EXPECT_TRUE(player::Find("film")->Find<Film>()->IsPlaying());
  player::Tap("screen");
  EXPECT_EQ(SceneAfterChange(), "Title");
}

TEST_F(MovieSceneTest, InTheTutorialItPlaysToItsEndOnce) {
  DownloadFilm();
  OpenAt(TutorialUtil::flag_movie);
  // The step has moved on though the film has not played yet: quitting now would not bring it
  // back.
  EXPECT_EQ(TutorialUtil::TutorialValue(), TutorialUtil::flag_home1);
  Play(2);
  player::Tap("screen");
  // 2 + 4.5 = 6.5 s less the pause of 1.5 s leaves about 5 s of film, so the tap has not ended it.
  // Another 1.5 s goes past the end.
  Play(4.5);  // the film lasts 6 s
  EXPECT_EQ(SceneAfterChange(), "Movie");
  Play(1.5);
  EXPECT_EQ(SceneAfterChange(), "Home");
}

TEST_F(MovieSceneTest, AMissingOrDamagedFilmIsPassedOver) {
  OpenAt(TutorialUtil::flag_movie);
  EXPECT_EQ(SceneAfterChange(), "Home");

  CacheFolder::WriteAllBytes(MovieSceneController::kFile, "no film");
  OpenAt(TutorialUtil::tutorial_end_value);
  EXPECT_EQ(SceneAfterChange(), "Title");
}

}  // namespace
}  // namespace velumen

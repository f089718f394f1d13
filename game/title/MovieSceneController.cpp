/*
 * Plays the opening film and then hands the player on. OnStart notes in tutorial_started_now
 * whether the scene was opened as a tutorial step, and that flag later decides what comes before
 * the film, whether a tap counts and where the player goes next. The film must be prepared before
 * the routine starts; if that fails, GoToTitle is called at once.
 */
#include "game/title/MovieSceneController.h"

#include "engine/draw/Fades.h"
#include "engine/film/Film.h"
#include "engine/time/Routine.h"
#include "game/core/start/Analytics.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<MovieSceneController> registered;

constexpr float kPauseInTheTutorial = 1.5f;
constexpr float kNoticeFade = 0.4f, kNoticeTime = 3;
constexpr float kLength = 60;

}  // namespace

void MovieSceneController::OnStart() {
  AudioManager::Instance()->StopBgm();
  // Before it plays: whoever quits in the middle need not sit through it again.
  tutorial_started_now = TutorialUtil::TutorialValue() == TutorialUtil::flag_movie;
  // From here on the stored step no longer tells that the film is part of the tutorial, so the
  // later methods must ask the member and not TutorialUtil.
  if (tutorial_started_now) TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_home1);
  if (!PrepareFilm()) return GoToTitle();
  Start(WaitTime());
}

bool MovieSceneController::PrepareFilm() {
  std::optional<Bytes> file = CacheFolder::Read(kFile);
  // The file is looked into only if it was read; an absent file and one that the player component
  // refuses both give false.
  return file && film->Prepare(kFile, std::move(*file));
}

Routine MovieSceneController::WaitTime() {
  if (tutorial_started_now) {
    co_await Seconds(kPauseInTheTutorial);
  } else {
    warning->Node().SetActive(true);
    // Not awaited, so the fade runs within the notice time: 3 s with the fade in, then 0.4 s for
    // the fade out, which is awaited so that the notice is switched off only when it is gone.
    FadeTo(warning, 1, kNoticeFade);
    co_await Seconds(kNoticeTime);
    co_await FadeTo(warning, 0, kNoticeFade);
    warning->Node().SetActive(false);
  }
  film->Play();
  SceneManager::Instance()->FadeCurtainOut();
  // Whichever comes first ends the scene. The 60 s are a limit for a film that goes on reporting
  // that it plays.
  co_await FirstOf(Seconds(kLength), Until([this] { return !film->IsPlaying(); }));
  GoToTitle();
}

void MovieSceneController::TapScreen() {
  if (!tutorial_started_now) GoToTitle();
}

void MovieSceneController::GoToTitle() {
  if (!tutorial_started_now) return SceneManager::Instance()->LoadScene("Title");
  Util::SendAppsflyerEvent(Util::AppsFlyerEventNameUx::watch_op_finish);
  TutorialUtil::LoadNextTutorial();
}

}  // namespace velumen

/*
 * Shows the film that closes a story and holds the story's end back until it is over, fails or is
 * skipped. The scene sets `movieFileName`, loads the file and runs `PlayWaitCommand` once after
 * the script; the menu pauses the film while it asks about skipping.
 */
#include "game/story/player/QxStoryEndMoviePlayerController.h"

#include "engine/film/Film.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/player/QxMenuController.h"

namespace velumen {
namespace {

const Registered<QxStoryEndMoviePlayerController> registered;

}  // namespace

Routine QxStoryEndMoviePlayerController::PlayWaitCommand() {
  if (reader->skip_flag || movieFileName.empty()) co_return;
  std::optional<Bytes> file = ResourceManager::GetBytesDirect(movieFileName);
  if (!file) co_return log::Error("動画が読み込まれていません。 : " + movieFileName);
  if (videoPlayer->Prepare(movieFileName, std::move(*file))) {
    screen->SetActive(true);
    menu->SetMovieMode(true);
    videoPlayer->OnEnd.Add(this, &QxStoryEndMoviePlayerController::EndAction);
    // An error counts as an end, or the story would wait forever.
    videoPlayer->OnError.Add(this, &QxStoryEndMoviePlayerController::EndAction);
    videoPlayer->SetVolume(AudioManager::Instance()->GetVolume_BGM(VolumeType::Story));
    videoPlayer->Play();
    co_await Until([this] { return isEndFlag || reader->skip_flag; });
    menu->SetMovieMode(false);
  }
  screen->Destroy();
  UnloadResource();
}

void QxStoryEndMoviePlayerController::Pause(bool paused) {
  // The screen is inactive before the film and destroyed after it, so a pause at other times does
  // nothing.
  if (screen && screen->IsActive()) paused ? videoPlayer->Pause() : videoPlayer->Play();
}

void QxStoryEndMoviePlayerController::UnloadResource() {
  // When the story was skipped, `PlayWaitCommand` returns before it gets here, and `OnDestroy`
  // deletes the file.
  if (!movieFileName.empty() && Engine::IsRunning()) ResourceManager::DeleteFile(movieFileName);
}

}  // namespace velumen

/*
 * Carries out three groups of story commands: the title card, sound, and the pacing of the script.
 * Titles and pacing run as routines, so whoever awaits one is held up for as long as the card or
 * the pause lasts, while sound commands return at once. The pacing group also steers the story
 * reader through its flags, and the sound group asks that reader whether voices are wanted.
 */
#include "game/story/player/SmallControllers.h"

#include "engine/draw/Fades.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/resources/sound/AudioManager.h"
#include "game/story/StoryCommands.h"
#include "game/story/chat/StoryReader.h"

namespace velumen {
namespace {

const Registered<QxTitleController, QxMusicController, QxOtherController> registered;

// Two fades of 0.6 and a hold of 1.8 add up to the card's 3 seconds.
constexpr float kTitleFade = 0.6f, kTitleHold = 1.8f;

}  // namespace

Routine QxTitleController::PlayWaitCommand(StoryCommand command) {
  const auto* show = command.As<TitleCommandType::Show>();
  if (!show) co_return command.LogUnregistered();
  const auto card = Instantiate<CanvasGroup>("StoryTitleObj", &Node());
  const Ref<Object> sheet = card->Node().Child("sheet");
  const Ref<Label> title = sheet->Child("title_text")->Find<Label>();
  title->SetText(ReplaceAll(show->title, "<br>", "\n"));
  // Without a subtitle the title is set to height 0, as the label below it stays blank.
  if (show->subTitle.empty()) title->Node().place.SetAnchoredY(0);
  sheet->Child("subtitle_text")->Find<Label>()->SetText(show->subTitle);
  card->SetAlpha(0);
  co_await Sequence(card)
      .Append(FadeTo(card, 1, kTitleFade))
      .Wait(kTitleHold)
      .Append(FadeTo(card, 0, kTitleFade));
  card->Node().Destroy();
}

void QxMusicController::PlayCommand(const StoryCommand& command) {
  namespace C = MusicCommandType;
  command.HandTo<C::BGMPlay, C::BGMStop, C::SE, C::StopSE, C::Voice>(
      [this](const auto& known) { Play(known); });
}

void QxMusicController::Play(const MusicCommandType::BGMPlay& music) {
  AudioManager::Instance()->PlayBgm(music.filename, {}, music.time);
}

void QxMusicController::Play(const MusicCommandType::BGMStop& stop) {
  AudioManager::Instance()->StopBgm(stop.time);
}

void QxMusicController::Play(const MusicCommandType::SE& effect) {
  // Only the latest effect is kept, so a StopSE reaches that one and none started before it.
  lastSe = AudioManager::Instance()->PlaySe(effect.filename);
}

void QxMusicController::Play(const MusicCommandType::Voice& voice) {
  if (reader->is_voice) AudioManager::Instance()->PlayVoice(voice.filename);
}

Routine QxOtherController::PlayWaitCommand(StoryCommand command) {
  if (const auto* wait = command.As<OtherCommandType::Wait>()) {
    co_await Seconds(ParseFadeTime(wait->time));
  } else if (command.As<OtherCommandType::Touch>()) {
    // The routine itself ends at once and leaves the waiting to the reader. The old touch is
    // cleared with it, so that an earlier tap does not count for this wait.
    reader->need_wait = true;
    reader->touched = false;
  } else if (command.As<OtherCommandType::EndScript>()) {
    reader->skip_flag = true;
  } else {
    command.LogUnregistered();
  }
}

}  // namespace velumen

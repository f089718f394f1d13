/*
 * Walks a script command by command in a routine that starts lines and sounds without waiting for
 * them. `waiting_in` marks the last command reached, so the skip can stop the routine and walk on
 * from there by itself, in one go. At a touch it starts a new routine. Either walk that reaches
 * the end calls `EndStory`, which trades the play controls for the close button.
 */
#include "game/story/talk/MiniConversationPlayer.h"

#include "game/core/words/PlayerWords.h"
#include "game/resources/sound/AudioManager.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryScripts.h"
#include "game/story/talk/MiniConversationChatCommandViewer.h"

namespace velumen {
namespace {

const Registered<MiniConversationPlayer> registered;

constexpr float kTouchWaitLimit = 1.5f;

// Commands of other groups give nullopt, and both walks pass over them without a log entry.
std::optional<StoryCommand> TalkCommand(const ScriptWalk& walk) {
  const std::string& group = walk.Info().CommandType;
  return group == "Chat" || group == "Music" || group == "Other" ? walk.Command() : std::nullopt;
}

MiniConversationMessageInfo GetMessageInfo(const QxChatCommandType::Show& show) {
  // Only the first icon counts. A result of 7 gives "minitalk_icon_7", and a line without icons
  // gets number 0.
  const int icon = show.icon.empty() ? 0 : GetCharaIcon(show.icon[0]);
  return {Util::SelfNameTransForm(show.chatTitle), Util::SelfNameTransForm(show.chat),
          "minitalk_icon_" + std::to_string(icon)};
}

}  // namespace

void MiniConversationPlayer::StartPlayStory(StoryInfo script) {
  story = std::move(script);
  AudioManager::Instance()->SwitchVolume(VolumeType::General);
  loop = Start(PlayFrom(story.FirstCommandId));
}

Routine MiniConversationPlayer::PlayFrom(StoryCommandId start) {
  ScriptWalk walk(story);
  for (walk.next = start; walk.Step();) {
    // Noted before anything can pause. The routine pauses only at a circle, a wait or a touch, and
    // never after showing the line noted here, so a skip that begins at this command shows no line
    // twice.
    waiting_in = walk.Info().Id;
    // A script that runs in a circle without waits would otherwise never give the frame back.
    if (walk.IsCircling()) co_await NextFrame();
    const std::optional<StoryCommand> command = TalkCommand(walk);
    if (!command) continue;
    if (const auto* wait = command->As<OtherCommandType::Wait>()) {
      co_await Seconds(wait->time);
    } else if (command->As<OtherCommandType::Touch>()) {
      co_await WaitForUserTouch();
    } else {
      PlayCommand(*command, false);
    }
  }
  EndStory();
}

Routine MiniConversationPlayer::WaitForUserTouch() {
  // Earlier taps are forgotten, but one made while lines or sounds still run counts, and the talk
  // then goes on as soon as they end.
  _touched = false;
  TouchButton->SetActive(true);
  while (IsAnythingRunning()) co_await NextFrame();
  AnimationSkipButton->SetActive(false);
  // Without a tap the talk goes on by itself after 1.5 seconds.
  if (!_touched) co_await FirstOf(Until([this] { return _touched; }), Seconds(kTouchWaitLimit));
  AnimationSkipButton->SetActive(true);
  TouchButton->SetActive(false);
}

void MiniConversationPlayer::PlayCommand(const StoryCommand& command, bool at_once) {
  if (const auto* line = command.As<QxChatCommandType::Show>()) {
    if (at_once) return viewer->ShowMessageImmediately(GetMessageInfo(*line));
    reveals.push_back(viewer->ShowMessage(GetMessageInfo(*line)));
  } else if (const auto* voice = command.As<MusicCommandType::Voice>()) {
    if (!at_once) sounds.push_back(AudioManager::Instance()->PlayVoice(voice->filename));
  } else if (const auto* effect = command.As<MusicCommandType::SE>()) {
    if (!at_once) sounds.push_back(AudioManager::Instance()->PlaySe(effect->filename));
  } else if (!command.As<OtherCommandType::Wait>()) {
    // Waits come here only from the skip, which passes over them in silence; what is logged is a
    // command that this player does not know.
    command.LogUnregistered();
  }
}

bool MiniConversationPlayer::IsAnythingRunning() {
  std::erase_if(reveals, [](const Tween& reveal) { return reveal.IsOver(); });
  std::erase_if(sounds, [](const Sound& sound) { return sound.IsOver(); });
  return !reveals.empty() || !sounds.empty();
}

void MiniConversationPlayer::StopSounds() {
  // The member is emptied first, so stopped sounds can't hold up the next touch.
  for (const Sound& sound : std::exchange(sounds, {})) sound.Stop();
}

void MiniConversationPlayer::OnAnimationSkipButton() {
  if (loop.IsOver()) return;
  loop.Stop();
  viewer->CompleteReveals();
  StopSounds();

  ScriptWalk walk(story);
  // A circle without a touch ends the walk and with it the story, where it would otherwise hang
  // the game.
  for (walk.next = waiting_in; walk.Step() && !walk.IsCircling();) {
    const std::optional<StoryCommand> command = TalkCommand(walk);
    // The new routine starts at the touch itself, so the player is still asked to tap before the
    // next line.
    if (command && command->As<OtherCommandType::Touch>())
      return void(loop = Start(PlayFrom(walk.Info().Id)));
    if (command) PlayCommand(*command, true);
  }
  EndStory();
}

void MiniConversationPlayer::EndStory() {
  for (const Ref<Object>& control :
       {Ref<Object>(TouchButton), Ref<Object>(AnimationSkipButton), Ref<Object>(_forceEndStoryButton)})
    control->SetActive(false);
  _closeButton->SetActive(true);
}

}  // namespace velumen

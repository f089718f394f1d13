#pragma once

#include <vector>

#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/story/ScriptWalk.h"

namespace velumen {

class MiniConversationChatCommandViewer;

/// Plays the script of a mini conversation: lines, voices, sounds and waits. Only waits hold it up. Its skip
/// hurries to the next place that asks for a tap.
class MiniConversationPlayer : public Component {
 public:
  void StartPlayStory(StoryInfo script);

  void OnDestroy() override { StopSounds(); }

 private:
  Routine PlayFrom(StoryCommandId start);
  Routine WaitForUserTouch();
  /// What takes no waiting. `at_once`: without animation or sound.
  void PlayCommand(const StoryCommand& command, bool at_once);
  bool IsAnythingRunning();
  void StopSounds();
  void OnAnimationSkipButton();
  void TouchScreen() { _touched = true; }
  void EndStory();

  Link<MiniConversationChatCommandViewer> viewer{this, "ChatCommandViewer"};
  Link<Object> TouchButton{this, "TouchButton"}, AnimationSkipButton{this, "AnimationSkipButton"},
      _forceEndStoryButton{this, "forceEndButton"}, _closeButton{this, "talkCloseButton"};
  Operation touch{this, "TouchScreen", &MiniConversationPlayer::TouchScreen};
  Operation skip{this, "OnAnimationSkipButton", &MiniConversationPlayer::OnAnimationSkipButton};

  StoryInfo story;
  Running loop;
  StoryCommandId waiting_in = StoryCommandId::none;
  bool _touched = false;
  std::vector<Tween> reveals;
  std::vector<Sound> sounds;
};

}  // namespace velumen

#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/CharaId.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;

/// The text box of the greeting. It stands on a `StoryTextBox`.
class MagicalHouseChatController : public Component {
 public:
  void SettingChat(CharaId chara, std::string voice);
  Tween ShowChat();
  /// Types the line, waits for its voice and writes it into the backlog. It goes on while the box is hidden.
  Task PlayWaitChat(CharaId chara, std::string line);

  /// Seconds a character.
  void SetTextSpeed(float seconds) { textSpeed = seconds; }
  void SetPaperAlpha(float alpha);

 private:
  void OnceMoreVoice();

  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Link<Label> chatBox{this, "chat_box"}, charaName{this, "kyara_name"};
  Link<Image> chatBackImg{this, "ChatBackImg"}, sentenceEnd{this, "sentenceEnd"};
  Link<Object> voicePlayButton{this, "VoicePlayButton"};
  Operation once_more{this, "OnceMoreVoice", &MagicalHouseChatController::OnceMoreVoice};

  std::string saveVoiceName;
  float textSpeed = 0.1f;
};

}  // namespace velumen

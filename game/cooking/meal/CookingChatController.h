#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/CharaId.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;

/// The box in which the wizard speaks of the dish, and the player after that.
class CookingChatController : public Component {
 public:
  /// The button that plays the voice again was pressed.
  Event<> OnceMoreVoice;

  void Build() override;

  /// Types the line, and is over when the player has read it: one touch completes it, the next goes on.
  /// Without a wizard it has no name plate.
  Routine ShowMessage(CharaId speaker, std::string line);
  Tween UnShowChat();
  /// Also brings the box back that the player has hidden.
  void Touch();

 private:
  Tween FadeChat(float alpha);
  void ChatOffButton();
  void PlayVoiceAgain() { OnceMoreVoice.Fire(); }

  Link<CanvasGroup> canvasGroup{this, "chat"};
  Link<Label> chatBox{this, "chatBox"}, charaName{this, "charaName"};
  Link<Image> chatBackImg{this, "chatBackImg"}, sentenceEnd{this, "sentenceEnd"};
  Link<Object> charaNameParent{this, "charaNameParent"}, voicePlayButton{this, "voicePlayButton"};
  Operation chat_off{this, "ChatOffButton", &CookingChatController::ChatOffButton};
  Operation voice_again{this, "OnceMoreVoice", &CookingChatController::PlayVoiceAgain};

  bool isChatEnd = false, chatOffFlag = false;
};

}  // namespace velumen

#pragma once

#include <string>

#include "game/data/CharaId.h"
#include "game/ui/text/TypedTextBox.h"

namespace velumen {

/// The box in which the wizard speaks of the dish, and the player after that.
class CookingChatController : public TypedTextBox {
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
  void ChatOffButton();
  void PlayVoiceAgain() { OnceMoreVoice.Fire(); }

  Operation chat_off{this, "ChatOffButton", &CookingChatController::ChatOffButton};
  Operation voice_again{this, "OnceMoreVoice", &CookingChatController::PlayVoiceAgain};

  bool isChatEnd = false, chatOffFlag = false;
};

}  // namespace velumen

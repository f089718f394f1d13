#pragma once

#include <string>

#include "game/data/CharaId.h"
#include "game/ui/text/TypedTextBox.h"

namespace velumen {

/// The text box of the greeting.
class MagicalHouseChatController : public TypedTextBox {
 public:
  void SettingChat(CharaId chara, std::string voice);
  Tween ShowChat() { return FadeBox(1); }
  /// Types the line, waits for its voice and writes it into the backlog. It goes on while the box is hidden.
  Task PlayWaitChat(CharaId chara, std::string line);

 private:
  void OnceMoreVoice();

  Operation once_more{this, "OnceMoreVoice", &MagicalHouseChatController::OnceMoreVoice};

  std::string saveVoiceName;
};

}  // namespace velumen

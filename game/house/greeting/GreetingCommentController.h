#pragma once

#include <string>

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/CharaId.h"

namespace velumen {

class MagicalHouseChatController;
class MagicalHouseGameScreen;
class MagicalHouseLive2DController;
class MagicalHouseMenuController;

/// One greeting at the house's door: a line in the manner of a story. It is made for the occasion, and holds
/// the flags that its text box and its menu share.
class GreetingCommentController : public SingletonComponent<GreetingCommentController> {
 public:
  /// `show` comes when the greeter is loaded, and has to switch this on. `end` comes after the last touch.
  void Init(Callback<> show, Callback<> end);
  void TouchScreen();

  bool is_auto = false;
  bool skip_flag = false;
  /// A touch came since it was last cleared: the line is to be whole at once, or its voice not waited for.
  bool isChatEnd = false;

  Ref<MagicalHouseGameScreen> gameScreen;
  Link<MagicalHouseChatController> chatController{this, "chat"};
  Link<MagicalHouseMenuController> menuController{this, "menu"};

 private:
  Routine StartGreetingComment(CharaId chara, std::string voice, std::string line, Callback<> end);
  void ChatOffButton();
  void ShowChatAndMenu(bool shown);

  Link<MagicalHouseLive2DController> live2DController{this, "character"};
  Link<Object> touchScreen{this, "greetingTouch"};
  /// So that the figure's lower edge lies below the screen's.
  Setting<float> figureY{this, "figureY"};
  Operation touch{this, "TouchScreen", &GreetingCommentController::TouchScreen};
  Operation chat_off{this, "ChatOffButton", &GreetingCommentController::ChatOffButton};

  bool chatOffFlag = false;
  bool isTouched = false;
};

}  // namespace velumen

#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "game/training/model/Definitions.h"
#include "game/training/turn/TurnPanel.h"

namespace velumen {
class QxButton;
}

namespace velumen::Ikusei {

/// The commands of a turn. While it is shown, the back key asks whether to leave the run.
class ActionButtonsView : public TurnPanel {
 public:
  Link<QxButton> commuButton{this, "commuButton"};
  Link<QxButton> restButton{this, "restButton"};
  Link<QxButton> seeButton{this, "seeButton"};
  Link<QxButton> specialInfoButton{this, "specialInfoButton"};
  Link<QxButton> disasterAppearingButton{this, "disasterAppearingButton"};
  Link<QxButton> disasterCancelSettingButton{this, "disasterCancelSettingButton"};
  Link<QxButton> itemDirectButton{this, "itemDirectButton"};
  Link<QxButton> backKeyButton{this, "backKeyButton"};
  /// Where the place's button stands, 176 across.
  Link<Object> specialSlot{this, "specialSlot"};

  void Show(bool isDisasterAppearing, bool isShowDisasterCancelSetting, bool isAnimate = true);

  void SetSpecialButton(const Ref<QxButton>& button) { specialButton = button; }
  /// The others turn grey.
  void SetEnableButton(const std::vector<CommandType>& actions);
  void SetUnableButton(CommandType command) { SetAvailable(command, false); }
  /// Without greying it.
  void SetActionButtonEnabledInTutorial(CommandType command, bool isEnabled);
  void SetUnUseItemNum(int num);
  /// None for `Special` at a place without a command.
  Ref<QxButton> ButtonOf(CommandType command) const;

 private:
  void SetAvailable(CommandType command, bool on);

  Link<Object> unUseItemNum{this, "unUseItemNum"};
  Ref<QxButton> specialButton;
};

/// Takes the colour out of all pictures on an object and below it, and dims its words; or gives them back.
void SetGrey(const Object& object, bool grey);

}  // namespace velumen::Ikusei

#pragma once

#include "engine/templates/Link.h"
#include "game/title/TitleTool.h"

namespace velumen {

class InputField;
class QxWindow;

/// Deletes the account on the server, after a typed phrase and a last question. Only then is the device
/// wiped.
class AccountDelete : public Component, public TitleTool {
 public:
  void Open(Callback<> closed) override;

 private:
  bool IsInputtedAccountDelete() const;
  void InputFieldOnValueChanged();
  void DeleteWindow();
  void DeleteAction();
  void Close();

  Link<QxWindow> agreeWindow{this, "agreeWindow"};
  Link<InputField> agreeInputField{this, "phraseInput"};
  Link<Object> agreeGrayout{this, "agreeGrayout"};
  Link<QxWindow> deleteWindow{this, "deleteWindow"};
  Operation changed{this, "PhraseChanged", &AccountDelete::InputFieldOnValueChanged};
  Operation agree{this, "Agree", &AccountDelete::DeleteWindow};
  Operation delete_action{this, "Delete", &AccountDelete::DeleteAction};
  Operation close{this, "Cancel", &AccountDelete::Close};
  Callback<> closeAction;
};

}  // namespace velumen

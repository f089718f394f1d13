#pragma once

#include "game/home/profile/ProfileEditor.h"

namespace velumen {

class InputField;
class Label;

/// Edits one text of the profile.
class EditProfileWindow : public ProfileEditor {
 public:
  /// `Hitokoto` is the one-line comment; `Name` is the last and the first name.
  enum class Kind { NickName, Name, Hitokoto };

  /// `callback` comes when the server has taken it.
  void Init(Kind editType, Callback<> callback);

 private:
  void OnDefaultButton();
  void OnCloseButton();
  /// Writes what was typed into the player's record, unless a check refuses it.
  bool TakeInput() const;

  Link<Object> thisWindow{this, "windowObject"};
  Link<Label> titleText{this, "title"};
  Link<Label> limits{this, "limits"};
  Link<InputField> inputField{this, "line"};
  Link<Object> nameInputFieldObj{this, "names"};
  Link<InputField> lastNameInputField{this, "lastName"};
  Link<InputField> firstNameInputField{this, "firstName"};
  Operation use_default{this, "OnDefaultButton", &EditProfileWindow::OnDefaultButton};
  Operation confirm{this, "OnCloseButton", &EditProfileWindow::OnCloseButton};

  Kind kind{};
};

}  // namespace velumen

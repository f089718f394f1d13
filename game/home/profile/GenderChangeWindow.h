#pragma once

#include "game/home/profile/ProfileEditor.h"

namespace velumen {

class GenderChangeWindow : public ProfileEditor {
 public:
  /// `callback` comes when the server has taken it.
  void Init(Callback<> callback);

 private:
  void SettingGender(GenderId genderId);
  void OnOKButton();

  /// The man's, then the woman's.
  Links<Object> settingIcons{this, "mark"};
  Links<Object> settingFrames{this, "frame"};
  Operation choose{this, "SettingGender", &GenderChangeWindow::SettingGender};
  Operation ok{this, "OnOKButton", &GenderChangeWindow::OnOKButton};

  GenderId settingGenderId{};
};

}  // namespace velumen

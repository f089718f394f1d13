#pragma once

#include "game/home/HomeGameWindow.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class InputField;
class Label;

/// Shows the transfer id with the new password, once, for the player to note. A stray tap beside it does not
/// close it.
class BackupCompleteWindow : public QxWindow {
 public:
  void Show(const std::string& transfer_id, const std::string& password, Callback<> opened = {});

 private:
  void OnOkButton();

  Link<Label> backupIdText{this, "notedId"};
  Link<Label> passwordText{this, "notedPassword"};
  Operation ok{this, "Noted", &BackupCompleteWindow::OnOkButton};
};

/// The account window's section for the transfer id and its password, with which another device can take the
/// account over. The password is not stored on the device.
class BackupWindow : public HomeGameWindow {
 protected:
  void Init() override;

 private:
  void OkButton();
  void EndTransferSetting(const std::string& password);

  Link<Label> backupIdText{this, "backupIdText"};
  Link<Label> passwordText{this, "passwordHeading/label"};
  Link<Label> backupDesc{this, "backupDesc"};
  Link<InputField> passwordInputField{this, "passwordInput"};
  Link<BackupCompleteWindow> backupCompleteWindow{this, "backupCompleteWindow"};
  Operation ok{this, "SetPassword", &BackupWindow::OkButton};
};

}  // namespace velumen

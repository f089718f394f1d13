#pragma once

#include "engine/templates/Link.h"
#include "game/title/TitleTool.h"
#include "game/title/account/signin/ISignInHandler.h"

namespace velumen {

class AccountLoginConfirmWindow;
class InputField;
class QxWindow;
class SignInButtons;
struct SignIn;

/// Brings an account to this device, by its transfer id and password or by an outside sign-in. Until the
/// server has agreed, the device keeps the account that it has.
class TransferManager : public Component, public TitleTool {
 public:
  void Build() override;
  void Open(Callback<> closed) override;

 private:
  void OnClickInputOKButton();
  void OnClickInputCancelButton();
  void ShowAttention(const char* text_key);
  void RequestTransferCheck(const std::string& id, const std::string& password);
  void RequestTransfer(const std::string& id, const std::string& password);

  void Login(Platform platform);
  void SignInSuccess(const SignIn& sign_in);

  void TransferAPICallback();

  Link<QxWindow> win{this, "win"};
  Link<InputField> idInput{this, "idInput"};
  Link<InputField> passwordInput{this, "passwordInput"};
  Link<SignInButtons> providers{this, "providers"};
  Link<AccountLoginConfirmWindow> confirmWin{this, "confirmWin"};
  Operation ok{this, "Check", &TransferManager::OnClickInputOKButton};
  Operation cancel{this, "Cancel", &TransferManager::OnClickInputCancelButton};
  Callback<> OnClose;
};

}  // namespace velumen

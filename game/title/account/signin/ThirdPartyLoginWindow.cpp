/*
 * Runs the sign-in flow on the title. Open first has the stored binding checked: if it holds, the
 * complete window appears, and if not, this window offers the providers. A finished sign-in then
 * leads to a login to the account it is bound to, to binding the device's own account, or to a
 * notice. The caller's closeAction is handed along to whichever window or request ends the flow,
 * except after a successful game login.
 */
#include "game/title/account/signin/ThirdPartyLoginWindow.h"

#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/title/account/TakeOverQuestions.h"
#include "game/title/account/signin/SignIn.h"
#include "game/title/account/signin/SignInButtons.h"
#include "game/title/account/signin/ThirdPartyLoginCompleteWindow.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<ThirdPartyLoginWindow> registered;

}  // namespace

void ThirdPartyLoginWindow::Build() { providers->Offer({this, &ThirdPartyLoginWindow::Bind}); }

void ThirdPartyLoginWindow::Open(Callback<> closed) {
  closeAction = std::move(closed);
  ThirdPartyLoginManager::Instance()->RequestCheckLogin(
      {this, [this] { loginCompleteWindow->Show(closeAction); }}, {this, [this] { thisWin->Open(); }},
      closeAction);
}

void ThirdPartyLoginWindow::Bind(Platform platform) {
  SignIn::Begin(platform, {this, &ThirdPartyLoginWindow::SignInSuccess},
                {this, &ThirdPartyLoginWindow::Close});
}

void ThirdPartyLoginWindow::SignInSuccess(const SignIn& sign_in) {
  if (sign_in.HasAccount()) {
    thisWin->Close();
    loginConfirmWindow->Init(sign_in.credential.email, sign_in.checkResult.nickName);
    // The sign-in is captured by copy, because the player answers the confirm window later, when
    // the reference may no longer be valid.
    const auto log_in = [this, sign_in] {
      sign_in.ExecGameLogin({this, &ThirdPartyLoginWindow::GameLoginSuccess}, closeAction);
    };
    loginConfirmWindow->Ask({this, log_in}, closeAction);
  } else if (TutorialUtil::TutorialEnd()) {
    sign_in.ExecBind({this, &ThirdPartyLoginWindow::BindSuccess}, {this, &ThirdPartyLoginWindow::Close});
  } else {
    ShowOkNotice(Localized("THIRD_PARTY_LOGIN_NO_DATA_DESC"));
  }
}

void ThirdPartyLoginWindow::BindSuccess() {
  thisWin->Close();
  loginCompleteWindow->Show(closeAction);
}

void ThirdPartyLoginWindow::GameLoginSuccess() {
  // The device now has another account, so closing loads a fresh Title scene instead of running
  // closeAction.
  loginCompleteWindow->Show({this, [] { SceneManager::Instance()->LoadScene("Title"); }});
}

void ThirdPartyLoginWindow::Close() { thisWin->Close(closeAction); }

}  // namespace velumen

/*
 * Binds an outside account to the one on this device: the chosen platform starts a sign-in, and
 * its result is either bound and confirmed in a window or turned down with a notice.
 */
#include "game/title/account/AccountBindingWindow.h"

#include "game/core/requests/ErrorManager.h"
#include "game/resources/language/Localized.h"
#include "game/title/account/signin/SignIn.h"
#include "game/title/account/signin/SignInButtons.h"
#include "game/title/account/signin/ThirdPartyLoginCompleteWindow.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

const Registered<AccountBindingWindow> registered;

}  // namespace

void AccountBindingWindow::Build() { bindingWindow->Offer({this, &AccountBindingWindow::Bind}); }

void AccountBindingWindow::Bind(Platform platform) {
  SignIn::Begin(platform, {this, &AccountBindingWindow::SignInSuccess});
}

void AccountBindingWindow::SignInSuccess(const SignIn& sign_in) {
  // A sign-in that already has an account is not bound: the player only gets the notice, and the
  // account here stays as it was.
  if (!sign_in.HasAccount()) return sign_in.ExecBind({this, [this] { bindingCompleteWindow->Show(); }});
  ErrorManager::Instance()->InstanceWindow(
      QuietNotice(Localized("THIRD_PARTY_BINDING_HAVE_DATA_ERROR_TITLE"),
                  Localized("THIRD_PARTY_BINDING_HAVE_DATA_ERROR_DESC")));
}

}  // namespace velumen

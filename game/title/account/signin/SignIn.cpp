/*
 * Takes a provider's sign-in to the server and stores the outcome on the device. Begin gets a
 * credential, asks which account belongs to it and hands both on as one value, on which the caller
 * then runs ExecBind or ExecGameLogin. Their inner callbacks belong to the Manager, not to a
 * window.
 */
#include "game/title/account/signin/SignIn.h"

#include "game/core/requests/ApiManager.h"
#include "game/core/start/Identity.h"
#include "game/title/account/FormerAccount.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"

namespace velumen {
namespace {

using Manager = ThirdPartyLoginManager;

Callback<> SigningOut(const SignIn& sign_in, Callback<> then) {
  return {Manager::Instance(), [sign_in, then] {
            sign_in.SignOut();
            then();
          }};
}

}  // namespace

void SignIn::Begin(Platform platform, Callback<const SignIn&> checked, Callback<> failed) {
  ISignInHandler* handler = Service<SignInHandlers>().Find(platform);
  if (!handler) return;
  const auto check = [=](const ISignInHandler::Credential& credential) {
    // Without an id there is nothing to ask for, and without its owner nobody would take the
    // answer.
    if (credential.authId.empty() || !checked.OwnerLives()) return;
    const auto tell = [=](const ThirdPartyCheckAPI& api) {
      checked(SignIn{platform, credential, api.resBody});
    };
    Post(ThirdPartyCheckAPI(credential.authId, PlatformName(platform)), {Manager::Instance(), tell}, failed);
  };
  handler->SignIn({Manager::Instance(), check});
}

void SignIn::ExecBind(Callback<> success, Callback<> failed) const {
  const auto store = [*this, success] {
    // Binding keeps the account that is here, so its names are read back and stored again
    // unchanged.
    const Manager::LoginInfo own = Manager::GetLoginInfo();
    Manager::SaveLoginInfo({platform, credential.authId, credential.email, own.nickName, own.friendId});
    success();
  };
  Post(ThirdPartyBindAPI(credential.authId, credential.email, PlatformName(platform)),
       {Manager::Instance(), store}, SigningOut(*this, failed));
}

void SignIn::ExecGameLogin(Callback<> success, Callback<> failed) const {
  // The uid is read now, before the request goes out, so that store can tell whether the account
  // has changed.
  const auto store = [*this, success, former = Util::Uid()] {
    if (Util::Uid() != former) ForgetFormerAccount();
    // This has to follow the cleanup, which clears the login info and would wipe the new binding
    // too.
    Manager::SaveLoginInfo(
        {platform, credential.authId, checkResult.email, checkResult.nickName, checkResult.friendId});
    success();
  };
  ThirdPartyLoginAPI login(credential.authId, PlatformName(platform));
  login.Prove(credential.token);
  Post(std::move(login), {Manager::Instance(), store}, SigningOut(*this, failed));
}

void SignIn::SignOut() const {
  if (ISignInHandler* handler = Service<SignInHandlers>().Find(platform)) handler->SignOut();
}

}  // namespace velumen

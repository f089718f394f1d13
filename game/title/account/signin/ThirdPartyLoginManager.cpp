/*
 * Keeps the stored tie between the device's game account and an outside sign-in in step with what
 * the server, the sign-in handlers and the player say. The platform number, nickname and friend
 * code lie in the plain preferences, the outside id and address in the protected ones, so a change
 * of binding saves both stores. Home answers replace or clear the binding, a sign-out clears it
 * together with the names, and two checks ask the server or Apple's handler whether it still
 * holds.
 */
#include "game/title/account/signin/ThirdPartyLoginManager.h"

#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "game/core/endpoints/AccountEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

/// An id is enough to take the account over, so it and its address lie with the credentials.
struct Provider {
  Platform platform;
  const char* name;
  PPKeys::Key id_key, email_key;
};
constexpr Provider kProviders[] = {{Platform::google, "google", PPKeys::GoogleAuthId, PPKeys::GoogleEmail},
                                   {Platform::apple, "apple", PPKeys::AppleAuthId, PPKeys::AppleEmail}};

// Searches the rows by whichever field `member` points at. The result points into the constant
// table, so it does not dangle, and is null when no row matches. A name has to come in as a
// std::string, as from UpdateFromHomeAPI, so that texts are compared and not pointers.
const Provider* FindProvider(const auto& value, auto Provider::* member) {
  const auto found =
      std::ranges::find_if(kProviders, [&](const Provider& each) { return each.*member == value; });
  return found == std::end(kProviders) ? nullptr : found;
}

const Provider* ProviderOf(Platform platform) { return FindProvider(platform, &Provider::platform); }

// Removes the keys of both providers, whichever is bound, and leaves saving to the caller.
void DeleteBinding() {
  Util::Delete(PPKeys::LoginPlatform);
  for (const Provider& provider : kProviders) {
    for (const PPKeys::Key key : {provider.id_key, provider.email_key})
      Service<ProtectedPreferences>().Delete(key);
  }
}

void SaveBothStores() {
  Service<ProtectedPreferences>().Save();
  Util::Save();
}

void SaveBinding(const Provider& provider, const std::string& authId, const std::string& email) {
  // On a change of provider the old id and address must go first, or they would stay under their
  // own keys. From Google to Apple, GoogleAuthId and GoogleEmail are deleted before the Apple pair
  // is written.
  if (ThirdPartyLoginManager::LoginPlatform() != provider.platform) DeleteBinding();
  Util::SaveInt(PPKeys::LoginPlatform, static_cast<int>(provider.platform));
  Service<ProtectedPreferences>().SetText(provider.id_key, authId);
  Service<ProtectedPreferences>().SetText(provider.email_key, email);
  SaveBothStores();
}

void SignOut(Platform platform) {
  // Where no handler is found for the platform, there is nothing to sign out of.
  if (ISignInHandler* handler = Service<SignInHandlers>().Find(platform)) handler->SignOut();
}

}  // namespace

std::string PlatformName(Platform platform) {
  return ProviderOf(platform) ? ProviderOf(platform)->name : "none";
}

void ThirdPartyLoginManager::Build() {
  Service<PlayerEvents>().OnHomeAnswer.Add(this, &UpdateFromHomeAPI);
  Service<PlayerEvents>().OnProfileRefreshed.Add(this, &UpdateLocalInfo);
  ErrorManager::Instance()->OnSignOut.Add(this, &Logout);
}

// ---- What the device keeps ----

Platform ThirdPartyLoginManager::LoginPlatform() {
  const Platform stored{Util::LoadInt(PPKeys::LoginPlatform)};
  // A stored number without a row in the table reads as none, so any other result has a provider.
  return ProviderOf(stored) ? stored : Platform::none;
}

ThirdPartyLoginManager::LoginInfo ThirdPartyLoginManager::GetLoginInfo() {
  LoginInfo info{.platform = LoginPlatform(),
                 .nickName = Util::LoadString(PPKeys::NickName),
                 .friendId = Util::LoadString(PPKeys::FriendId)};
  // Without a binding the id and address stay empty, and RequestCheckLogin takes the empty id as
  // its sign that nothing is bound.
  if (const Provider* provider = ProviderOf(info.platform)) {
    info.authId = Service<ProtectedPreferences>().GetText(provider->id_key);
    info.email = Service<ProtectedPreferences>().GetText(provider->email_key);
  }
  return info;
}

void ThirdPartyLoginManager::SaveLoginInfo(const LoginInfo& info) {
  Util::SetNickName(info.nickName);
  Util::SetFriendId(info.friendId);
  const Provider* provider = ProviderOf(info.platform);
  provider ? SaveBinding(*provider, info.authId, info.email) : ClearLoginPlatformInfo();
}

void ThirdPartyLoginManager::ClearLoginPlatformInfo() {
  DeleteBinding();
  SaveBothStores();
}

void ThirdPartyLoginManager::ClearLoginInfo() {
  Util::Delete(PPKeys::NickName);
  Util::Delete(PPKeys::FriendId);
  ClearLoginPlatformInfo();
}

void ThirdPartyLoginManager::Logout() {
  // The platform has to be read before ClearLoginInfo deletes it.
  if (LoginPlatform() == Platform::google) SignOut(Platform::google);
  ClearLoginInfo();
}

// An answer without `auth` means no binding. The try block spans the whole body, so an unknown
// platform name or an unreadable id ends in the same handler and clears the stored binding too,
// while a missing address merely becomes empty.
void ThirdPartyLoginManager::UpdateFromHomeAPI(const Json& answer) try {
  const Json* auth = answer["user"]["data"].Find("auth");
  if (!auth) return ClearLoginPlatformInfo();
  const Provider* provider = FindProvider(auth->Get<std::string>("platform"), &Provider::name);
  if (!provider) throw JsonError("an unknown platform");
  SaveBinding(*provider, auth->Get<std::string>("id"), auth->Get("email", ""));
} catch (const JsonError&) {
  log::Warning("the account's binding cannot be read and counts as none");
  ClearLoginPlatformInfo();
}

void ThirdPartyLoginManager::UpdateLocalInfo() {
  Util::SetNickName(DataManager::main_info().NickName);
  Util::SetFriendId(DataManager::main_info().friend_id);
}

// ---- Whether it still holds ----

void ThirdPartyLoginManager::RequestCheckLogin(Callback<> ok, Callback<> ng, Callback<> failed) {
  const LoginInfo info = GetLoginInfo();
  if (info.authId.empty()) return ng();
  const auto judge = [ok, ng, platform = info.platform](const ThirdPartyCheckAPI& api) {
    if (!api.resBody.uid.empty()) return ok();
    // The binding is gone before `ng` runs, so whatever that opens finds none. The platform is the
    // one copied when the request was made.
    SignOut(platform);
    ClearLoginPlatformInfo();
    ng();
  };
  Post(ThirdPartyCheckAPI(info.authId, PlatformName(info.platform)), {this, judge}, std::move(failed));
}

void ThirdPartyLoginManager::CheckCredentialState() {
  ISignInHandler* apple = Service<SignInHandlers>().Find(Platform::apple);
  if (!apple || LoginPlatform() != Platform::apple) return;
  apple->CheckCredentialState(GetLoginInfo().authId, {this, &ThirdPartyLoginManager::OnCredentialState});
}

// If the server will not unbind, the game goes on, and the next title asks again.
void ThirdPartyLoginManager::OnCredentialState(ISignInHandler::CredentialState state) {
  using enum ISignInHandler::CredentialState;
  // The answer may come after the binding has changed, so the platform is looked at again here.
  if (state == Authorized || state == Transferred || LoginPlatform() != Platform::apple) return;
  const auto unbind = [this] { Unbind({this, [] { ShowOkNotice(Localized("THIRD_PARTY_UNBOUND_TEXT")); }}); };
  ErrorManager::Instance()->InstanceWindow({.func1 = {this, [] { Service<Device>().wants_to_quit = true; }},
                                            .func2 = {this, unbind},
                                            .Button1Text = Localized("THIRD_PARTY_NOT_AUTH_QUIT"),
                                            .Button2Text = Localized("THIRD_PARTY_NOT_AUTH_UNBIND"),
                                            .Button2Color = WinButtonColor::pink,
                                            .wintext = Localized("THIRD_PARTY_NOT_AUTH_TEXT"),
                                            .titleText = Localized("CONFIRM_TITLE")});
}

// The device forgets the binding only once the server has agreed, so a refused request leaves the
// stored one in place.
void ThirdPartyLoginManager::Unbind(Callback<> success) {
  Post(ThirdPartyUnbindAPI(), {this, [success] {
                                 ClearLoginPlatformInfo();
                                 success();
                               }});
}

}  // namespace velumen

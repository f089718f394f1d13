/*
 * Fills four labels from the binding that ThirdPartyLoginManager has stored, then opens the
 * window. The data is read anew at each Show, so a new binding must be saved before the call.
 */
#include "game/title/account/signin/ThirdPartyLoginCompleteWindow.h"

#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/start/ServerListEnv.h"
#include "game/resources/language/Localized.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"

namespace velumen {
namespace {

const Registered<ThirdPartyLoginCompleteWindow> registered;

/// A relay's address would mean nothing to the player.
bool IsPrivateEmail(std::string_view email) {
  const std::string& relay = Service<ServerListEnv>().APPLE_PRIVATE_EMAIL;
  // The relay must be set before it is searched for, since an empty text would be found in any
  // address and hide them all.
  return !relay.empty() && Contains(email, relay);
}

}  // namespace

void ThirdPartyLoginCompleteWindow::Show(Callback<> closed) {
  closeAction = std::move(closed);
  const ThirdPartyLoginManager::LoginInfo info = ThirdPartyLoginManager::GetLoginInfo();
  emailTitle->SetText(info.platform == Platform::apple ? "Apple ID" : "Google");
  email->SetText(info.email.empty() || IsPrivateEmail(info.email) ? Localized("EMAIL_NOT_VISIBLE_TEXT")
                                                                  : info.email);
  nickName->SetText(info.nickName);
  friendId->SetText(info.friendId);
  Open();
}

}  // namespace velumen

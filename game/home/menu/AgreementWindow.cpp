/*
 * Shows one of two legal texts as a web page inside a dialog window. The title is set first, and
 * the page is loaded from the callback handed to the window's `Open`.
 */
#include "game/home/menu/AgreementWindow.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/start/ServerList.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/web/QxWebView.h"

namespace velumen {
namespace {

const Registered<AgreementWindow> registered;

std::string PageName(AgreementType type) {
  if (type == AgreementType::PrivacyPolicy) return "privacy_policy";
  // A stored page name takes the place of the default terms page; the privacy policy has no such
  // override.
  const std::string current_terms = Util::LoadString(PPKeys::ServiceTermHtml);
  return current_terms.empty() ? "terms_of_service" : current_terms;
}

}  // namespace

void AgreementWindow::Init(AgreementType type, Callback<> closed) {
  closeAction = std::move(closed);
  titleText->SetKey(type == AgreementType::PrivacyPolicy
                        ? "HOME_GAME_MENU_AGREEMENT_PRIVACY_POLICY_TITLE"
                        : "HOME_GAME_MENU_AGREEMENT_TERMS_OF_MEMBERSHIP_TITLE");
  Node().Find<QxWindow>()->Open(
      {this, [this, type] { webView->Open(Util::GetURLFromHTMLName("oshirase/" + PageName(type))); }});
}

void AgreementWindow::CloseWindow() {
  // Emptied before it is called, so a second close cannot tell the caller again.
  std::exchange(closeAction, {})();
  Node().Find<QxWindow>()->Dismiss();
}

}  // namespace velumen

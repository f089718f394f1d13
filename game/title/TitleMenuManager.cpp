/*
 * Opens the title's menu and what can be reached from it. The menu closes before a tool, the terms
 * or an outside page comes up, so that it does not stay open beneath them. Only the terms bring it
 * back, through the callback they are given.
 */
#include "game/title/TitleMenuManager.h"

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "game/core/requests/SupportPage.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"
#include "game/home/menu/AgreementWindow.h"
#include "game/title/TitleTool.h"
#include "game/title/account/signin/ISignInHandler.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<TitleMenuManager> registered;

}  // namespace

void TitleMenuManager::OpenMenu() {
  // Looked up at each opening, since the account may have been deleted or taken over since the
  // last one.
  titleMenuButtonGrayout->SetActive(Util::Uid().empty());
  signIn->SetActive(!Service<SignInHandlers>().offered.empty());
  menuWindow->Open();
}

void TitleMenuManager::CloseMenu() { menuWindow->Close(); }

void TitleMenuManager::OpenTool(const std::string& template_name) {
  // OpenTransfer gets here from outside as well, when the menu may not be open.
  if (menuWindow->IsActive()) CloseMenu();
  const Ref<Object> tool = Instantiate(template_name, &Node());
  // The tool is made anew for each use and destroyed through the callback that it is given here.
  tool->Find<TitleTool>()->Open({tool, [tool] { tool->Destroy(); }});
}

void TitleMenuManager::OnClickAgreementButton() {
  CloseMenu();
  Instantiate<AgreementWindow>(&Node())->Init(AgreementType::TermsOfMembership,
                                              {this, &TitleMenuManager::OpenMenu});
}

void TitleMenuManager::OnClickInquiryButton() {
  CloseMenu();
  OpenSupportPage();
}

void TitleMenuManager::OnClickTwitterButton() {
  CloseMenu();
  Service<Device>().OpenInBrowser(Service<ServerListEnv>().SOCIAL_URL);
}

void TitleMenuManager::OnClickOfficialButton() {
  CloseMenu();
  Service<Device>().OpenInBrowser(Service<ServerListEnv>().COMMUNITY_URL);
}

}  // namespace velumen

#include "game/title/TitleMenuManager.h"

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "game/core/ServerListEnv.h"
#include "game/core/SupportPage.h"
#include "game/ui/QxWindow.h"

namespace velumen {
namespace {

const Registered<TitleMenuManager> registered;

}  // namespace

void TitleMenuManager::OpenMenu() { menuWindow->Open(); }

void TitleMenuManager::CloseMenu() { menuWindow->Close(); }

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

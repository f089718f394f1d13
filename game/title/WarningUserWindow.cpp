/*
 * Stops a warned player after the login until the window's button is used.
 */
#include "game/title/WarningUserWindow.h"

#include "game/core/requests/SupportPage.h"
#include "game/data/player/PlayerMainInfo.h"

namespace velumen {
namespace {

const Registered<WarningUserWindow> registered;

}  // namespace

bool WarningUserWindow::CheckWarningUserCode() {
  // Reads the stored player data, so the login's answer must be in there before this is called.
  if (!DataManager::main_info().IsWarningUser()) return false;
  Open();
  return true;
}

void WarningUserWindow::CloseAndGoOn() {
  Close({this, [this] { OnRead.Fire(); }});
}

void WarningUserWindow::Inquire() { OpenSupportPage(); }

}  // namespace velumen

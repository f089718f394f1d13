/*
 * Swaps places with a legal page: it closes when the page opens and reopens from the page's
 * callback.
 */
#include "game/home/menu/SupportWindow.h"

#include "engine/templates/Registered.h"
#include "game/core/requests/SupportPage.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<SupportWindow> registered;

}  // namespace

void SupportWindow::OpenAgreement(AgreementType type) {
  agreement = Instantiate<AgreementWindow>(Node().Parent());
  agreement->Init(type, {this, [this] {
                           // `InnerClose` closes the page too, which leads back here; without the
                           // check, a closing window would open again.
                           if (!IsClosing()) this_win()->Open();
                         }});
  this_win()->Close();
}

void SupportWindow::OpenOtoiawaseWindow() { OpenSupportPage(); }

void SupportWindow::InnerClose() {
  if (agreement) agreement->CloseWindow();
  HomeGameWindow::InnerClose();
}

}  // namespace velumen

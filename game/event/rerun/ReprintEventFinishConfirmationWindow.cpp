/*
 * Leads the player from the window to the event screen, where another re-run can be chosen.
 */
#include "game/event/rerun/ReprintEventFinishConfirmationWindow.h"

#include "game/resources/scenes/LeadTo.h"

namespace velumen {
namespace {

const Registered<ReprintEventFinishConfirmationWindow> registered;

}  // namespace

void ReprintEventFinishConfirmationWindow::OnChangeEventTop() { LeadTo::EventScreen(); }

}  // namespace velumen

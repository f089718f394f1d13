/*
 * Closes on its button and loads the title scene from the callback given to Dismiss, not before
 * dismissing.
 */
#include "game/core/windows/ViolationAccountWindow.h"

#include "engine/templates/Registered.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

const Registered<ViolationAccountWindow> registered;

}  // namespace

void ViolationAccountWindow::OnCloseButton() {
  Dismiss({this, [] { SceneManager::Instance()->LoadScene("Title"); }});
}

}  // namespace velumen

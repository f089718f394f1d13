/*
 * Ties each of two buttons to an action and then to the window's end.
 */
#include "game/ui/widgets/PauseWindow.h"

#include "game/ui/buttons/QxButton.h"

namespace velumen {

const Registered<PauseWindow> registered;

void PauseWindow::Init(Callback<> go_title, Callback<> restart) {
  CloseBy(*goTitleButton, std::move(go_title));
  CloseBy(*RestartButton, std::move(restart));
}

void PauseWindow::CloseBy(QxButton& button, Callback<> action) {
  button.OnClick.Add(this, [this, action = std::move(action)] {
    // Runs first, while the window still stands.
    action();
    Node().Destroy();
  });
}

}  // namespace velumen

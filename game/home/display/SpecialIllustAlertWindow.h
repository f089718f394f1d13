#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Toggle;

/// Says what a special illustration does at home, until the player has asked it not to. It destroys itself.
class SpecialIllustAlertWindow : public QxWindow {
 public:
  static void OpenIfWanted(const Ref<Object>& parent);

 private:
  void CloseWindow();

  Link<Toggle> checkButton{this, "checkButton"};
  Operation close_window{this, "CloseWindow", &SpecialIllustAlertWindow::CloseWindow};
};

}  // namespace velumen

#pragma once

#include "engine/objects/SingletonComponent.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// The account is suspended for breaking the terms of service.
class ViolationAccountWindow : public SingletonComponent<ViolationAccountWindow, QxWindow> {
 public:
  void OnCloseButton();

 private:
  Operation close_button{this, "OnCloseButton", &ViolationAccountWindow::OnCloseButton};
};

}  // namespace velumen

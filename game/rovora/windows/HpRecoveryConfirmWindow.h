#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class ChangeLine;
class Label;
class PresentItem;

/// Asks whether to spend mana stones to go on with a lost battle of a climb. Whoever opens it has seen to it
/// that the player has enough.
class HpRecoveryConfirmWindow : public QxWindow {
 public:
  /// `callBack` comes at once and with true, `cancelCallBack` when the window has closed. `Open` follows.
  void init(Callback<bool> callBack, Callback<> cancelCallBack = {});

 private:
  void OnOkButton();
  void OnCancelButton() { Dismiss(cancelled); }
  void OnTransactionButton();

  Link<Label> descriptionText{this, "descriptionText"};
  Link<PresentItem> stone{this, "stone"};
  Link<ChangeLine> total{this, "total"}, paid{this, "paid"}, free{this, "free"};
  Operation confirm{this, "Confirm", &HpRecoveryConfirmWindow::OnOkButton};
  Operation cancel{this, "Cancel", &HpRecoveryConfirmWindow::OnCancelButton};
  Operation open_legal_page{this, "OpenLegalPage", &HpRecoveryConfirmWindow::OnTransactionButton};
  Callback<bool> confirmed;
  Callback<> cancelled;
};

}  // namespace velumen

#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// Shows whose account it is, before that takes the place of the one on this device.
class TakeOverQuestion : public QxWindow {
 public:
  /// Opens it. `confirm` comes when it begins to close, `cancel` when it has closed.
  void Ask(Callback<> confirm, Callback<> cancel = {});

 private:
  void Confirm();
  void Cancel() { Close(cancelAction); }

  Operation confirm_operation{this, "Confirm", &TakeOverQuestion::Confirm};
  Operation cancel_operation{this, "Decline", &TakeOverQuestion::Cancel};
  Callback<> confirmAction, cancelAction;
};

/// By its rank and mana stones.
class AccountLoginConfirmWindow : public TakeOverQuestion {
 public:
  void Init(const std::string& nickName, int rank, int paidMana, int freeMana);

 private:
  Link<Label> nickNameText{this, "nickNameText"};
  Link<Label> rankText{this, "rankText"};
  Link<Label> paidManaText{this, "paidManaText"};
  Link<Label> freeManaText{this, "freeManaText"};
};

/// By the address of its outside account.
class ThirdPartyLoginConfirmWindow : public TakeOverQuestion {
 public:
  void Init(const std::string& address, const std::string& name);

 private:
  Link<Label> email{this, "email"};
  Link<Label> nickName{this, "nickName"};
};

}  // namespace velumen

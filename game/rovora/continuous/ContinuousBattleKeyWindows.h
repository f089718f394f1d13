#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class ChangeLine;
class Label;
class PresentItem;
struct ContinuousBattlePreScreenData;

/// The keys don't suffice for the gate.
class ContinuousBattleNoKeyWindow : public QxWindow {
 public:
  void InitOpen();

 private:
  Link<PresentItem> key{this, "key"};
};

/// Asks before the keys are spent: the gate's own first, then bought ones.
class ContinuousBattleUseKeyWindow : public QxWindow {
 public:
  void InitOpen(const ContinuousBattlePreScreenData& data, Callback<> callback);

 private:
  void Confirm();

  Link<Label> descriptionText{this, "descriptionText"};
  Link<PresentItem> key{this, "key"};
  Link<ChangeLine> paidKeys{this, "paidKeys"}, freeKeys{this, "freeKeys"};
  Link<Object> buyKeyObject{this, "buyKeyObject"};
  Operation confirm{this, "Confirm", &ContinuousBattleUseKeyWindow::Confirm};
  Callback<> confirmed;
};

}  // namespace velumen

#pragma once

#include "game/data/CharaId.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class ChangeLine;
class Label;
class PresentItem;

/// Asks whether to make tea of a droplet for a wizard, or says that there is none and leads to the shop.
class DropletConfirmWindow : public QxWindow {
 public:
  /// Opens it. `used` comes when the server has taken the droplet and the window has closed.
  void Init(CharaId chara, Callback<> used);

 private:
  void OnOkButton();
  void OnShop();

  Link<PresentItem> itemIcon{this, "item"};
  Link<Label> detailText{this, "detail"};
  Link<ChangeLine> heldLine{this, "held"};
  Link<Object> okButton{this, "okButton"}, shopButton{this, "shopButton"};
  Operation ok{this, "OnOkButton", &DropletConfirmWindow::OnOkButton};
  Operation shop{this, "OnShop", &DropletConfirmWindow::OnShop};

  CharaId charaId{};
  Callback<> callback;
};

}  // namespace velumen

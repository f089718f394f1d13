#pragma once

#include <map>

#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Label;
class PresentItem;

/// Asks before the chosen ingredients go into the party's pot.
class PotConfirmWindow : public QxWindow {
 public:
  /// `ok` comes when it has closed.
  void Init(const std::map<ItemID, int>& ingredients, Callback<> ok);

 private:
  void OnOkButton() { Dismiss(on_ok); }

  Link<CellList> list{this, "list"};
  Link<Object> sheet{this, "windowObject"};
  Operation ok_button{this, "OnOkButton", &PotConfirmWindow::OnOkButton};

  Callback<> on_ok;
};

/// Sells a new pot for coins, so many a month.
class CookwareBuyConfirmWindow : public QxWindow {
 public:
  void Init(ItemID item, Callback<> bought);

 private:
  void OnOkButton();
  Routine Buy();

  Link<PresentItem> icon{this, "icon"};
  Link<Label> itemNameText{this, "itemNameText"}, infoText{this, "infoText"}, limitText{this, "limitText"};
  Link<Label> priceText{this, "priceText"}, useEnText{this, "useEnText"};
  Link<Object> okButtonMask{this, "okButtonMask"};
  Operation ok_button{this, "OnOkButton", &CookwareBuyConfirmWindow::OnOkButton};

  ItemID itemId{};
  Callback<> on_bought;
};

}  // namespace velumen

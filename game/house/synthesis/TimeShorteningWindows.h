/*
 * Declares the dialog that asks before a pot is hurried and the one for too few mana stones. The
 * first reports through a callback, the second leads to the shop by itself.
 */
#pragma once

#include "engine/values/DateTime.h"
#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class ChangeLine;
class Label;
class PresentItem;

/// Asks whether to hurry a pot with `TimeShorteningItem`.
class TimeShorteningConfirmWindow : public QxWindow {
 public:
  // Call it once the window exists; it presents the window itself. `ok` gets the chosen item, and
  // is not called if there is none.
  void Init(TimeSpan remaining, Callback<ItemID> ok);

 private:
  void ShowStones();
  void OnOkButton();
  void OpenTransactionWebview();

  Link<Object> sheet{this, "windowObject"}, stoneGroup{this, "stones"}, okMask{this, "mask"};
  Link<PresentItem> icon{this, "item"};
  Link<Label> description{this, "description"};
  Link<Label> stonesBefore{this, "stonesBefore"}, stonesAfter{this, "stonesAfter"};
  Link<ChangeLine> time{this, "time"}, held{this, "held"};
  Setting<float> heightWithStones{this, "heightWithStones"};
  Operation ok_button{this, "OnOkButton", &TimeShorteningConfirmWindow::OnOkButton};
  Operation legal{this, "OpenTransactionWebview", &TimeShorteningConfirmWindow::OpenTransactionWebview};

  // Chosen in `Init` and kept, so that OK passes on what the player was shown. Empty means that
  // the mask is on and OK does nothing.
  std::optional<ItemID> item;
  Callback<ItemID> okAction;
};

/// There are too few mana stones (ishi); it offers their shop.
class NoManaIshiConfirmWindow : public QxWindow {
 public:
  // `need` is displayed, not compared with the stones held; the caller decides that they fall
  // short.
  void Init(int need);

 private:
  void GoToShop();

  Link<Label> description{this, "description"}, heldCount{this, "heldCount"}, countLine{this, "countLine"};
  Link<Label> useCount{this, "useCount"};
  Operation shop{this, "GoToShop", &NoManaIshiConfirmWindow::GoToShop};
};

}  // namespace velumen

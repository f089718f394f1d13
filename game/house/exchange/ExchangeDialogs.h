#pragma once

#include "game/house/workshop/WorkshopItems.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class ChangeLine;
class ItemRewardTable;
class Label;
class QxButton;

/// How many of one item to sell.
class ItemExchangeCountSelectWindow : public QxWindow {
 public:
  /// `rest_en`: what the rest of the selection brings.
  void Init(ItemID item, int count, std::int64_t rest_en, Callback<ItemID, int> decided);

 private:
  void UpdateWindow();
  void Step(int by);
  void OnResetButton() { Step(-chosen.count); }
  void OnOKButton();

  Link<PresentItem> icon{this, "item"};
  Link<ItemRewardTable> heldRow{this, "held"};
  Link<Label> itemName{this, "itemName"}, price{this, "price"}, countText{this, "chosenCount"};
  Link<ChangeLine> coins{this, "coins"};
  Link<QxButton> resetButton{this, "noneButton"}, minusButton{this, "minus"}, plusButton{this, "plus"};
  Link<QxButton> plus100Button{this, "plus100"}, okButton{this, "okButton"};
  Operation step{this, "Step", &ItemExchangeCountSelectWindow::Step};
  Operation reset{this, "OnResetButton", &ItemExchangeCountSelectWindow::OnResetButton};
  Operation ok{this, "OnOKButton", &ItemExchangeCountSelectWindow::OnOKButton};

  ItemID saveItemID{};
  ExchangeCount chosen;
  Callback<ItemID, int> decideCallback;
};

/// The whole selection once more. It stays open after OK: the trade's answer closes it.
class ItemExchangeConfirmWindow : public QxWindow {
 public:
  void Init(const ExchangeSelection& selection, Callback<> agreed);

 private:
  void OnOKButton() { okAction(); }

  Link<CellList> list{this, "list"};
  Link<Label> getEnText{this, "gain"};
  Operation ok{this, "OnOKButton", &ItemExchangeConfirmWindow::OnOKButton};
  Callback<> okAction;
};

}  // namespace velumen

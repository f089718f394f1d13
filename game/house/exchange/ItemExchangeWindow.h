/*
 * Declares the window that holds a sale while it is being put together: buttons in the template
 * reach its methods by the names given to the `Operation` members, and the selection outlives a
 * change of tab.
 */
#pragma once

#include "engine/time/Routine.h"
#include "game/house/workshop/WorkshopItems.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class ItemExchangeConfirmWindow;
class Label;
class WorkshopTabs;

/// Sells training and mission items for coins (En). The selection spans both tabs.
class ItemExchangeWindow : public QxWindow {
 public:
  /// `closed` comes when it begins to close.
  void Init(Callback<> closed);

 private:
  void OnTabButton(int tab);
  void OpenItemExchangeWindow(const ItemID& item);
  void UpdateWindow(ItemID item, int count);
  void ShowSelection();
  void OnItemExchangeButton();
  Routine OpenGetEnWindow();
  void OnResetButton();
  void OnBackButton();
  void OpenTutorial();

  Link<WorkshopTabs> tabs{this, "tabs"};
  Link<CellList> list{this, "list"};
  Link<Label> exchangeEnText{this, "gain"};
  Link<Object> itemExchangeButtonMask{this, "mask"};
  Operation tab_button{this, "OnTabButton", &ItemExchangeWindow::OnTabButton};
  Operation exchange{this, "OnItemExchangeButton", &ItemExchangeWindow::OnItemExchangeButton};
  Operation reset{this, "OnResetButton", &ItemExchangeWindow::OnResetButton};
  Operation back{this, "OnBackButton", &ItemExchangeWindow::OnBackButton};

  // Starts at -1, which is no tab, so that the first `OnTabButton` isn't taken for a repeated tap.
  int saveTabId = -1;
  // How many of each item are chosen; an item that isn't chosen has no entry, never a 0.
  ExchangeSelection dummyExchangeDict;
  // Set when the confirmation opens, and checked before use, as the window may be gone by then.
  Ref<ItemExchangeConfirmWindow> openedConfirmWindow;
};

}  // namespace velumen

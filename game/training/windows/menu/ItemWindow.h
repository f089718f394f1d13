/*
 * Declares a list of items and the question that follows it, two windows of which one stands in
 * for the other. The owner supplies what to do on closing and on use; the component itself does
 * not change the state of an item.
 */
#pragma once

#include "game/training/model/Records.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Label;
class PresentItem;
}  // namespace velumen

namespace velumen::Ikusei {

/// The items that were brought along, and the question before one is used.
class ItemWindow : public Component {
 public:
  void Initialize(const ItemTable::Info& eventItemInfo, const std::vector<ItemInfo>& itemInfoList,
                  Callback<> onClose, Callback<int> onUse);
  void Open(bool available, const std::vector<ItemStateType>& itemStateList, bool isUsedEventItem);
  /// Whichever of the two is open.
  void Close(Callback<> onFinish = {});

 private:
  Ref<Object> AddRow(const ItemTable::Info& item);
  void OnClickOpenItemUseWindowButton(int number);
  void OnClickItemUseWindowCloseButton();
  void OnClickClose();
  // Reports the number and leaves the question open; it goes away when the owner calls Close.
  void OnClickUse() { onUse(asked_number); }

  Link<QxWindow> window{this, "listWindow"};
  Link<Object> sheet{this, "sheet"};
  Link<Object> rowParent{this, "rowParent"};
  // Copied by AddRow for each item and for the event item.
  TemplateLink row{this, "row"};
  Link<Object> itemUnavailableText{this, "itemUnavailableText"};
  Link<Object> noItemText{this, "noItemText"};
  Link<QxWindow> itemUseWindow{this, "itemUseWindow"};
  Link<PresentItem> itemUseWindowIcon{this, "itemUseWindowIcon"};
  Link<Label> itemUseWindowItemName{this, "itemUseWindowItemName"};
  Link<Label> itemUseWindowItemDesc{this, "itemUseWindowItemDesc"};
  Operation close{this, "CloseList", &ItemWindow::OnClickClose};
  Operation back{this, "BackToList", &ItemWindow::OnClickItemUseWindowCloseButton};
  Operation use{this, "Use", &ItemWindow::OnClickUse};

  // Same length and order as rows, so number - 1 finds both the item and its row.
  std::vector<ItemTable::Info> items;
  std::vector<Ref<Object>> rows;
  // Empty when there is no event item, which Open checks before using it.
  Ref<Object> eventRow;
  Callback<> onClose;
  Callback<int> onUse;
  // 0 until a question is first asked, then from 1 to the number of items.
  int asked_number = 0;
};

}  // namespace velumen::Ikusei

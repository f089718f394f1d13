#pragma once

#include "game/data/tables/rewards/ItemTypeTable.h"
#include "game/home/HomeGameWindow.h"

namespace velumen {

class CellList;
class Label;
class PresentItem;
class QxTabButton;

/// One item of the item box, with its count and its last day.
class RewardItem_Data : public Component {
 public:
  void Show(ItemID id);

 private:
  Link<PresentItem> item{this, "item"};
  Link<Label> Item_Use_LimitObj{this, "Item_Use_LimitObj"};
};

/// The item box: what the player holds, on five tabs. A tap on an item opens its `ItemDescription`.
class ItemWin : public HomeGameWindow {
 public:
  void OnTabButton(int tabId);

 private:
  void Init() override;
  void ChangeTab(ItemTab tab);
  void OpenDescription(ItemID id);
  void UpdateItemCounts();
  void OnIndoorTrainiingButton();

  Links<QxTabButton> tabImages{this, "tab"};
  Link<CellList> list{this, "list"};
  Link<Object> indoorTrainingButton{this, "indoorTrainingButton"};
  Link<Object> indoorTrainingButtonMask{this, "indoorTrainingButtonMask"};
  /// The list is this high, and that much less above the button.
  Setting<float> listHeight{this, "listHeight"};
  Setting<float> buttonRoom{this, "buttonRoom"};
  Operation on_tab{this, "OnTabButton", &ItemWin::OnTabButton};
  Operation on_indoor{this, "OnIndoorTrainiingButton", &ItemWin::OnIndoorTrainiingButton};

  ItemTab activeTab = ItemTab::none;
};

}  // namespace velumen

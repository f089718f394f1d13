#pragma once

#include <memory>

#include "engine/templates/Link.h"
#include "game/training/prep/items/ItemSelectSetData.h"

namespace velumen {

class Label;
class PresentItem;
class QxButton;

/// A place for one item, 88 square. A long press tells about the item.
class ItemSelectIcon : public Component {
 public:
  /// `ItemID::none` empties it. With a key it is greyed, and that says why.
  void SetItem(ItemID id, std::string_view trouble_key = {});

  Link<QxButton> Button{this, "button"};

  void Build() override;

 private:
  Link<PresentItem> item{this, "item"};
  Link<Object> emptyFrame{this, "emptyFrame"};
  Link<Object> grayOut{this, "grayOut"};
  Link<Label> statusText{this, "statusText"};
  ItemID shown = ItemID::none;
};

/// The three slots of a set of items under the arrows that change the set.
class ItemSelectSetView : public Component {
 public:
  /// It follows the data from now on. Unless it `tells_trouble`, a slot whose item can't come along looks
  /// empty.
  void Init(std::shared_ptr<ItemSelectSetData> data, bool tells_trouble, Callback<int> onItemButton);

  Links<ItemSelectIcon> itemIcon{this, "itemIcon"};

 private:
  void Redraw();
  void ChangeSet(int step) { setData->ChangeSet(step); }

  Link<Label> currentSetText{this, "currentSetText"};
  Operation change_set{this, "ChangeSet", &ItemSelectSetView::ChangeSet};
  std::shared_ptr<ItemSelectSetData> setData;
  bool isSelectWindow = false;
};

/// The items for a run or a mission, on night paper, 272 × 152. A tap on a slot opens the `ItemSelectWin`.
class ItemSelectSet : public Component {
 public:
  /// `itemChangeCallback` comes after every change.
  void Init(ItemType itemType, ResinId resinId, Callback<const ItemSelectSetData::Items&> itemChangeCallback,
            const Ref<Object>& windowParent);
};

}  // namespace velumen

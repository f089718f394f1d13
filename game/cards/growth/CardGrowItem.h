#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Label;
class PresentItem;
class QxButton;

/// One growth item: how many are held, and how many are chosen.
class CardGrowItem : public Component {
 public:
  void Init(ItemID id);
  /// `selectNum`: its place among the chosen items.
  void SetUseItemCount(int count, int selectNum);

  ItemID itemId = ItemID::none;
  Link<QxButton> minusButton{this, "minus"}, plusButton{this, "plus"}, maxButton{this, "most"};
  Link<Object> selectCountObj{this, "countBox"};

 private:
  Link<PresentItem> itemIcon{this, "item"};
  Link<Label> itemNameText{this, "itemName"}, itemEffectText{this, "itemEffect"}, itemCountText{this, "held"};
  Link<Label> itemSelectCountText{this, "chosen"}, selectItemNumText{this, "number"};
  Link<Object> selectFrame{this, "chosenFrame"};
};

}  // namespace velumen

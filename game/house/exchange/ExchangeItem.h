#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Label;
class PresentItem;

/// An item in the exchange's lists, with how many of it are chosen.
class ExchangeItem : public Component {
 public:
  void SetItemInfo(ItemID item, int selected);
  /// In the confirmation: only what is sold.
  void SetSold(ItemID item, int selected);

 private:
  void UpdateCount(int selected);

  Link<PresentItem> cell{this, "cell"};
  Link<Object> selectFrame{this, "selectFrame"}, selectCount{this, "selectCount"};
  Link<Label> endDate{this, "endDate"};
};

}  // namespace velumen

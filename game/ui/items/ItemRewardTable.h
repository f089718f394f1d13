#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

/// A `ChangeLine` that shows how many of an item the player holds, and will hold after an exchange or purchase.
class ItemRewardTable : public Component {
 public:
  void SetRewardItemTable(ItemID id, int amount_per_unit);
  void ChangeRewardItemNum(int select_count);

 private:
  ItemID item{};
  int actual_posses_count = 0;
  int add_value = 0;
};

}  // namespace velumen

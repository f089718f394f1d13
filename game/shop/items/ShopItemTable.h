#pragma once

#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/shop/common/Ware.h"
#include "game/shop/items/ItemWares.h"
#include "game/ui/deals/ShopDialog.h"

namespace velumen {

/// The row of one product of an item shop.
class ShopItemTable : public WareRow {
 public:
  void SetWindow(ItemShopSetId product, const Counter& at);

 private:
  void Fill();
  /// The counter, with this row among those who hear of a purchase.
  Counter OwnCounter();
  void OnItemIconButton() override;
  void OnBuyButton() override;
  void OnSugarSelectButton();

  Link<Object> SugarSelectButton{this, "sugarButton"};
  Operation choose_sugar{this, "ChooseSugar", &ShopItemTable::OnSugarSelectButton};
  ItemShopSetId id{};
  int IdIndex = 0;  ///< of the cost item with which it is paid
  Counter counter;
};

/// Asks with which of the five sugars to pay.
class SugarList : public ShopDialog {
 public:
  void Init(const std::vector<ItemID>& sugars, Callback<int> chosen);

 private:
  Link<Object> row{this, "sugars"};
};

}  // namespace velumen

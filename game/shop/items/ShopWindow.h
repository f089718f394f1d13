#pragma once

#include <vector>

#include "engine/templates/Link.h"
#include "game/data/Ids.h"
#include "game/data/tables/shops/ItemShopTables.h"
#include "game/shop/common/Stall.h"
#include "game/shop/items/ItemWares.h"

namespace velumen {

class Purse;

/// The list of the shops that are paid with items; the menu opens it.
class ShopListWindow : public Stall {
 private:
  void Init() override;
  void SetBanner(const ItemShopBannerTable::Info& shop, const Ref<Object>& list);
  void SelectBanner(int shop_id);
};

/// One item shop.
class ShopWindow : public Stall {
 public:
  void OpenShop(int id);

 protected:
  void ShowWares(const Counter& at, int of_shop);

 private:
  void UpdateText();

  Link<Purse> purse{this, "purse"};
  int shop_id = 0;
  std::vector<ItemID> currencies;
};

/// The shop with a button of its own on the main screen.
class SpecialShopWindow : public ShopWindow {
 private:
  void Init() override;
};

}  // namespace velumen

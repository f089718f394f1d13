#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "game/data/Ids.h"
#include "game/shop/common/Ware.h"
#include "game/shop/items/ItemWares.h"

namespace velumen {

class ItemRewardTable;

/// Describes one product of an item shop, and buys it.
class ShopDescriptionWindow : public WareSheet {
 public:
  /// Its button leads on to the purchase.
  void OpenDetail(ItemShopSetId product, int cost_index, const Counter& from);
  /// If the player has no room for even one, it says so and is gone.
  void OpenPurchase(ItemShopSetId product, int cost_index, const Counter& from);

 private:
  bool SetShopMode();
  void ShowOfferPeriod();
  void CountChanged() override;
  void OnOkButton() override;

  ItemShopSetId id{};
  int IdIndex = 0;
  Counter counter;
  bool buyflag = false;
  std::vector<Ref<ItemRewardTable>> reward_item_sets;
};

/// Buys one voice, or one pack of them, and offers the way to the voice player.
class LimitedVoiceShopBuyWindow : public WareSheet {
 public:
  void Init(ItemShopSetId product, Callback<> bought);

 private:
  void OnOkButton() override;

  ItemShopSetId id{};
  Callback<> on_bought;
};

/// Whether it has the window for voices.
bool IsVoiceWare(ItemShopSetId product);
/// The window for one of those: a pack has the voice player's own.
void OpenVoicePurchase(ItemShopSetId product, const Ref<Object>& parent, Callback<> bought);

}  // namespace velumen

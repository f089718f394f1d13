#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/Ids.h"

namespace velumen {

// Purchases that are paid with items. The shop reads the server's warnings in its success callback.

struct ItemBuyApi : Endpoint, dont_retry_api {
  /// `count` of that product, each for `single_price` of the item.
  ItemBuyApi(ItemShopSetId id, int count, ItemID item_id, int single_price);
  void SetResponse(const Json& answer) override;

  std::vector<int> warning_code;
};

/// In a shop of a past event.
struct ArchiveItemBuy : Endpoint, dont_retry_api {
  ArchiveItemBuy(ArchiveShopItemId id, int count)
      : Endpoint("game/archiveItemBuy", {{"archive_shop_item_id", id}, {"count", count}}) {}
  void SetResponse(const Json& answer) override;

  std::vector<int> WarningCodes;
};

}  // namespace velumen

#pragma once

#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/data/RewardInfo.h"
#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/tables/shops/ItemShopTables.h"
#include "game/shop/common/Ware.h"

namespace velumen {

/// The shops that the code knows by their ids. Up to `kLastMonthly` they are restocked each month.
namespace ShopId {
inline constexpr int kStones = 2, kSugar = 3, kLastMonthly = 4, kEvent = 5, kVoicePacks = 6,
                     kCollaboration = 7, kArchive = 8, kFirstSpecial = 1000, kFirstPremium = 2000,
                     kMoreStones = 10000;
}

/// The banners of the shop list, from the top.
std::vector<ItemShopBannerTable::Info> ListedShops();
/// The player's records of that shop's products. One whose prizes no table knows is left out.
std::vector<ItemShopInfo::Info> SalesOf(int shop_id);

std::vector<RewardInfo> PrizesOf(ItemShopSetId id);
/// `cost_index`: with which of its cost items it is paid.
Ware WareOf(ItemShopSetId id, int cost_index);
/// A background, title, piece of music or voice that the player has already.
bool IsOwnedAlready(ItemShopSetId id);
/// How many of it the player can take before an item passes its limit.
int RoomForWare(ItemShopSetId id);
/// "10000燈幣" becomes "10,000燈幣".
std::string WithGroupedCoins(const std::string& name, const std::string& unit);

/// From where a product is bought.
struct Counter {
  int shop_id = 0;  ///< 0 in the special shop
  bool is_special = false;
  Ref<Object> windows;
  Callback<> bought;
};

}  // namespace velumen

/*
 * Spreads one answer over four stores of player data, so that items, draws, selective draws and
 * the item shop change together.
 */
#include "game/gacha/selective/GachaOpenAPI.h"

#include "game/data/player/MyItem.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/player/shops/SelectiveGachaInfo.h"

namespace velumen {

void GachaOpenAPI::SetResponse(const Json& answer) {
  DataManager::my_item().UpdateItemInfo(answer);
  DataManager::gacha_info().UpdateInfo(answer);
  DataManager::selective_gacha_info().UpdateInfo(answer);
  // The shop is built anew, so nothing of its former state stays.
  DataManager::item_shop_info() = ItemShopInfo(answer);
}

}  // namespace velumen

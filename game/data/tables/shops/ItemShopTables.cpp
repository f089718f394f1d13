/*
 * Loads the products of the item shop and the banners of its shops, and finds products by set or
 * by the reward group they give. A product points to its banner through shop_id. Whether a shop is
 * open to the player is not decided from these rows but by the player's own shop data.
 */
#include "game/data/tables/shops/ItemShopTables.h"

#include <algorithm>

#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<ItemShopTable> registered_item_shop;
const RegisterTable<ItemShopBannerTable> registered_item_shop_banner;

}  // namespace

void ItemShopTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .id = row[0],
        .tab = row[2],
        .reward_groupId = row[3],
        .cost_item = row[4],
        .price = row[5],
        .name = row[6],
        .mini_description = row[7],
        .description = row[8],
        .startTime = row[10].TolerantDate(),
        .endTime = row[11].TolerantDate(),
        .shop_id = row[13].MayBeAbsent(),
    };
  });
}

const ItemShopTable::Info& ItemShopTable::GetSingleSet(ItemShopSetId id) const { return rows.Get(id); }

const ItemShopTable::Info& ItemShopTable::GetInfo(RewardGroupId group) const {
  // The map is keyed by set, so this walks through the products; GetPrice depends on it too, and
  // gets the price of the first match.
  return FirstWhere(rows, Is(&Info::reward_groupId, group));
}

void ItemShopBannerTable::Read(const CSV& csv) {
  // Any text but "0" in column 4 marks a special shop, even an empty cell.
  rows.Read(csv.Enabled(1), [](SingleRow row) {
    return Info{
        .id = row[0],
        .no = row[2],
        .thumb = row[3],
        .special_shop = row[4].Text() != "0",
        .days_left_color = row[5].MayBeAbsent(),
        .multiple_event_id = row[6].Optional(),
    };
  });
}

std::vector<ItemShopBannerTable::Info> ItemShopBannerTable::GetList() const {
  // Sorts a copy, so the table keeps its own order. Banners with the same number stay in table
  // order: numbers 1, 3, 3 come out as 3, 3, 1 with the two 3s as they stood.
  std::vector<Info> banners(rows.begin(), rows.end());
  std::ranges::stable_sort(banners, std::greater{}, &Info::no);
  return banners;
}

int ItemShopBannerTable::GetSpecialShopId() const { return FirstWhere(rows, &Info::special_shop).id; }

bool ItemShopBannerTable::Exists(int shop_id) { return DataManager::item_shop_info().HasShop(shop_id); }

}  // namespace velumen

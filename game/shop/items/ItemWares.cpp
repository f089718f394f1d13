/*
 * Answers what the item shops list and sell, and how far the player can still buy it. Products are
 * named by their set id, from which the table row and then the prizes of its reward group are
 * found. SalesOf drops products without a cost item or without prizes. WareOf and IsOwnedAlready
 * depend on that, since they read the first prize and throw if there is none.
 */
#include "game/shop/items/ItemWares.h"

#include <algorithm>
#include <optional>

#include "engine/values/Strings.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardType.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/BackgroundInfo.h"
#include "game/data/player/home/BgmInfo.h"
#include "game/data/player/home/ShougouInfo.h"
#include "game/data/player/shops/ArchiveShopInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const ItemShopTable::Info& ProductRow(ItemShopSetId id) {
  return DataManager::item_shop_table().GetSingleSet(id);
}

bool IsReplayListed(const ItemShopBannerTable::Info& shop) {
  const EventInfo& events = DataManager::event_info_list();
  // One reason is enough: the shop belongs to no replay event, its event is the current one, its
  // event is completed, or a product of the shop carries the selected flag.
  return shop.multiple_event_id == MultipleReplayEventId::none ||
         shop.multiple_event_id == events.GetMultipleReplayId() ||
         events.IsCompletedMultipleReplayEvent(shop.multiple_event_id) ||
         std::ranges::any_of(SalesOf(shop.id), &ItemShopInfo::Info::multiple_replay_selected_flag);
}

}  // namespace

std::vector<ItemShopBannerTable::Info> ListedShops() {
  std::vector<ItemShopBannerTable::Info> shops = DataManager::item_shop_banner_table().GetList();
  // The table's last row becomes the top banner.
  std::ranges::reverse(shops);
  std::erase_if(shops, [](const ItemShopBannerTable::Info& shop) {
    // The archive's banner depends on its own time check alone. The tests below are not applied to
    // it.
    if (shop.id == ShopId::kArchive)
      return !DataManager::user_archive_shop_info().CheckActiveTimeArchiveShopItem();
    return shop.special_shop || !ItemShopBannerTable::Exists(shop.id) || !IsReplayListed(shop);
  });
  return shops;
}

std::vector<ItemShopInfo::Info> SalesOf(int shop_id) {
  std::vector<ItemShopInfo::Info> sales = DataManager::item_shop_info().GetSetList();
  std::erase_if(sales, [&](const ItemShopInfo::Info& sale) {
    const ItemShopTable::Info& product = ProductRow(sale.id);
    return product.shop_id != shop_id || product.cost_item.empty() || PrizesOf(sale.id).empty();
  });
  return sales;
}

std::vector<RewardInfo> PrizesOf(ItemShopSetId id) {
  return DataManager::reward_group_table().GetInfo(ProductRow(id).reward_groupId).info;
}

// `cost_index` must lie within the product's cost items, or `at` throws. The price is the same
// number whichever cost item is chosen.
Ware WareOf(ItemShopSetId id, int cost_index) {
  const ItemShopTable::Info& product = ProductRow(id);
  const std::vector<RewardInfo> prizes = PrizesOf(id);
  // The first prize alone decides whether the name is treated as an amount of coins.
  const bool is_coins = prizes.at(0).type == RewardType::item && prizes[0].id == ToInt(Util::en);
  return {
      .name = is_coins
                  ? WithGroupedCoins(product.name, Localized("HOME_GAME_MENU_SHOP_DESCRIPTION_ITEM_EN_NAME"))
                  : product.name,
      .mini_description = product.mini_description,
      .description = product.description,
      .icon = WareIcon(prizes, ToInt(id)),
      .currency = product.cost_item.at(cost_index),
      .price = product.price,
      .left = DataManager::item_shop_info().GetSingleSet(id).left_num,
  };
}

bool IsOwnedAlready(ItemShopSetId id) {
  // In a mixed group the later prizes are not looked at.
  const RewardInfo prize = PrizesOf(id).at(0);
  switch (prize.type) {
    case RewardType::background:
      return DataManager::background_info().HasBackground(BackgroundId{prize.id});
    case RewardType::title:
      return DataManager::shougou_info().HasTitle(ShougouId{prize.id});
    case RewardType::bgm:
      return DataManager::bgm_info().HasBgm(BgmId{prize.id});
    case RewardType::phonograph_voice:
      // A voice counts as owned once no purchase of it is left, so this follows the shop's record
      // and not a list of voices.
      return DataManager::item_shop_info().GetSingleSet(id).left_num == 0;
    default:
      return false;
  }
}

int RoomForWare(ItemShopSetId id) {
  int room = Ware::kUnlimited;
  for (const RewardInfo& prize : PrizesOf(id)) {
    // Prizes that aren't items set no bound, so a product without item prizes has room for
    // kUnlimited. Skipping counts below 1 also keeps the division below from dividing by zero.
    if (prize.type != RewardType::item || prize.count < 1) continue;
    const ItemID item{prize.id};
    // With a limit of 999, 990 held and 4 per purchase, 9 / 4 gives room for 2. The tightest item
    // decides. Someone at or over a limit gets 0 or less, so callers should test for less than 1.
    room = std::min(
        room, (DataManager::item_table().GetInfo(item).max_num - DataManager::my_item().GetitemCount(item)) /
                  prize.count);
  }
  return room;
}

std::string WithGroupedCoins(const std::string& name, const std::string& unit) {
  // For "10000燈幣" with the unit "燈幣", the part before the unit parses as 10000 and is written as
  // "10,000". If the unit is absent or the part before it is no number, the name comes back
  // unchanged.
  const std::size_t digits = name.find(unit);
  const std::optional<int> amount =
      digits == std::string::npos ? std::nullopt : TryParseInt(name.substr(0, digits));
  return amount ? Util::Get3DigitSring(*amount) + name.substr(digits) : name;
}

}  // namespace velumen

/*
 * Works out what the archive shops sell, at what price, and whether the player can still buy it. A
 * table row with a chapter id is a story: with an episode id it is that one episode, with episode
 * id 0 the whole chapter. Rows without a chapter id are prize groups. Nothing is kept between
 * calls, so price, ownership and stock follow the player's records as soon as these change.
 */
#include "game/shop/archive/ArchiveWares.h"

#include <algorithm>

#include "engine/values/OrderedMap.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/RewardDisplay.h"
#include "game/data/RewardInfo.h"
#include "game/data/RewardType.h"
#include "game/data/player/home/BackgroundInfo.h"
#include "game/data/player/shops/ArchiveShopInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/rewards/RewardGroupTable.h"

namespace velumen {
namespace {

std::vector<RewardInfo> ArchivePrizes(const ArchiveShopItemTable::Info& row) {
  return DataManager::reward_group_table().GetInfo(row.RewardGroupId).info;
}

/// Of a story: the products of its episodes that the player can't read yet.
std::vector<ArchiveShopItemTable::Info> LockedEpisodes(const ArchiveShopItemTable::Info& story) {
  // An episode's row stands for itself, while a chapter's row is replaced by the product rows
  // found for that chapter.
  auto episodes = story.EventScenarioId != 0
                      ? std::vector{story}
                      : DataManager::archive_shop_item_table().GetScenarioListByEventScenarioChapterId(
                            story.EventScenarioChapterId);
  std::erase_if(episodes, [](const ArchiveShopItemTable::Info& episode) {
    return DataManager::scenario_select_info().EventStoryIsUnlocked(episode.EventScenarioId);
  });
  return episodes;
}

}  // namespace

int ArchiveWare::GetPrice() const {
  // Prize groups and single episodes cost what their row says, even when the episode is already
  // unlocked.
  if (!IsStory() || row.EventScenarioId != 0) return row.Price;
  int sum = 0;
  // With episodes at 100, 100 and 150 and the first one unlocked, the chapter costs 250. With none
  // locked it costs 0. The chapter row's own Price is not used.
  for (const ArchiveShopItemTable::Info& episode : LockedEpisodes(row)) sum += episode.Price;
  return sum;
}

bool ArchiveWare::IsOwned() const {
  if (IsStory()) return LockedEpisodes(row).empty();
  // The first prize decides, and a background is the one kind that can count as owned here. The
  // group must not be empty, or `at` throws; ArchiveWaresOf leaves such rows out.
  const RewardInfo prize = ArchivePrizes(row).at(0);
  return prize.type == RewardType::background &&
         DataManager::background_info().HasBackground(BackgroundId{prize.id});
}

int ArchiveWare::Left() const {
  const ArchiveShopInfo::Info* record =
      FindOrNull(DataManager::user_archive_shop_info().ArchiveItemDict(), row.ArchiveShopItemId);
  // Without a record nothing is left. A Limit above kUnlimited is cut to it, so that IsLimited is
  // false and no count is shown.
  return record ? std::min(record->Limit, Ware::kUnlimited) : 0;
}

Ware ArchiveWare::Shown() const {
  return {
      .name = row.Name,
      .mini_description = row.MiniDescription,
      .description = row.Description,
      .icon = IsStory()
                  ? DataManager::RewardSpriteNames{row.EventScenarioId != 0 ? Util::event_scenario_reward
                                                                            : Util::event_scenario_all_reward}
                  : WareIcon(ArchivePrizes(row), ToInt(row.ArchiveShopItemId)),
      .currency = row.ConsumeItemId,
      .price = GetPrice(),
      .left = Left(),
  };
}

std::vector<ArchiveWare> ArchiveWaresOf(ArchiveShopId shop) {
  std::vector<ArchiveWare> wares;
  for (const ArchiveShopItemTable::Info& row :
       DataManager::archive_shop_item_table().GetArchiveShopItemInfos(shop)) {
    const ArchiveWare ware{row};
    // Stories may lack prizes, since their icon and ownership don't depend on them. Prize groups
    // need at least one.
    if (DataManager::user_archive_shop_info().CheckActiveTimeArchiveShopItem(row.ArchiveShopItemId) &&
        (ware.IsStory() || !ArchivePrizes(row).empty()))
      wares.push_back(ware);
  }
  return wares;
}

bool IsSoldOut(ArchiveShopId shop) {
  // A shop with no products at all also counts as sold out.
  return std::ranges::none_of(ArchiveWaresOf(shop), &ArchiveWare::IsOnSale);
}

std::vector<ArchiveShopTable::Info> OpenArchiveShops() {
  std::vector<ArchiveShopTable::Info> shops;
  for (const ArchiveShopId id : DataManager::user_archive_shop_info().GetActiveTimeArchiveShopIdList())
    shops.push_back(DataManager::archive_shop_table().GetShopInfo(id));
  // Pairs compare the sold-out flag first, and false comes before true. Shops with orders 1, 2 and
  // 3, of which the first is sold out, stand as 2, 3, 1.
  std::ranges::stable_sort(
      shops, {}, [](const auto& shop) { return std::pair(IsSoldOut(shop.archiveShopId), shop.order); });
  return shops;
}

}  // namespace velumen

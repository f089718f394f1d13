/*
 * Keeps the player's archive shop products by id and tells which are on sale now. The constructor
 * passes each product of the user's data to UpdateArchiveShopInfo, which can also take later
 * records one by one. The queries share IsActive, which looks at the sale period alone and not at
 * the purchases left.
 */
#include "game/data/player/shops/ArchiveShopInfo.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/AnswerReaders.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/shops/ArchiveShopTables.h"

namespace velumen {
namespace {

bool IsActive(const ArchiveShopInfo::Info& product) {
  // The first and the last moment both belong to the period.
  return InPeriod(product.StartTime, product.EndTime, Including::BothEnds);
}

}  // namespace

ArchiveShopInfo::ArchiveShopInfo(const Json& user) {
  for (const Json& product : DataManager::OptionalItems(user, "archive_shop")) UpdateArchiveShopInfo(product);
}

void ArchiveShopInfo::UpdateArchiveShopInfo(const Json& product) {
  const Json* limit = product.Find("limit");
  // Whatever is absent does not restrict: no limit means unlimited, and a missing start or end
  // leaves that side open.
  const Info info{
      .ArchiveShopItemId = ArchiveShopItemId{ParseInt(product["archive_shop_item_id"].ToText())},
      .Limit = limit ? ParseInt(limit->ToText()) : kUnlimited,
      .StartTime = product.Get("start_time", DateTime::Min()),
      .EndTime = product.Get("end_time", DateTime::Max()),
  };
  // A known id is overwritten as a whole, so absent fields do not keep their earlier values.
  products[info.ArchiveShopItemId] = info;
}

bool ArchiveShopInfo::CheckActiveTimeArchiveShopItem() const {
  return std::ranges::any_of(products, [](const auto& product) { return IsActive(product.second); });
}

bool ArchiveShopInfo::CheckActiveTimeArchiveShopItem(ArchiveShopItemId id) const {
  const Info* product = FindOrNull(products, id);
  // An unknown id counts as not on sale.
  return product && IsActive(*product);
}

std::vector<ArchiveShopId> ArchiveShopInfo::GetActiveTimeArchiveShopIdList() const {
  std::vector<ArchiveShopId> shops;
  for (const auto& [id, product] : products) {
    const ArchiveShopId shop =
        DataManager::archive_shop_item_table().GetArchiveShopItemInfo(id).ArchiveShopId;
    // Several products can belong to one shop, so a shop already listed is passed over; those
    // without a shop are left out.
    if (IsActive(product) && shop != ArchiveShopId::none && !std::ranges::count(shops, shop))
      shops.push_back(shop);
  }
  return shops;
}

}  // namespace velumen

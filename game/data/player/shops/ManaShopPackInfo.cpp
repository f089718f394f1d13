/*
 * Reads the stone shop's part of an answer and spreads it over several records. ReadManaShop is
 * the entry point and sets the order in which they are filled.
 */
#include "game/data/player/shops/ManaShopPackInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"
#include "game/data/player/shops/PurchaseAllowance.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/shops/ManaShopTables.h"

namespace velumen {

// Entries that are not objects are skipped. A pack without an end gets DateTime::Max(), which also
// puts it last in the order of CheckNotification.
ManaShopPackInfo::ManaShopPackInfo(const Json& packs) {
  for (const Json& pack : packs.Items()) {
    if (!pack.IsObject()) continue;
    list.push_back({pack.Get("shop_pack_id", 0), pack.Get("limit", 0), pack.Get("rankup", 0),
                    DataManager::GetDateTimeFromJsonData(pack, "start_time"),
                    DataManager::GetDateTimeFromJsonData(pack, "end_time", DateTime::Max())});
  }
}

// Parses into a temporary, so the packs on sale in list stay as they are. Packs with the same end
// are ordered by Id.
void ManaShopPackInfo::CheckNotification(const Json& packs) {
  notificationList = ManaShopPackInfo(packs).list;
  std::ranges::sort(notificationList, {}, [](const Info& pack) { return std::pair(pack.end_time, pack.Id); });
}

ManaShopPackInfo::Info ManaShopPackInfo::GetSingleInfo(int id) const {
  return FirstWhere(list, Is(&Info::Id, id));
}

ManaShopPackInfo::Info ManaShopPackInfo::GetSingleNotificationInfo(int id) const {
  return FirstWhere(notificationList, Is(&Info::Id, id));
}

NextPackInfo::NextPackInfo(const Json& shop) {
  const Json* next = shop.Find("next_packs");
  if (!next) return;
  if (const Json* pack = next->Find("rankup"))
    rank_up = RankUpInfo{pack->Get<int>("shop_pack_id"), pack->Get<int>("rank")};
  if (const Json* pack = next->Find("archive"))
    archive = ArchiveInfo{pack->Get<int>("shop_pack_id"), pack->Get<int>("remaining_login_day")};
}

void DataManager::ReadManaShop(const Json& shop) {
  if (shop.Find("credit")) purchase_allowance().UpdateCredit(shop);
  mana_shop_table().SetManaInfo(OptionalItems(shop, "items"));
  // This replaces the whole record, its notificationList included, so CheckNotification must come
  // after it.
  if (const Json* packs = shop.Find("packs")) mana_shop_pack_info() = ManaShopPackInfo(*packs);
  next_pack_info() = NextPackInfo(shop);
  // Has to follow SetManaInfo, because ValidPassesInfo looks up each pass's product type in that
  // table.
  valid_passes_info() = ValidPassesInfo(shop);
}

}  // namespace velumen

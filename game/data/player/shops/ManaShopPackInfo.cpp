#include "game/data/player/shops/ManaShopPackInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"

namespace velumen {

ManaShopPackInfo::ManaShopPackInfo(const Json& packs) {
  for (const Json& pack : packs.Items()) {
    if (!pack.IsObject()) continue;
    list.push_back({pack.Get("shop_pack_id", 0), pack.Get("limit", 0), pack.Get("rankup", 0),
                    DataManager::GetDateTimeFromJsonData(pack, "start_time"),
                    DataManager::GetDateTimeFromJsonData(pack, "end_time", DateTime::Max())});
  }
}

void ManaShopPackInfo::CheckNotification(const Json& packs) {
  notificationList = ManaShopPackInfo(packs).list;
  std::ranges::sort(notificationList, {}, [](const Info& pack) { return std::pair(pack.end_time, pack.Id); });
}

}  // namespace velumen

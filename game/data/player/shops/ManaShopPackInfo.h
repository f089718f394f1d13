#pragma once

#include <span>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"

namespace velumen {

class Json;

/// The packs that the stone shop offers this player for a time, such as after a rank-up.
class ManaShopPackInfo {
 public:
  struct Info {
    int Id = 0;
    int limit = 0;
    int rankup = 0;  ///< 1 for a rank-up pack
    DateTime start_time;
    DateTime end_time;
  };

  ManaShopPackInfo() = default;
  /// Of the list "packs".
  explicit ManaShopPackInfo(const Json& packs);

  std::span<const Info> GetInfo() const { return list; }

  /// The packs that have just come on sale, in place of those that were to be announced.
  void CheckNotification(const Json& packs);
  /// The one that ends first comes first.
  const std::vector<Info>& GetNotificationInfo() const { return notificationList; }
  void ClearNotification() { notificationList.clear(); }

 private:
  std::vector<Info> list;
  std::vector<Info> notificationList;
};

namespace DataManager {
inline ManaShopPackInfo& mana_shop_pack_info() { return Record<ManaShopPackInfo>(); }
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include <optional>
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
  Info GetSingleInfo(int id) const;
  Info GetSingleNotificationInfo(int id) const;

  /// The packs that have just come on sale, in place of those that were to be announced.
  void CheckNotification(const Json& packs);
  /// The one that ends first comes first.
  const std::vector<Info>& GetNotificationInfo() const { return notificationList; }
  void ClearNotification() { notificationList.clear(); }

 private:
  std::vector<Info> list;
  std::vector<Info> notificationList;
};

/// The packs that will come on sale next.
struct NextPackInfo {
  struct RankUpInfo {
    int Id = 0;
    int Rank = 0;
  };
  struct ArchiveInfo {
    int Id = 0;
    int RemainingLoginDay = 0;
  };

  NextPackInfo() = default;
  /// Of whatever holds "next_packs".
  explicit NextPackInfo(const Json& shop);

  std::optional<RankUpInfo> rank_up;
  std::optional<ArchiveInfo> archive;
};

namespace DataManager {
/// Takes an answer's "mana_shop": allowance, products, packs and passes.
void ReadManaShop(const Json& shop);

inline NextPackInfo& next_pack_info() { return Record<NextPackInfo>(); }
inline ManaShopPackInfo& mana_shop_pack_info() { return Record<ManaShopPackInfo>(); }
}  // namespace DataManager

}  // namespace velumen

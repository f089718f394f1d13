#pragma once

#include <limits>

#include "engine/values/Json.h"
#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// What the player may still buy in the shops of past events, and when.
class ArchiveShopInfo {
 public:
  static constexpr int kUnlimited = std::numeric_limits<int>::max();

  struct Info {
    velumen::ArchiveShopItemId ArchiveShopItemId{};
    int Limit = kUnlimited;  ///< the purchases left
    DateTime StartTime;
    DateTime EndTime = DateTime::Max();
  };

  ArchiveShopInfo() = default;
  explicit ArchiveShopInfo(const Json& user);

  /// Takes the record of one product. Its numbers may come as texts.
  void UpdateArchiveShopInfo(const Json& product);

  /// Whether anything can be bought now.
  bool CheckActiveTimeArchiveShopItem() const;
  bool CheckActiveTimeArchiveShopItem(ArchiveShopItemId id) const;
  /// The shops in which something can be bought now.
  std::vector<ArchiveShopId> GetActiveTimeArchiveShopIdList() const;
  const OrderedMap<ArchiveShopItemId, Info>& ArchiveItemDict() const { return products; }

 private:
  OrderedMap<ArchiveShopItemId, Info> products;
};

namespace DataManager {
inline ArchiveShopInfo& user_archive_shop_info() { return Record<ArchiveShopInfo>(); }
}  // namespace DataManager

}  // namespace velumen

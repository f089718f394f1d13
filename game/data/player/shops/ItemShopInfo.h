#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// The products (sets) that the item shop offers this player.
class ItemShopInfo {
 public:
  static constexpr int kUnlimited = 99999999;

  struct Info {
    ItemShopSetId id{};
    int left_num = 0;  ///< the purchases left, or `kUnlimited`
    // Until the end, as it was when the answer came; -1 each if there is no end.
    int left_day = 0;
    int left_hour = 0;
    int left_minute = 0;
    DateTime start_date;
    DateTime end_date;
    bool multiple_replay_selected_flag = false;

    /// Whether it is on sale now.
    bool Exist() const;
  };

  ItemShopInfo() = default;
  /// Keeps those of "item_shop" that are on sale now.
  explicit ItemShopInfo(const Json& data);
  /// After a purchase: "item_shop" is one record, which replaces that of its id.
  void UpdateShopInfo(const Json& data);

  const std::vector<Info>& GetSetList() const { return sales; }
  Info GetSingleSet(ItemShopSetId id) const;
  /// Whether the shop has something on sale now.
  bool HasShop(int shop_id) const;
  bool HasSpecialShop() const;

 private:
  std::vector<Info> sales;
};

namespace DataManager {
inline ItemShopInfo& item_shop_info() { return Record<ItemShopInfo>(); }
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// A tab of the item shop: by what its products are paid with. Manaishi are mana stones.
enum class ItemShopTab : int {
  en = 1,
  sugar,
  event_,
  special_shop,
  manaishi,
  voice_ticket,
  limited_voice_ticket
};

/// The products (sets) of the item shop.
class ItemShopTable {
 public:
  static constexpr int kIndex = 46;

  struct Info {
    ItemShopSetId id{};
    ItemShopTab tab{};
    RewardGroupId reward_groupId{};
    std::vector<ItemID> cost_item;
    int price = 0;
    std::string name;
    std::string mini_description;
    std::string description;
    DateTime startTime;
    DateTime endTime;
    int shop_id = 0;  ///< the id of its banner
  };

  void Read(const CSV& csv);

  const Info& GetSingleSet(ItemShopSetId id) const;
  /// The first product that gives this group.
  const Info& GetInfo(RewardGroupId group) const;
  int GetPrice(RewardGroupId group) const { return GetInfo(group).price; }

 private:
  RowMap<ItemShopSetId, Info> rows;
};

/// The banners of the shop list, one for each shop.
class ItemShopBannerTable {
 public:
  static constexpr int kIndex = 75;

  struct Info {
    int id = 0;
    int no = 0;
    std::string thumb;
    bool special_shop = false;
    std::string days_left_color;
    MultipleReplayEventId multiple_event_id{};  ///< the re-run that it belongs to
  };

  void Read(const CSV& csv);

  /// The highest `no` first.
  std::vector<Info> GetList() const;
  /// 0 if there is none.
  int GetSpecialShopId() const;
  /// Whether the shop has something on sale for this player now.
  static bool Exists(int shop_id);

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const ItemShopTable& item_shop_table() { return Table<ItemShopTable>(); }
inline const ItemShopBannerTable& item_shop_banner_table() { return Table<ItemShopBannerTable>(); }
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include "game/data/ItemType.h"
#include "game/data/Rarity.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// All items, currencies included. Look-ups give them whatever their dates.
class ItemTable {
 public:
  static constexpr int kIndex = 4;

  struct Info {
    ItemID id{};
    std::string name;
    std::string description;
    std::string effect_description;  ///< without colours
    ItemType type{};
    Rarity rarity{};
    DateTime start;
    DateTime end;      ///< not set for an item that never expires
    int max_num = 0;   ///< the most that a player may hold
    int trade_en = 0;  ///< the money (En) for one in the exchange
  };

  void Read(const CSV& csv);

  const Info& GetInfo(ItemID id) const;
  std::vector<Info> GetItemsbyType(ItemType type) const;
  /// With its colours. Empty for an item that is not for cooking.
  const std::string& GetCookingItemEffectDesc(ItemID id) const;
  const RowMap<ItemID, Info>& GetAllItem() const { return rows; }
  /// The kinds that occur, in the order in which they first do.
  std::span<const ItemType> IReadOnlyItemTypes() const { return itemTypes; }

 private:
  RowMap<ItemID, Info> rows;
  RowMap<ItemID, std::string> cooking_item_effect_description_dict;
  std::vector<ItemType> itemTypes;
};

namespace DataManager {
inline const ItemTable& item_table() { return Table<ItemTable>(); }
}  // namespace DataManager

}  // namespace velumen

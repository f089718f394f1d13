#pragma once

#include "game/data/ItemType.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// A tab of the item box.
enum class ItemTab : int { none, ikusei, mission, cook, grow, other };

/// Where an item is used; its detail window has a button that leads there.
enum class ItemUseCode : int {
  none,
  shop,
  ikusei,
  mission,
  cook,
  growCard,
  growMiniChara,
  gacha,
  story,
  indoor,
  phonograph,
  useTp,
  useMp,
  closeOnly,
  event_top,
};

/// Where each kind of item is listed and used.
class ItemTypeTable {
 public:
  static constexpr int kIndex = 113;

  struct Info {
    ItemType type{};
    ItemTab tab{};
    int order = 0;  ///< within the tab, the lowest first
    ItemUseCode useCode{};
    int link = 0;
  };

  void Read(const CSV& csv);

  /// In the order in which the tab lists them.
  std::vector<ItemType> GetItemTypeListByTab(ItemTab tab) const;
  ItemUseCode GetUseCode(ItemType type) const;
  bool IsNullOrEmptyInfos() const { return rows.empty(); }

 private:
  RowMap<ItemType, Info> rows;
};

namespace DataManager {
inline const ItemTypeTable& item_type_table() { return Table<ItemTypeTable>(); }
}  // namespace DataManager

}  // namespace velumen

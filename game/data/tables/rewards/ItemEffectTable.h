#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// How long the effect of a training item lasts.
enum class ItemUseType : int { ever = 1, after_use, after_use_on_special_turn, after_use_one_time };

/// What items do when they are used. The features that use them give the numbers their meaning.
class ItemEffectTable {
 public:
  static constexpr int kIndex = 5;

  struct Info {
    ItemID id{};
    int no = 0;  ///< of the effect within the item
    int effect_type = 0;
    int effect_code = 0;  ///< what it acts on
    float effect_value = 0;
    ItemUseType use_type{};
    int trigger_type = 0;
    int key_value = 0;  ///< a condition
    int key_prob = 0;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfo(ItemID id) const;

 private:
  RowGroups<ItemID, Info> rows;
};

namespace DataManager {
inline const ItemEffectTable& item_effect_table() { return Table<ItemEffectTable>(); }
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include <span>

#include "game/data/Ids.h"
#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The traits that a partner card can give during a training run.
class CardGiveCharacteristicTable {
 public:
  static constexpr int kIndex = 37;

  struct Info {
    CardId id{};
    CharacteristicId tokusei_id{};
    float probability = 0;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfo(CardId id) const { return rows.Get(id); }

 private:
  RowGroups<CardId, Info> rows;
};

namespace DataManager {
inline const CardGiveCharacteristicTable& card_give_characteristic_table() {
  return Table<CardGiveCharacteristicTable>();
}
}  // namespace DataManager

}  // namespace velumen

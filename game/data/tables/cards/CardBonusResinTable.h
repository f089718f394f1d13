#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The episodes that a partner card adds to a training spot (resin).
class CardBonusResinTable {
 public:
  static constexpr int kIndex = 8;

  struct Info {
    CardId id{};
    ResinId resin_id{};
    IkuEpiId epi_id{};
    int lottery_rate = 0;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfo(CardId id) const;
  std::vector<Info> GetInfoByResin(CardId id, ResinId resin_id) const;

 private:
  RowGroups<CardId, Info> rows;
};

namespace DataManager {
inline const CardBonusResinTable& card_bonus_resin_table() { return Table<CardBonusResinTable>(); }
}  // namespace DataManager

}  // namespace velumen

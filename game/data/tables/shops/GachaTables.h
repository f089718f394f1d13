#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

enum class GachaButtonId : int {};

enum class GachaFlagType : int {
  none,
  limited_time,
  constant_ticket_gacha,
  point,
  step,
  limited_replay,
  tutorial,
  beginners_only,
  limited_birthday,
  limited_ticket,
  limited_select,
  limited_campaign,
  ticket_gacha,
  selective_gacha,
  unpossessive_gacha,
  limited_selective_gacha,
};

/// The draws (gacha). The columns that only their screens need are not read.
class GachaTable {
 public:
  static constexpr int kIndex = 25;

  struct Info {
    std::string gacha_name;
    GachaFlagType flag_type{};
  };

  void Read(const CSV& csv);

  const Info& GetInfo(GachaId id) const { return rows.Get(id); }

 private:
  RowMap<GachaId, Info> rows;
};

/// The buttons of each draw, likewise.
class GachaButtonTable {
 public:
  static constexpr int kIndex = 26;

  struct Info {
    GachaButtonId id{};
    int card_count = 0;
    bool only_unowned_gacha_flag = false;  ///< it gives only cards that the player does not hold
  };

  void Read(const CSV& csv);

  std::span<const Info> GetList(GachaId gacha_id) const { return rows.Get(gacha_id); }
  Info GetSingleGachaButton(GachaId gacha_id, GachaButtonId id) const;
  /// 0 for a draw that has none.
  GachaButtonId GetFirstButtonId(GachaId gacha_id) const;

 private:
  RowGroups<GachaId, Info> rows;
};

namespace DataManager {
inline const GachaTable& gacha_table() { return Table<GachaTable>(); }
inline const GachaButtonTable& gacha_button_table() { return Table<GachaButtonTable>(); }
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/data/tables/Table.h"

namespace velumen {

enum class CommuId : int {};
/// The parameter that a lesson trains, from 1 to 5.
enum class CommuType : int {};

/// The five lessons (commu) of each training spot.
class IkuCommuTable {
 public:
  static constexpr int kIndex = 28;

  struct Info {
    CommuId id{};
    ResinId resinId{};
    CommuType type{};
    std::string subject;
    int stamina = 0;  ///< negative for a cost
    int love = 0;     ///< no rule reads it
    int param1 = 0, param2 = 0, param3 = 0, param4 = 0, param5 = 0;
    int miss_factor = 0;    ///< the stamina below which it can fail
    int injury_factor = 0;  ///< the stamina below which a failure can hurt
    int support_love = 0;   ///< for each partner who joins
    std::string success_report;
    std::string big_success_report;
    std::string failure_report;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetList(ResinId id) const { return rows.Get(id); }

 private:
  RowGroups<ResinId, Info> rows;
};

/// The traits (tokusei) that a great success in a lesson can bring.
class IkuCommuCharacteristicTable {
 public:
  static constexpr int kIndex = 29;

  struct Info {
    CommuId commu_id{};
    CharacteristicId tokusei_id{};
    int grant_rate = 0;  ///< its weight among the lesson's
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfo(CommuId id) const { return rows.Get(id); }

 private:
  RowGroups<CommuId, Info> rows;
};

/// Sets of traits that are worth more together.
class CharacteristicBonus {
 public:
  static constexpr int kIndex = 30;

  struct Info {
    std::vector<CharacteristicId> tokusei_ids;
    int score = 0;
  };

  void Read(const CSV& csv);

  const RowList<Info>& GetList() const { return rows; }

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const IkuCommuTable& iku_commu_table() { return Table<IkuCommuTable>(); }
inline const IkuCommuCharacteristicTable& iku_commu_characteristic_table() {
  return Table<IkuCommuCharacteristicTable>();
}
inline const CharacteristicBonus& characteristic_bonus_table() { return Table<CharacteristicBonus>(); }
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

// What a training run must achieve to earn a mini character.

/// The range that it wants for each training parameter.
class MissionCharacterTermsTable {
 public:
  static constexpr int kIndex = 50;

  struct Info {
    MissionCharaId id{};
    std::vector<int> p_min;
    std::vector<int> p_max;  ///< where both bounds are 0 the parameter is not asked for
    std::string description;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(MissionCharaId id) const;

 private:
  RowMap<MissionCharaId, Info> rows;
};

/// The traits that count for or against it.
class MissionCharacterCharacteristicTermsTable {
 public:
  static constexpr int kIndex = 51;

  struct Info {
    MissionCharaId id{};
    int request = 0;  ///< 1 if the trait is asked for; else it counts against
    CharacteristicId characteristic_id{};
    int point = 0;  ///< its weight
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfoList(MissionCharaId id) const;

 private:
  RowGroups<MissionCharaId, Info> rows;
};

namespace DataManager {
inline const MissionCharacterTermsTable& mission_character_terms_table() {
  return Table<MissionCharacterTermsTable>();
}
inline const MissionCharacterCharacteristicTermsTable& mission_character_characteristic_terms_table() {
  return Table<MissionCharacterCharacteristicTermsTable>();
}
}  // namespace DataManager

}  // namespace velumen

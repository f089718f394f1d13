#pragma once

#include "game/data/Rarity.h"
#include "game/data/tables/Table.h"

namespace velumen {

// What raising a mini character costs in mission points. A step without a row costs more than anyone has.

/// The costs of skill levels, parameter caps and further positions.
class MissionCharacterNeedPointTable {
 public:
  static constexpr int kIndex = 15;

  struct Info {
    int value1 = 0;  ///< the mini character's rarity
    int value2 = 0;  ///< the level, parameter or position slot
    int need_point = 0;
  };

  void Read(const CSV& csv);

  int GetMissionSkillNeedPoint(Rarity rarity, int next_skill_level) const;
  int GetLeaderSkillNeedPoint(Rarity rarity, int next_skill_level) const;
  int GetParamNeedPoint(Rarity rarity, int param_code) const;
  /// For the second position the index is 2, for the third 3.
  int GetPositionNeedPoint(Rarity rarity, int position_get_index) const;

 private:
  enum class Kind { MissionSkill = 1, LeaderSkill, Parameter, Position };
  int Cost(Kind kind, Rarity rarity, int step) const;

  RowGroups<Kind, Info> rows;
};

/// The traits (tokusei) that each mini character can learn.
class MissionCharacterCharacteristicTable {
 public:
  static constexpr int kIndex = 16;

  struct Info {
    CharacteristicId tokusei_id{};
    int need_point = 0;
  };

  void Read(const CSV& csv);

  int GetTokuseiNeedPoint(MissionCharaId chara_id, CharacteristicId tokusei_id) const;

 private:
  RowGroups<MissionCharaId, Info> rows;
};

namespace DataManager {
inline const MissionCharacterNeedPointTable& mission_chara_need_point_table() {
  return Table<MissionCharacterNeedPointTable>();
}
inline const MissionCharacterCharacteristicTable& mission_chara_tokusei_table() {
  return Table<MissionCharacterCharacteristicTable>();
}
}  // namespace DataManager

}  // namespace velumen

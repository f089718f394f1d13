#pragma once

#include "game/data/CharaId.h"
#include "game/data/KuniType.h"
#include "game/data/MissionCharaPosition.h"
#include "game/data/Rarity.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The mini characters. Every look-up leaves out those that are not released yet.
class MissionCharacterTable {
 public:
  static constexpr int kIndex = 10;

  struct Info {
    MissionCharaId id{};
    std::string name;
    CharaId chara_id{};
    KuniType kuni{};
    Rarity rarity{};
    int param_growth_rate = 0;  ///< its type of growth
    MissionCharaPosition position1{};
    MissionCharaPosition position2{};
    MissionCharaPosition position3{};
    int favorability = 0;
    MissionSkillId leader_skill_id{};
    MissionSkillId mission_skill_id{};
    std::string description;
    // How its skill and attack are staged; the battle reads these texts.
    std::string skill_cam_pos;
    std::string skill_cam_size;
    std::string skill_magic_circle;
    int skill_cam_shake = 0;
    std::string attack_particle;
    bool adult_flag = false;
    DateTime start_time;
    std::string small_attack_par;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(MissionCharaId id) const;
  std::vector<MissionCharaId> GetInfoList() const;
  int GetInfoCount() const;
  std::vector<Info> GetCardDatabyCharaId(CharaId id) const;
  int GetBiggestCardId() const;

 private:
  RowMap<MissionCharaId, Info> rows;
};

namespace DataManager {
inline const MissionCharacterTable& mission_character_table() { return Table<MissionCharacterTable>(); }
}  // namespace DataManager

}  // namespace velumen

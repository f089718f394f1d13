#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// Changes to the skill cut-in of single mini characters.
class MissionSkillEffectAddOptionTable {
 public:
  static constexpr int kIndex = 112;

  struct Info {
    MissionCharaId id{};
    int flash_timing = 0;
    std::string aura_fade_timing;
    std::string skill_magic_circle_pos;
    bool skill_motion_trigger = false;
  };

  void Read(const CSV& csv);

  /// Null if the mini character has none.
  const Info* TryGetSkillEffectOverride(MissionCharaId id) const;

 private:
  RowMap<MissionCharaId, Info> rows;
};

namespace DataManager {
inline const MissionSkillEffectAddOptionTable& mission_skill_effect_add_option() {
  return Table<MissionSkillEffectAddOptionTable>();
}
}  // namespace DataManager

}  // namespace velumen

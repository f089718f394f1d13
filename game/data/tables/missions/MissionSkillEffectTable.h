#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// What each skill of the mini characters does at each level; one level may have several effects.
class MissionSkillEffectTable {
 public:
  static constexpr int kIndex = 49;

  struct Info {
    MissionSkillId id{};
    int level = 0;
    int probability = 0;  ///< in percent
    int effect_type = 0;
    int effect_code = 0;  ///< what it acts on
    int on_off = 0;
    float effect_value = 0;
    int target = 0;
    // What it is limited to; an empty list sets no limit.
    std::vector<int> key_contry;
    std::vector<int> key_position;
    std::vector<int> key_characteristic_type;
    std::vector<int> key_characteristic;
    std::vector<int> key_character;
    std::vector<int> key_weather;
    std::vector<int> key_place;
    int limit_num = 0;  ///< the most times that it applies
  };

  void Read(const CSV& csv);

  /// The effects of that level; if it has none, those of the level that the table names first.
  std::span<const Info> GetSkillinfoByLevelt(MissionSkillId id, int level) const;
  /// The first effect of just that level.
  const Info& GetSkillInfoByLevel(MissionSkillId id, int level) const;

 private:
  NestedRowGroups<MissionSkillId, int, Info> rows;
};

namespace DataManager {
inline const MissionSkillEffectTable& mission_skill_effect_table() {
  return Table<MissionSkillEffectTable>();
}
}  // namespace DataManager

}  // namespace velumen

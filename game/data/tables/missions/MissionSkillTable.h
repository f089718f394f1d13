#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The names and descriptions of the mini characters' skills, level by level.
class MissionSkillTable {
 public:
  static constexpr int kIndex = 43;

  struct Info {
    MissionSkillId id{};
    int level = 0;
    std::string skill_name;
    std::string description;
    int inequality = 0;
    std::string name_2line;  ///< the name laid out on two lines
  };

  void Read(const CSV& csv);

  /// With the numbers of its effects in the description. For a level that the skill lacks: its first row, as
  /// it stands.
  Info GetSkillinfoByLevel(MissionSkillId id, int level) const;

 private:
  RowGroups<MissionSkillId, Info> rows;
};

namespace DataManager {
inline const MissionSkillTable& mission_skill_table() { return Table<MissionSkillTable>(); }
}  // namespace DataManager

}  // namespace velumen

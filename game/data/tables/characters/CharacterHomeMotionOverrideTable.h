#pragma once

#include "game/data/tables/Table.h"
#include "game/data/tables/characters/CharacterHomeMotionTable.h"

namespace velumen {

/// The poses that a partner card shows with some voices, in place of all those of `CharacterHomeMotionTable`.
class CharacterHomeMotionOverrideTable {
 public:
  static constexpr int kIndex = 82;

  using Info = CharacterHomeMotionTable::Info;
  using ByVoiceName = RowGroups<std::string, Info>;

  void Read(const CSV& csv);

  const ByVoiceName& GetInfoList(CardId card_id) const;

 private:
  NestedRowGroups<CardId, std::string, Info> rows;
};

namespace DataManager {
inline const CharacterHomeMotionOverrideTable& character_home_motion_override_table() {
  return Table<CharacterHomeMotionOverrideTable>();
}
}  // namespace DataManager

}  // namespace velumen

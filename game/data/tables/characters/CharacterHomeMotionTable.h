#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The poses that go with each voice on the home screen.
class CharacterHomeMotionTable {
 public:
  static constexpr int kIndex = 52;

  struct Info {
    float start_time = 0;  ///< seconds after the voice begins
    std::string body;      ///< "-1" fades the character out
    std::string face;
    std::string tere;  ///< the blush; "-1" plays the magic step in place of a pose
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfoList(std::string_view voice_name) const;

 private:
  RowGroups<std::string, Info> rows;
};

namespace DataManager {
inline const CharacterHomeMotionTable& character_home_motion_table() {
  return Table<CharacterHomeMotionTable>();
}
}  // namespace DataManager

}  // namespace velumen

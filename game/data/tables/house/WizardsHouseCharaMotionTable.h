#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The poses that go with each voice in the wizards' house and the kitchen.
class WizardsHouseCharaMotionTable {
 public:
  static constexpr int kIndex = 66;

  struct Info {
    float start_time = 0;  ///< seconds after the voice begins
    std::string face;
    std::string motion;
    std::string tere;  ///< the blush
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfo(std::string_view voice_name) const;

 private:
  RowGroups<std::string, Info> rows;
};

namespace DataManager {
inline const WizardsHouseCharaMotionTable& wizards_house_chara_motion_table() {
  return Table<WizardsHouseCharaMotionTable>();
}
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// Whose birthday it is for: a character's, or the player's.
enum class SPBackgroundType : int { CharaBD = 1, UserBD = 2 };

/// Backgrounds that stand in for a home background on birthdays.
class SpecialBackgroundTable {
 public:
  static constexpr int kIndex = 164;

  struct Info {
    DateTime start_time;
    DateTime end_time;  ///< not set: no end
    BackgroundId background_id{};
    BackgroundId after_background_id{};
    SPBackgroundType type{};
  };

  void Read(const CSV& csv);

  /// What is shown today for this background. The player's birthday goes before a character's.
  BackgroundId GetSpecialBackgroundId(BackgroundId before_id) const;
  /// The picture to load for a home background whose own is `bgName`.
  std::string GetBackgroundSwitchName(BackgroundId id, const std::string& bgName) const;

 private:
  RowGroups<BackgroundId, Info> rows;
};

namespace DataManager {
inline const SpecialBackgroundTable& special_background_table() { return Table<SpecialBackgroundTable>(); }
}  // namespace DataManager

}  // namespace velumen

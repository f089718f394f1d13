#pragma once

#include "game/data/VoiceType.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// Which voices greet the player on her birthday, from when on.
class HeroineBirthdayDateTable {
 public:
  static constexpr int kIndex = 83;

  struct Info {
    DateTime start;
    VoiceType type{};
    bool adult_flag = false;
  };

  void Read(const CSV& csv);

  /// That of the last row that has started.
  VoiceType GetCurrentVoiceType() const;
  bool GetAdultFlag(VoiceType type) const;
  std::vector<VoiceType> GetAdultVoiceType() const;

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const HeroineBirthdayDateTable& heroine_birthday_date_table() {
  return Table<HeroineBirthdayDateTable>();
}
}  // namespace DataManager

}  // namespace velumen

#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// Snow, petals and the like that fall on the home screen for a time.
class HomeEffectTable {
 public:
  static constexpr int kIndex = 117;

  struct Info {
    int id = 0;
    DateTime start_time;
    DateTime end_time;  ///< not set: no end
    std::string effect_file_name;
    std::vector<int> background_id;  ///< empty: before any background
    // Its hours of each day, as "hh:mm:ss"; all day if one is empty.
    std::string limit_time_start;
    std::string limit_time_end;
    int priority_group_no = 0;
  };

  void Read(const CSV& csv);

  /// Those in their period, the highest priority first.
  std::vector<Info> GetList() const;
  /// Today at "hh:mm:ss"; not set for a text of fewer parts. Throws if they are no time of day.
  static DateTime GetLimitTime(std::string_view time_of_day);

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const HomeEffectTable& home_effect_table() { return Table<HomeEffectTable>(); }
}  // namespace DataManager

}  // namespace velumen

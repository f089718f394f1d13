#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The periods in which collected key experience opens locked episodes of the main story.
class MainScenarioKeyExpTable {
 public:
  static constexpr int kIndex = 101;

  struct Info {
    int key_exp = 0;          ///< how much is needed
    int key_scenario_id = 0;  ///< the episode that must be unlocked first; with 0 the row opens nothing
    DateTime start_time;
    DateTime end_time;  ///< without one the period never runs
  };

  void Read(const CSV& csv);

  const Info& GetInfo(int id) const;
  /// Whether a period runs for one of the chapter's episodes.
  bool IsExpEvent(MainScenarioChapterId chapter_id) const;
  bool IsExpEvent(float part_id) const;

 private:
  RowMap<int, Info> rows;
};

namespace DataManager {
inline const MainScenarioKeyExpTable& main_scenario_key_exp_Table() {
  return Table<MainScenarioKeyExpTable>();
}
}  // namespace DataManager

}  // namespace velumen

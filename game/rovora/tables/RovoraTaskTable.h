#pragma once

#include "game/data/Ids.h"
#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The tasks of the tower events.
class RovoraTaskTable {
 public:
  static constexpr int kIndex = 135;

  struct Info {
    int ID = 0;  ///< with `no` it names a task
    int no = 0;
    std::string title;
    std::string description;  ///< "</br>" breaks a line
    int tab = 0;              ///< 1 daily, 2 once in the event
    int type = 0;
    int value_1 = 0;
    int value_2 = 0;
    int num = 0;
    int reward_group_id = 0;
    int rovora_scenario_id = 0;  ///< the story that it opens, or 0
    EventId event_id{};
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int task_id) const;
  const Info& GetInfoByIdAndNo(int task_id, int no) const;
  std::vector<Info> GetInfosByEventId(EventId event) const;
  /// The first task of the event that opens this story, or null.
  const Info* TryGetInfoWithScenarioId(EventId eventID, int scenarioId) const;

 private:
  RowList<Info> info;
};

namespace DataManager {
inline const RovoraTaskTable& rovoraTaskTable() { return Table<RovoraTaskTable>(); }
}  // namespace DataManager

}  // namespace velumen

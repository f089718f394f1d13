/*
 * Reads the tower's tasks and finds them by id, by id and number, by event or by scenario. Every
 * search runs through the rows in order, so where several fit, a getter for a single task gives
 * the first.
 */
#include "game/rovora/tables/RovoraTaskTable.h"

#include "game/data/tables/Search.h"
#include "game/rovora/tables/LenientRow.h"

namespace velumen {
namespace {

const RegisterTable<RovoraTaskTable> registered;

}  // namespace

void RovoraTaskTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{.ID = row[0],
                .no = row[1],
                .title = row.Text(3),
                .description = row.Text(4),
                .tab = row[5],
                .type = row[6],
                .value_1 = row[7],
                .value_2 = row[8],
                .num = row[9],
                .reward_group_id = row[10],
                .rovora_scenario_id = row[11],
                .event_id = row[12]};
  });
}

const RovoraTaskTable::Info& RovoraTaskTable::GetInfo(int task_id) const {
  // The number is not looked at, so of several rows with one id the first is taken. An unknown id
  // gives the empty row.
  return FirstWhere(info, Is(&Info::ID, task_id));
}

const RovoraTaskTable::Info& RovoraTaskTable::GetInfoByIdAndNo(int task_id, int no) const {
  return FirstWhere(info, [&](const Info& task) { return task.ID == task_id && task.no == no; });
}

std::vector<RovoraTaskTable::Info> RovoraTaskTable::GetInfosByEventId(EventId event) const {
  return Where(info, Is(&Info::event_id, event));
}

const RovoraTaskTable::Info* RovoraTaskTable::TryGetInfoWithScenarioId(EventId eventID,
                                                                       int scenarioId) const {
  // Without this check, a task that belongs to no event could match a question asked without one.
  if (eventID == EventId::none) return nullptr;
  for (const Info& task : info) {
    // Points to the row inside the table, which still owns it. Callers must be ready for null,
    // unlike with the getters above.
    if (task.event_id == eventID && task.rovora_scenario_id == scenarioId) return &task;
  }
  return nullptr;
}

}  // namespace velumen

#include "game/rovora/tables/RovoraTaskTable.h"

namespace velumen {
namespace {

const RegisterTable<RovoraTaskTable> registered;

}  // namespace

void RovoraTaskTable::Read(const CSV& csv) {
  CSV enabled;
  for (const SingleRow row : csv) {
    if (row[2].TolerantInt() != 0) enabled.push_back(row);
  }
  info.Read(enabled, [](SingleRow row) {
    return Info{.ID = row[0].TolerantInt(),
                .no = row[1].TolerantInt(),
                .title = row[3].Optional(),
                .description = row[4].Optional(),
                .tab = row[5].TolerantInt(),
                .type = row[6].TolerantInt(),
                .value_1 = row[7].TolerantInt(),
                .value_2 = row[8].TolerantInt(),
                .num = row[9].TolerantInt(),
                .reward_group_id = row[10].TolerantInt(),
                .rovora_scenario_id = row[11].TolerantInt(),
                .event_id = EventId{row[12].TolerantInt()}};
  });
}

const RovoraTaskTable::Info* RovoraTaskTable::TryGetInfoWithScenarioId(EventId eventID,
                                                                       int scenarioId) const {
  if (eventID == EventId::none) return nullptr;
  for (const Info& task : info) {
    if (task.event_id == eventID && task.rovora_scenario_id == scenarioId) return &task;
  }
  return nullptr;
}

}  // namespace velumen

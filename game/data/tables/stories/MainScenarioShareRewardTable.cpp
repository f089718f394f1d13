/*
 * Loads the share rewards of the main story and finds the one for a given part.
 */
#include "game/data/tables/stories/MainScenarioShareRewardTable.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<MainScenarioShareRewardTable> registered;

}  // namespace

void MainScenarioShareRewardTable::Read(const CSV& csv) {
  rows.Read(csv.FilledAndEnabled(1), KeyAt{0}.MayBeEmpty(), Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .id = row[0].MayBeEmpty(),
        .part_id = row[2].MayBeEmpty(),
        .message = row[3],
        .image = row[4],
        .reward_group_id = row[5].MayBeEmpty(),
    };
  });
}

// The rows are keyed by their own id, so a part has to be searched for. The floats are compared
// exactly, so pass the part id as the tables hold it.
const MainScenarioShareRewardTable::Info& MainScenarioShareRewardTable::GetInfo_PartID(float part_id) const {
  return FirstWhere(rows, Is(&Info::part_id, part_id));
}

}  // namespace velumen

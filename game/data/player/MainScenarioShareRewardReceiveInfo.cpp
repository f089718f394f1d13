/*
 * Notes for which parts a reward was received: a part enters the list once, and only if it is
 * among those read.
 */
#include "game/data/player/MainScenarioShareRewardReceiveInfo.h"

#include <algorithm>

namespace velumen {

void MainScenarioShareRewardReceiveInfo::UpdateReceiveInfo(float part_id) {
  if (HasReadAll_PartId(part_id) && !HasReceive_PartId(part_id)) receivePartIdList.push_back(part_id);
}

// Ids are floats compared exactly, so both lists must hold the very same value.
bool MainScenarioShareRewardReceiveInfo::HasReadAll_PartId(float part_id) const {
  return std::ranges::count(readPartIdList, part_id) > 0;
}

bool MainScenarioShareRewardReceiveInfo::HasReceive_PartId(float part_id) const {
  return std::ranges::count(receivePartIdList, part_id) > 0;
}

}  // namespace velumen

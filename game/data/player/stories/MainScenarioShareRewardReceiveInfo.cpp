/*
 * Keeps two lists of part ids, those read through and those rewarded. The constructor takes the
 * rewarded ones from the answer and finds the read ones by trying the part ids up to the latest in
 * the chapter table. Later calls add single parts, and leave out an id that is already there.
 */
#include "game/data/player/stories/MainScenarioShareRewardReceiveInfo.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/AnswerReaders.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"

namespace velumen {
namespace {

// Ids run 1, 1.5, 2 and so on. Halves are exact in a float, so the sums can be compared with `==`
// when the lists are searched.
constexpr float kPartStep = 0.5f;
constexpr float kMostParts = 1000;

}  // namespace

MainScenarioShareRewardReceiveInfo::MainScenarioShareRewardReceiveInfo(const Json& data) : IsInit(true) {
  for (const Json& part : DataManager::OptionalItems(data, "share_reward_received_part_ids"))
    receivePartIdList.push_back(ParseFloat(part.ToText()));
  // The bound keeps an absurd id in the table from counting for ever.
  const float latest = std::min(DataManager::main_scenario_chapter_table().GetLatestPartId(), kMostParts);
  // With 2.5 as the latest part this tries 1, 1.5, 2 and 2.5; with a latest part below 1 it tries
  // none.
  for (float part = 1; part <= latest; part += kPartStep) UpdateReadInfo(part);
}

void MainScenarioShareRewardReceiveInfo::UpdateReadInfo(float part_id) {
  if (!HasReadAll_PartId(part_id) && DataManager::main_scenario_table().GetScenarioIsReadByPartId(part_id))
    readPartIdList.push_back(part_id);
}

void MainScenarioShareRewardReceiveInfo::UpdateReceiveInfo(float part_id) {
  if (HasReadAll_PartId(part_id) && !HasReceive_PartId(part_id)) receivePartIdList.push_back(part_id);
}

bool MainScenarioShareRewardReceiveInfo::HasReadAll_PartId(float part_id) const {
  return std::ranges::count(readPartIdList, part_id) > 0;
}

bool MainScenarioShareRewardReceiveInfo::HasReceive_PartId(float part_id) const {
  return std::ranges::count(receivePartIdList, part_id) > 0;
}

}  // namespace velumen

/*
 * Translates the party's row ids into character ids and takes in a new state of the run.
 */
#include "game/rovora/continuous/RovoraBattleInfo.h"

#include "game/minichara/data/MiniFacts.h"

namespace velumen {

std::vector<MissionCharaId> RovoraBattleInfo::UserDungeonData::GetDungeonParty() const {
  std::vector<MissionCharaId> ids;
  // A row id must name a card of the player, as the result is dereferenced at once.
  for (const int row_id : DungeonParty) ids.push_back(RowOf(*DataManager::my_mini().GetCardInfo(row_id)).id);
  return ids;
}

void RovoraBattleInfo::UserDungeonData::UpdateCommonData(ContinuousBattleStatus status,
                                                         std::vector<DungeonClearRecord> clears,
                                                         std::vector<int> party) {
  // Other fields, such as CurrentDungeonId, keep their values.
  Status = status;
  DungeonClearRecordInfo = std::move(clears);
  DungeonParty = std::move(party);
}

}  // namespace velumen

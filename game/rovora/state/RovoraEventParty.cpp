/*
 * Holds the places of a tower party and the figures that follow from them. Both setters end in
 * `UpdatePartyData`, so powers and hit points match the row ids; changing `rowIds` directly would
 * leave them stale.
 */
#include "game/rovora/state/RovoraEventParty.h"

#include <algorithm>

#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/rovora/state/EventRovoraEventInfo.h"

namespace velumen {

bool RovoraEventParty::IsCompletePartyMember() const { return std::ranges::count(rowIds, kEmpty) == 0; }

MissionCharaId RovoraEventParty::GetMissionCharaId(int position) const {
  if (position < 0 || position >= kSize) return MissionCharaId::none;
  return DataManager::my_mini().GetCardInfo(rowIds[position])->card_id;
}

std::vector<MissionCharaId> RovoraEventParty::GetMissionCharaIds() const {
  return {GetMissionCharaId(0), GetMissionCharaId(1), GetMissionCharaId(2)};
}

std::vector<CharaId> RovoraEventParty::GetCharaIds() const {
  std::vector<CharaId> ids;
  for (const MissionCharaId id : GetMissionCharaIds())
    ids.push_back(DataManager::mission_character_table().GetInfo(id).chara_id);
  return ids;
}

void RovoraEventParty::SetRowId(ContinuousBattlePartyPos position, int row_id) {
  if (position == ContinuousBattlePartyPos::None) return;
  // `at` throws for a position beyond the list instead of writing past its end.
  rowIds.at(ToInt(position)) = row_id;
  UpdatePartyData();
}

void RovoraEventParty::SetRowIds(std::vector<int> row_ids) {
  rowIds = std::move(row_ids);
  // Brings the list to `kSize` places: a short one is filled up with `kEmpty`, a long one is cut.
  rowIds.resize(kSize, kEmpty);
  UpdatePartyData();
}

void RovoraEventParty::UpdatePartyData() {
  CharaPowerList.clear();
  TotalPower = 0;
  RemainHps = MaxHps = {};
  TotalEffectivePlusRate = 0;
  for (int position = 0; position < kSize; ++position) {
    const int row_id = rowIds[position];
    // Empty places get no entry in `CharaPowerList`, yet keep theirs in `MaxHps`. With the first
    // place empty and two filled, the powers lie at 0 and 1, the hit points at 1 and 2.
    if (row_id == kEmpty) continue;
    TotalPower += CharaPowerList.emplace_back(EventRovoraEventInfo::CalcBasePower(row_id));
    MaxHps[position] = EventRovoraEventInfo::GetBasicHpOfMissionChara(row_id);
  }
}

}  // namespace velumen

/*
 * Builds one slot of a camp from a player's mini character and sums up what it is worth.
 * SetMyMiniInfo takes the identity, parameters and skill from the card and its table rows. Later
 * steps of the battle change the parameters and note the skill's effects by position, and the
 * totals are worked out anew on each call. All sums go through AddWithinInt.
 */
#include "game/battle/model/MissionCharacterInfo.h"

#include <algorithm>
#include <numeric>

#include "engine/values/Numbers.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"

namespace velumen {
namespace {

int SumOverPositions(const std::map<PositionType, int>& by_position) {
  int sum = 0;
  for (const auto& [position, value] : by_position) sum = AddWithinInt(sum, value);
  return sum;
}

}  // namespace

// A double holds the sum of two ints exactly, so nothing can overflow before the result is brought
// back to an int.
int AddWithinInt(int a, int b) { return TruncateToInt(static_cast<double>(a) + b); }

void MissionCharacterInfo::SetMyMiniInfo(const MiniCopy& info) {
  missionCharaId = miniCharaMissionCharaId = info.card_id;
  const MissionCharacterTable::Info& row = DataManager::mission_character_table().GetInfo(info.card_id);
  charaId = row.chara_id;
  name = row.name;
  rarity = row.rarity;
  kuniType =
      charaId == CharaId::none ? KuniType::none : DataManager::chara_info_table().GetCharaInfo(charaId).kuni;

  // Zeroed first, so that a list of fewer than five bonuses leaves the rest at 0; a longer one is
  // cut off.
  baseParams = {};
  std::copy_n(info.commu_bonus.begin(), std::min(info.commu_bonus.size(), baseParams.size()),
              baseParams.begin());
  // This drops whatever effects were added before, so the card has to be set before any effect is
  // applied.
  effectedParams = finalParams = baseParams;

  const MissionSkillTable& skills = DataManager::mission_skill_table();
  skillInfo = position == PositionType::Leader
                  ? skills.GetSkillinfoByLevel(row.leader_skill_id, info.leader_skill_lv)
                  : skills.GetSkillinfoByLevel(row.mission_skill_id, info.normal_skill_lv);
}

void MissionCharacterInfo::AddSkillEffectParamDic(int target_slot, int total, CampType target_camp) {
  auto& by_position =
      target_camp == CampType::Own ? skillEffectParamToOwnCampDic : skillEffectParamToRivalCampDic;
  // A position not seen yet starts at 0, and targets in the same position add up: 100 and then 50
  // give 150.
  int& sum = by_position[GetPosition(target_slot)];
  sum = AddWithinInt(sum, total);
}

int MissionCharacterInfo::GetAcitonNum(BattleActionType type) const {
  return static_cast<int>(std::ranges::count(actionList, type, &Action::type));
}

int MissionCharacterInfo::totalEffectedParams() const {
  return std::accumulate(effectedParams.begin(), effectedParams.end(), 0, AddWithinInt);
}

int MissionCharacterInfo::totalFinalParams() const {
  return std::accumulate(finalParams.begin(), finalParams.end(), 0, AddWithinInt);
}

int MissionCharacterInfo::skillEffectParamToOwnCamp() const {
  return SumOverPositions(skillEffectParamToOwnCampDic);
}

int MissionCharacterInfo::skillEffectParamToRivalCamp() const {
  return SumOverPositions(skillEffectParamToRivalCampDic);
}

}  // namespace velumen

/*
 * Turns the record of a finished battle into what the cut-ins play from. The constructor does all
 * the work: it fills the party first, then picks out who still stood, then works out the HP and
 * form of the Disaster before and after the blows. AliveMembers and GetLeaderInfo read those lists
 * later and check less than the constructor does.
 */
#include "game/rovora/superior/SuperiorBattleData.h"

#include "game/battle/rig/MissionUtil.h"
#include "game/data/player/cards/MyMini.h"
#include "game/rovora/climb/BattleRecords.h"
#include "game/rovora/fight/RovoraBattleUtil.h"

namespace velumen {

SuperiorBattleData::SuperiorBattleData(const BattleInfo& info, const BattleResult& result,
                                       std::span<const int> party_row_ids)
    : isWin(result.isWin()) {
  for (const int row_id : party_row_ids) {
    // MemberNum() is read before the push, so it is the index of the member being built.
    MissionCharacterInfo member{.position = GetPosition(MemberNum()), .order = PositionOrderType::First};
    member.SetMyMiniInfo(*DataManager::my_mini().GetCardInfo(row_id));
    member.isActivateSkill = true;
    member.cutInMotionInfo = GetMemberCutInMotionInfo(member.missionCharaId);
    charaInfoList.push_back(std::move(member));
  }
  for (const auto& [index, hp] : info.remainCharaHpDict) {
    // Indices outside the party are dropped here because AliveMembers indexes charaInfoList
    // without a check.
    if (hp >= 1 && index >= 0 && index < MemberNum()) AliveCharaNoList.push_back(index);
  }

  int damage = AddWithinInt(result.firstStrikeDamage, result.surpriseAttackDamage);
  for (const int blow : result.disasterDamageList) {
    // MissInt marks a miss and is no amount, so it must not enter the sum.
    if (blow != MissInt) damage = AddWithinInt(damage, blow);
  }
  disaster.model = info.disasterInfo.model_no;
  disaster.name = info.disasterInfo.name;
  disaster.damageSound = MissionUtil::SENameHit;
  disaster.maxHP = info.disasterInfo.hp;
  disaster.currentHP = info.remainHp;
  // A negative total counts as no damage. The result is not held at 0: 100 HP less 150 gives -50.
  disaster.afterHP = AddWithinInt(info.remainHp, -std::max(0, damage));
  disaster.currentForm = RovoraBattleUtil::CalcDisasterFormTypeByHp(disaster.maxHP, disaster.currentHP);
  disaster.afterForm = disaster.afterHP < 1
                           ? DisasterFormType::Third
                           : RovoraBattleUtil::CalcDisasterFormTypeByHp(disaster.maxHP, disaster.afterHP);
}

PositionType SuperiorBattleData::GetPosition(int index) {
  return index >= 0 && index < std::ssize(kBattlePositions) ? kBattlePositions[index] : PositionType::Land;
}

std::vector<MissionCharacterInfo> SuperiorBattleData::AliveMembers() const {
  std::vector<MissionCharacterInfo> alive;
  for (const int index : AliveCharaNoList) alive.push_back(charaInfoList[index]);
  return alive;
}

const MissionCharacterInfo& SuperiorBattleData::GetLeaderInfo() const {
  return charaInfoList.at(AliveCharaNoList.empty() ? 0 : AliveCharaNoList.front());
}

}  // namespace velumen

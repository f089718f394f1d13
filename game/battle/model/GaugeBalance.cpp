/*
 * Works out how far each blow and skill moves the bars of a battle. The constructor turns every
 * member's power into a share of its lane's total, both camps together; `AddSmallAttack` and
 * `AddSkill` then add these shares as the replay goes on, and `Ratio` reads the sum. Calling one
 * twice for the same event counts it twice.
 */
#include "game/battle/model/GaugeBalance.h"

#include "engine/values/Numbers.h"
#include "game/battle/model/MissionData.h"

namespace velumen {

GaugeBalance::GaugeBalance(const MissionData& battle) {
  double own_total = 0, total = 0;
  for (const PositionType position : kBattlePositions) {
    double lane = 0;
    for (const CampType camp : {CampType::Own, CampType::Rival}) {
      for (const MissionCharacterInfo& member : battle.GetMemberInfoList(position, camp)) {
        lane += member.totalFinalParams();
        if (camp == CampType::Own) own_total += member.totalFinalParams();
      }
    }
    total += lane;
    // A lane without power keeps its shares as they are, which also avoids dividing by zero.
    if (lane <= 0) continue;

    for (const MissionCharacterInfo& member : battle.GetMemberInfoList(position, CampType::Own)) {
      const int slot = member.Slot();
      const int attacks = member.GetAcitonNum(BattleActionType::Attack);
      const int answers = static_cast<int>(member.actionList.size()) - attacks;
      // The share is spread over the member's attacks: 120 of a lane's 1000 in two attacks gives
      // 0.06 each. The rival in the same slot is spread over the actions that are no attacks, and
      // `max` covers a count of 0.
      own.blow[slot] = member.totalEffectedParams() / lane / std::max(1, attacks);
      rival.blow[slot] =
          battle.GetSlotInfo(slot, CampType::Rival).totalEffectedParams() / lane / std::max(1, answers);
      const auto take = [&](Side& side, const std::map<PositionType, int>& added) {
        side.has_skill[slot] = !added.empty();
        for (const auto& [target, power] : added) {
          if (target != PositionType::Leader) side.skill[slot] += power / lane;
        }
      };
      take(own, member.skillEffectParamToOwnCampDic);
      // The rival's side holds what this own member's skill does to the rival camp, not a skill of
      // the rival's.
      take(rival, member.skillEffectParamToRivalCampDic);
    }
  }
  if (total > 0) ownRatio = Clamp01(own_total / total);
}

void GaugeBalance::AddSmallAttack(PositionType position, PositionOrderType order, CampType camp) {
  Side& side = SideOf(camp);
  side.ratio.at(LaneOf(position)) += side.blow[SlotOf(position, order)];
}

bool GaugeBalance::AddSkill(PositionType position, PositionOrderType order, CampType camp) {
  Side& side = SideOf(camp);
  side.ratio.at(LaneOf(position)) += side.skill[SlotOf(position, order)];
  // True even if the skill's shares add up to 0.
  return side.has_skill[SlotOf(position, order)];
}

float GaugeBalance::Ratio(PositionType position, CampType camp) const {
  // Clamped only when read, so a sum above 1 is kept and a later negative skill is taken off the
  // full sum.
  return Clamp01((camp == CampType::Own ? own : rival).ratio.at(LaneOf(position)));
}

std::array<float, 3> GaugeBalance::TugOfWar() const {
  // An even 0.5 falls in the middle range and gives 0.35, 0.4 and 0.5; 0.25 belongs there too,
  // 0.75 to the last.
  const float r = ownRatio;
  if (r < 0.25f) return {0.5f * r, 0.57f * r, 0.57f * r + 0.1f};
  if (r < 0.75f) return {r - 0.15f, r - 0.1f, 0.5f};
  return {0.8f * r, 0.84f * r, 0.84f * r - 0.1f};
}

}  // namespace velumen

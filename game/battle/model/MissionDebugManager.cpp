/*
 * Makes up the members and the Disaster of a battle from settings instead of a server's answer.
 * Fill starts from a card the player holds, swaps in the character that was set for the slot, and
 * then adds a skill effect and cut-in. It looks the settings up by the member's position, order
 * and camp, so these must be set beforehand.
 */
#include "game/battle/model/MissionDebugManager.h"

#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/missions/MissionCharacterTable.h"

namespace velumen {

MissionDebugManager::MemberCharacterInfo MissionDebugManager::GetMemberCharacterInfo(
    PositionType position, PositionOrderType order) const {
  if (SlotOf(position, order) == 0) return {};
  // The order picks the row and the position picks the entry within it.
  const OrderMember& row = order == PositionOrderType::First    ? leftMember
                           : order == PositionOrderType::Second ? centerMember
                                                                : rightMember;
  return position == PositionType::Sky ? row.Sky : position == PositionType::Land ? row.Land : row.Marine;
}

CharaId MissionDebugManager::GetMemberCharaId(PositionType position, PositionOrderType order,
                                              CampType camp) const {
  if (position == PositionType::Leader && order == PositionOrderType::Leader) {
    return GetLeaderCharacterInfo(camp).charaId;
  }
  // The camp matters only for leaders: members in the same place get the same character in both
  // camps.
  return GetMemberCharacterInfo(position, order).charaId;
}

void MissionDebugManager::Fill(MissionCharacterInfo& member) const {
  constexpr MissionCharaId kStandIn{11};
  const bool leads = member.Slot() == 0;
  const MemberCharacterInfo authored = GetMemberCharacterInfo(member.position, member.order);

  // Without any card a default one is used.
  const auto& held = DataManager::my_mini().GetAll();
  MiniCopy mini = held.empty() ? MiniCopy{} : *held.front();
  mini.card_id =
      MissionCharaId{leads ? GetLeaderCharacterInfo(member.camp).missionCharaId : authored.missionCharaId};
  if (DataManager::mission_character_table().GetInfo(mini.card_id).id == MissionCharaId::none)
    mini.card_id = kStandIn;
  // Resets the parameters and the character, so the changes below have to follow it.
  member.SetMyMiniInfo(mini);
  if (const CharaId chara = GetMemberCharaId(member.position, member.order, member.camp);
      chara != CharaId::none) {
    // Replaces the character alone; name, rarity and kuniType stay those of the table row.
    member.charaId = chara;
  }

  // Leaders always fire, members of the rival's camp never do.
  member.isActivateSkill = leads || (member.camp == CampType::Own && authored.activateSkill);
  // The buff goes to the first of the position and to the caster. If these are the same, the slot
  // is listed twice, which changes nothing, as the marks only ask whether it is listed.
  if (member.isActivateSkill && !leads) {
    // Something for its cut-in to show.
    member.buffInfoList.push_back(
        {authored.buff, {SlotOf(member.position, PositionOrderType::First), member.Slot()}});
    // With a first parameter of 120, a strengthening skill notes 120 for the own camp and raises
    // the final value to 240. A weakening one notes -120 for the rival and leaves this member's
    // parameters alone.
    const int power = member.baseParams[0];
    member.AddSkillEffectParamDic(member.Slot(), authored.weakensRival ? -power : power,
                                  authored.weakensRival ? CampType::Rival : CampType::Own);
    if (!authored.weakensRival) member.finalParams[0] += power;
  }
  if (leads) {
    member.cutInMotionInfo.skill_motion_trigger = GetLeaderCharacterInfo(member.camp).skillMotionTrigger;
  } else if (authored.positionText.empty()) {
    member.cutInMotionInfo = GetMemberCutInMotionInfo(mini.card_id);
  } else {
    // Once there is a position text, each value here comes from the settings; an empty one is not
    // filled in from the table.
    member.cutInMotionInfo = {
        .positionInfos = GetCutInPositionInfo(authored.positionText),
        .sizeInfos = GetCutInSizeInfo(authored.sizeText),
        .magicCircleScaleInfos = GetCutInSizeInfo(authored.magicCircleScaleText),
        .shakeTiming = authored.shakeTiming,
        .flash_timing = authored.flashTiming,
        .auraFadeInfos = GetAuraFadeInfo(authored.auraFadeText),
        .skillMagicCirclePosInfos = GetSkillMagicCirclePosInfo(authored.magicCirclePosText)};
  }
}

// The forms are taken as set and not worked out from the HP, so any pair can be tried with these
// fixed figures.
BattleDisaster MissionDebugManager::Disaster() const {
  BattleDisaster shown;
  shown.model = disaster.fileId;
  shown.maxHP = 999;
  shown.currentHP = 888;
  shown.afterHP = 388;
  shown.currentForm = disaster.startForm;
  shown.afterForm = disaster.endForm;
  return shown;
}

}  // namespace velumen

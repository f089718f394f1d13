#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/battle/model/CutInMotion.h"
#include "game/data/CharaId.h"
#include "game/data/KuniType.h"
#include "game/data/Rarity.h"
#include "game/data/tables/missions/MissionSkillTable.h"

namespace velumen {

struct MiniCopy;

struct SkillBuffInfo {
  BuffType type{};
  std::vector<int> targetIdxList;  ///< slots of the own camp
};

/// One slot of one camp in a battle. An empty one has no character and no power.
struct MissionCharacterInfo {
  using Params = std::array<int, 5>;
  struct Action {
    float time = 0;  ///< counted like `MissionData::BattlePhaseStartTime`
    BattleActionType type{};
    BattlePhaseType phase{};
  };

  CampType camp = CampType::Own;
  PositionType position{};
  PositionOrderType order{};

  MissionCharaId missionCharaId{};           ///< whose magic it has
  MissionCharaId miniCharaMissionCharaId{};  ///< whose figure
  CharaId charaId{};
  std::string name;
  Rarity rarity{};
  KuniType kuniType{};

  Params baseParams{};
  Params effectedParams{};  ///< after stage, items, the rival's skills and the event's bonus
  Params finalParams{};     ///< and after the own party's skills

  bool isActivateSkill = false;
  BattlePhaseType skillActivePhase{};
  MissionSkillTable::Info skillInfo;  ///< a leader's leader skill, else its mission skill
  std::vector<SkillBuffInfo> buffInfoList;
  /// What its skill adds to each position.
  std::map<PositionType, int> skillEffectParamToOwnCampDic, skillEffectParamToRivalCampDic;

  MemberCutInMotionInfo cutInMotionInfo;
  std::vector<Action> actionList;
  std::map<BattlePhaseType, BuffType> buffParticleDic;  ///< the mark that it gets in each phase

  /// Set `position` first: it says which skill counts.
  void SetMyMiniInfo(const MiniCopy& info);
  void AddSkillEffectParamDic(int target_slot, int total, CampType target_camp);

  int Slot() const { return SlotOf(position, order); }
  int GetAcitonNum(BattleActionType type) const;
  int totalEffectedParams() const;
  int totalFinalParams() const;
  int skillEffectParamToOwnCamp() const;
  int skillEffectParamToRivalCamp() const;
  const std::string& skillName() const { return skillInfo.skill_name; }
  const std::string& skillName2Line() const { return skillInfo.name_2line; }
  const std::string& skillDesc() const { return skillInfo.description; }
  MissionSkillId skillId() const { return skillInfo.id; }
  int skillLevel() const { return skillInfo.level; }
};

/// The server's numbers can be anything: sums of them stop at the ends of an int.
int AddWithinInt(int a, int b);

}  // namespace velumen

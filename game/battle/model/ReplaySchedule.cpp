// The part of MissionData that composes the replay: phases, buff marks, each member's actions, and the clock.

#include <algorithm>

#include "engine/values/Random.h"
#include "game/battle/model/MissionData.h"

namespace velumen {
namespace {

// A position has three members and each firing one takes a phase of its own, so there can be no
// more.
constexpr int kMostPhases = 3;

/// Every member attacks once in a phase. What it does besides depends on how its position stands.
std::vector<BattleActionType> AnswersToRival(PositionPowerDiffType diff) {
  using enum BattleActionType;
  if (diff == PositionPowerDiffType::Overwhelm) return {Defense, Offset, Offset};
  if (diff == PositionPowerDiffType::Thrashed) return {Defense, Defense, Defense};
  return {Defense, Defense, Offset};
}

// Begins with the strongest buff found so far, so that calls for several casters can be chained.
BuffType StrongestBuffOn(int slot, const MissionCharacterInfo& caster, BuffType so_far) {
  for (const SkillBuffInfo& buff : caster.buffInfoList) {
    if (std::ranges::count(buff.targetIdxList, slot))
      so_far = MissionData::JudgePriorityBuff(so_far, buff.type);
  }
  return so_far;
}

}  // namespace

void MissionData::SetupAttackInfo(RandomSource& random) {
  // The order is fixed: marks need the phases and their number, and the actions need the marks for
  // their timing.
  SetSkillActivatePhase();
  SetBuffMarks();
  for (const PositionType position : kBattlePositions) SetActions(position, random);
}

void MissionData::SetSkillActivatePhase() {
  for (const PositionType position : kBattlePositions) {
    int fired = 0;
    for (const PositionOrderType order : kPositionOrders) {
      MissionCharacterInfo& member = own[SlotOf(position, order)];
      // Phases are dealt without gaps. If only the first and the last of a position fire, they get
      // phases 1 and 2. The others keep the default 0, which matches no phase counted from 1.
      if (member.isActivateSkill) member.skillActivePhase = BattlePhaseType{++fired};
    }
    // The position with the most firing skills decides the length: 1, 3 and 0 make three phases.
    LastCutInPhaseType = std::max(LastCutInPhaseType, BattlePhaseType{fired});
  }
}

void MissionData::SetBuffMarks() {
  for (int slot = 0; slot < kCampSlots; ++slot) {
    auto& marks = own[slot].buffParticleDic;
    marks[BattlePhaseType::Leader] = StrongestBuffOn(slot, own[0], BuffType::None);
    // The leader's slot gets only the mark of the Leader phase.
    for (int phase = 1; slot > 0 && phase <= TotalPhaseNum(); ++phase) {
      // GetCastedBuff counts members without the leader, hence one less than the slot.
      marks[BattlePhaseType{phase}] = GetCastedBuff(slot - 1, BattlePhaseType{phase});
    }
  }
}

void MissionData::SetActions(PositionType position, RandomSource& random) {
  constexpr float kBetweenMembers = 0.5f, kAfterOwnSkill = 1.0f / 3;
  std::array turns{0, 1, 2};
  // Shuffled once per position, so its members keep the same turns in all phases.
  random.Shuffle(turns);
  for (int number = 1; number <= TotalPhaseNum(); ++number) {
    const BattlePhaseType phase{number};
    const float gap = IsBuffParticle(position, phase) ? 2.0f : 7.0f / 3;
    std::vector<BattleActionType> answers = AnswersToRival(GetPowerDiff(position));
    // Shuffled anew in each phase: how often each answer occurs is fixed by the power difference,
    // and only who gives it varies.
    random.Shuffle(answers);
    for (std::size_t i = 0; i < kPositionOrders.size(); ++i) {
      MissionCharacterInfo& member = own[SlotOf(position, kPositionOrders[i])];
      // In phase 2, a member with turn 1 whose own skill fires starts at 9.9 + 4.3 + 0.5 + 0.33,
      // about 15.03.
      const float time = BattlePhaseStartTime + (number - 1) * OnePhaseTime + turns[i] * kBetweenMembers +
                         (member.skillActivePhase == phase ? kAfterOwnSkill : 0);
      BattleActionType first = BattleActionType::Attack, second = answers[i];
      if (random.Range(0, 2) == 1) std::swap(first, second);
      member.actionList.push_back({time, first, phase});
      // The latest second action comes 1 + 1/3 + 7/3, about 3.67, after its phase begins. That is
      // less than the 4.3 of a phase, so each list stays in order of time.
      member.actionList.push_back({time + gap, second, phase});
    }
  }
}

PositionPowerDiffType MissionData::GetPowerDiff(PositionType position) const {
  if (IsDisaster()) return PositionPowerDiffType::NarrowMargin;
  const double ours = GetPositionPower(position, CampType::Own),
               theirs = GetPositionPower(position, CampType::Rival);
  // Exactly one and a half times the power is enough on either side: 150 to 100 is Overwhelm and
  // 100 to 150 is Thrashed. With 0 on both sides this first test already holds.
  if (theirs * 1.5 <= ours) return PositionPowerDiffType::Overwhelm;
  return ours * 1.5 > theirs ? PositionPowerDiffType::NarrowMargin : PositionPowerDiffType::Thrashed;
}

std::vector<MissionCharacterInfo> MissionData::GetActivateSkillCharaInfoList(PositionType position,
                                                                             CampType camp) const {
  std::vector<MissionCharacterInfo> firing;
  std::ranges::copy_if(GetMemberInfoList(position, camp), std::back_inserter(firing),
                       &MissionCharacterInfo::isActivateSkill);
  return firing;
}

std::vector<MissionCharacterInfo> MissionData::GetActivateSkillCharaInfoList(BattlePhaseType phase,
                                                                             CampType camp) const {
  std::vector<MissionCharacterInfo> firing;
  for (const MissionCharacterInfo& member : GetMembers(camp)) {
    // The flag is tested as well as the phase, since members that do not fire still hold a default
    // phase.
    if (member.isActivateSkill && member.skillActivePhase == phase) firing.push_back(member);
  }
  return firing;
}

bool MissionData::IsActivatedSkill(PositionType position, BattlePhaseType phase, CampType camp) const {
  // Counting is enough because phases are dealt without gaps: two firing members cover phases 1
  // and 2. It also works for the rival's camp, whose members are never given a phase.
  return std::ranges::count_if(GetMemberInfoList(position, camp), &MissionCharacterInfo::isActivateSkill) >=
         static_cast<int>(phase);
}

BuffType MissionData::GetCastedBuff(int index, BattlePhaseType phase) const {
  BuffType buff = BuffType::None;
  for (const MissionCharacterInfo& caster : GetMembers(CampType::Own)) {
    // Casters of different positions can share a phase, and then the strongest of their buffs
    // stays.
    if (caster.isActivateSkill && caster.skillActivePhase == phase)
      buff = StrongestBuffOn(index + 1, caster, buff);
  }
  return buff;
}

bool MissionData::IsBuffParticle(PositionType position, BattlePhaseType phase) const {
  return std::ranges::any_of(GetMemberInfoList(position, CampType::Own),
                             [&](const MissionCharacterInfo& member) {
                               // Uses find because a phase without an entry counts as having no
                               // mark.
                               const auto mark = member.buffParticleDic.find(phase);
                               return mark != member.buffParticleDic.end() && mark->second != BuffType::None;
                             });
}

BuffType MissionData::JudgePriorityBuff(BuffType first, BuffType second) {
  using enum BuffType;
  constexpr std::array kWeakestFirst{None, ParameterUp, SKillUp, Disabled, ItemDrop, ScoreUp};
  // A later place in the list wins. A type that is not listed is found at the end and so outranks
  // those that are.
  return std::ranges::find(kWeakestFirst, second) < std::ranges::find(kWeakestFirst, first) ? first : second;
}

float MissionData::PhaseSkipOmmissionTime() const {
  // With a single phase, two are left out, which is 8.6. Nothing is taken off when the battle
  // field is not played.
  return PlayBattleField ? OnePhaseTime * (kMostPhases - TotalPhaseNum()) : 0;
}

float MissionData::AfterEntrance(float time) const {
  // The Disaster's entrance belongs to the base camp, so its 3 seconds count only if that is
  // played.
  return AtStart(time) + (IsDisaster() && PlayBaseCamp ? DisasterAppearCutInDuration : 0);
}

float MissionData::InPhase(int phase, float time) const {
  // Phases count from 1. Time 1 of phase 2 against a Disaster, from the very start, is 9.9 + 4.3 +
  // 1 + 3 = 18.2.
  return AfterEntrance(BattlePhaseStartTime + OnePhaseTime * (phase - 1) + time);
}

float MissionData::AfterClosing(float time) const {
  // The closing cut-in takes time only after a leader battle that is played.
  return AfterDuel(time) + (IsDisaster() && PlayLeaderBattle ? disaster.DisappearCutInDuration() : 0);
}

}  // namespace velumen

/*
 * Decides which of the partners' skills act in a turn and carries out their effects. A skill's key
 * moves through sets in storage: checked once it has been looked at, activatable once it has won
 * its draw, activated once an effect has applied, activating while its period runs. Timed effects
 * are drawn and applied by ActivateSkill; the others are drawn by ForEachSkillEffect when their
 * number is computed. At the end of a turn CheckSkillCutin has to run before
 * ResetActivatableSkill, which counts the periods and clears the sets of the turn.
 */
#include <algorithm>

#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

/// The effects that wait for their skill's timing, in the order in which they act. All others act whenever
/// their number is computed.
constexpr IkuEffectType kTimedEffects[] = {IkuEffectType::Stamina,       IkuEffectType::Condition,
                                           IkuEffectType::Parameter,     IkuEffectType::Trait,
                                           IkuEffectType::TraitUpToRank, IkuEffectType::SubEpisodeChance,
                                           IkuEffectType::EpisodeWeight, IkuEffectType::StaminaByPartners};

// As value2 of a Trait effect: no fixed trait, but one of the type in value1.
constexpr int kAnyTraitOfColor = -1;

bool HasTimedEffect(const SkillInfo& skill) {
  return std::ranges::any_of(kTimedEffects, [&](IkuEffectType type) { return skill.Has(type); });
}

std::optional<int> EntryAt(const std::vector<int>& values, int index) {
  return index >= 0 && index < std::ssize(values) ? std::optional(values[index]) : std::nullopt;
}

}  // namespace

// ---- Drawing ----

void IkuseiDataManager::DrawSkills(const std::function<bool(const SkillInfo&)>& is_due) {
  for (const auto& [key, skill] : storage.skillInfoDic) {
    // The key enters the checked set before the terms and the draw, so a skill that fails is not
    // tried again until ResetActivatableSkill clears the set. One that is not due stays out of it
    // and keeps its draw. Losing does not end a period under way, as nothing is erased here.
    if (!is_due(skill) || !storage.checkedSkillIdxSet.insert(key).second || !CheckSkillTermAndLottery(skill))
      continue;
    storage.activatableSkillKeySet.insert(key);
    IkuseiUtil::Trace("activatable skill ID : {0} Level : {1}", skill.data.id, skill.data.level);
  }
}

bool IkuseiDataManager::CheckSkillTermAndLottery(const SkillInfo& skill) {
  // A limit of 0 means none. activationCount grows when a period ends, so a limit of 2 allows two
  // whole periods.
  if (skill.data.limit != 0 && skill.activationCount >= skill.data.limit) return false;
  for (const auto& term : skill.termList) {
    if (!CheckSkillTerm(term, skill.possessionPartnerCharacter)) return false;
  }
  // An index without an entry falls back to the single probability. Love then scales it: 40 with a
  // coefficient of 0.5 gives 20.
  const int base =
      EntryAt(skill.data.probability_array, storage.partnerIndex).value_or(skill.data.probability);
  return dice.Judge(debug.SkillProbability100Percent
                        ? 100
                        : IkuseiUtil::Scaled(base, LoveCoeffOf(skill.possessionPartnerCharacter)));
}

// ---- Effects that change a number ----

void IkuseiDataManager::ForEachSkillEffect(
    IkuEffectType type, const std::function<bool(const SkillInfo&, const SkillEffect&)>& apply) {
  // Timed effects are left to ActivateSkill, which draws them at their timing. The others are
  // drawn here, at their first use in the turn.
  if (std::ranges::count(kTimedEffects, type) == 0)
    DrawSkills([type](const SkillInfo& skill) { return skill.Has(type); });
  // By position, because what `apply` does may draw further skills into the set.
  for (std::size_t i = 0, count = storage.activatableSkillKeySet.size(); i < count; ++i) {
    const int key = *storage.activatableSkillKeySet.nth(i);
    const SkillInfo& skill = storage.skillInfoDic.at(key);
    for (const SkillEffect& effect : skill.effectList) {
      // If apply returns false, the skill does not count as having acted; with no other effect
      // this turn it is dropped at the reset.
      if (effect.effect_type == type && apply(skill, effect)) storage.activatedSkillIdxSet.insert(key);
    }
  }
}

void IkuseiDataManager::ApplySkillEffects(IkuEffectType type, std::optional<ParamType> joined,
                                          const std::function<void(const SkillEffect&)>& apply) {
  ForEachSkillEffect(type, [&](const SkillInfo& skill, const SkillEffect& effect) {
    if (joined && !OwnerJoins(skill, *joined)) return false;
    apply(effect);
    return true;
  });
}

bool IkuseiDataManager::OwnerJoins(const SkillInfo& skill, ParamType type) const {
  return GetPartnerCharacterCommuJoinInfo(type, skill.possessionPartnerCharacter).isJoin;
}

void IkuseiDataManager::ChangeEpisodeProbBySkill(int& charaProb, int& spotProb) {
  ApplySkillEffects(IkuEffectType::SubEpisodeChance, {}, [&](const SkillEffect& effect) {
    if (effect.value1 == ToInt(EpisodeType::CharaSub)) charaProb += effect.value2;
    if (effect.value1 == ToInt(EpisodeType::SpotSub)) spotProb += effect.value2;
  });
}

// ---- Effects that wait for their timing ----

Notices IkuseiDataManager::ActivateSkill() {
  // Serves both the draw and the loop below, because the activatable set can also hold skills of
  // other timings or without a timed effect.
  const auto is_due = [this](const SkillInfo& skill) {
    return skill.data.trigger_time == CurrentTiming() && HasTimedEffect(skill);
  };
  DrawSkills(is_due);

  Notices notices;
  bool partners_gave_stamina = false;  // only one skill may
  const std::vector<int> in_force =
      storage.activatableSkillKeySet.values_container();  // a gain can draw more
  for (const int key : in_force) {
    const SkillInfo& skill = storage.skillInfoDic.at(key);
    if (!is_due(skill)) continue;
    // The order of the types goes before that of the skill's own list, so a skill listing
    // Parameter before Stamina changes the stamina first.
    for (const IkuEffectType type : kTimedEffects) {
      const bool by_partners = type == IkuEffectType::StaminaByPartners;
      for (const SkillEffect& effect : skill.effectList) {
        if (effect.effect_type != type || (by_partners && partners_gave_stamina)) continue;
        const std::optional<NoticeInfo> done = ApplyTimedEffect(effect);
        if (!done) continue;
        partners_gave_stamina |= by_partners;
        storage.activatedSkillIdxSet.insert(key);
        if (done->type != NoticeType::None) notices.push_back(*done);
      }
    }
  }
  return notices;
}

/// None if the effect does not apply now.
std::optional<NoticeInfo> IkuseiDataManager::ApplyTimedEffect(const SkillEffect& effect) {
  switch (effect.effect_type) {
    case IkuEffectType::Stamina:
      return ChangeStamina(effect.value1);
    case IkuEffectType::Condition:
      // A value1 of 0 fits any condition.
      if (effect.value1 != 0 && effect.value1 != ToInt(Condition())) return std::nullopt;
      return ChangeCondition(ConditionType{effect.value2});
    case IkuEffectType::Parameter:
      return AddParamBySkill(effect);
    case IkuEffectType::Trait:
      if (effect.value2 == kAnyTraitOfColor)
        return AddCharacteristicFromType(CharacteristicType{effect.value1});
      return AddCharacteristic(CharacteristicId{effect.value2});
    case IkuEffectType::TraitUpToRank:
      // The fields are swapped against Trait: here value2 holds the type and value1 the highest
      // rank.
      return AddCharacteristicFromType(CharacteristicType{effect.value2}, effect.value1);
    case IkuEffectType::StaminaByPartners: {
      const std::optional<int> amount = EntryAt(effect.value1_array, storage.partnerIndex);
      const KeyActionType action = storage.currentActionType;
      if (!amount || action == KeyActionType::Special || action == KeyActionType::Rest) return std::nullopt;
      return ChangeStamina(*amount);
    }
    default:
      return NoticeInfo();  // those of episodes: they count as done now, and act when one is drawn
  }
}

NoticeInfo IkuseiDataManager::AddParamBySkill(const SkillEffect& effect) {
  const ParamValue before = GetCurrentParam();
  if (effect.value1 != IkuseiUtil::kAllParams) {
    const ParamType type{effect.value1};
    AddCurrentParam(effect.value1, effect.value2, ParamUpType::Skill, true);
    // Reports the values before and after instead of value2, because gains can alter the amount:
    // 10 under two gains of 50 percent adds 22.
    return NoticeInfo::Of(NoticeType::ParamAtSkill, type, before.GetVal(type), GetCurrentParam(type));
  }
  // Holds the amounts asked for, so the flag is made from them and not from what was finally
  // added.
  ParamValue asked;
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    asked.SetVal(type, effect.value2);
    AddCurrentParam(type, effect.value2, ParamUpType::Skill, true);
  }
  return IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(asked));
}

// ---- Periods ----

std::vector<SkillCutInInfo> IkuseiDataManager::CheckSkillCutin() {
  std::vector<SkillCutInInfo> cut_ins;
  for (const int key : storage.activatedSkillIdxSet) {
    // Stands before the two filters, so that passive skills and those already shown have their
    // period counted too.
    storage.activatingSkillIdxSet.insert(key);
    const SkillInfo& skill = storage.skillInfoDic.at(key);
    if (skill.data.activate_type != IkuSkillActivateType::active_skill) continue;
    if (!storage.displayedSkillCutInIdxSet.insert(key).second) continue;
    cut_ins.push_back({
        .skillName = skill.data.skill_name,
        .skillDescription = TrainingSkillEffectTable::GetValueReplacedDescription(skill.data.description,
                                                                                  skill.effectList, true),
        .charaId = GetPartnerCharacterCharaId(skill.possessionPartnerCharacter),
        .partner = skill.possessionPartnerCharacter,
    });
    IkuseiUtil::Trace("skill cut in id {0} {1}", skill.data.id, skill.data.skill_name);
  }
  return cut_ins;
}

void IkuseiDataManager::ResetActivatableSkill() {
  for (const int key : OrderedSet<int>(storage.activatingSkillIdxSet)) {
    SkillInfo& skill = storage.skillInfoDic.at(key);
    // With a turn of 2, the first turn's end gives 1 and the skill stays; the second gives 2, ends
    // the period and allows a new cut-in.
    if (++skill.elapsedTurnCount < skill.data.turn) continue;
    ++skill.activationCount;
    skill.elapsedTurnCount = 0;
    storage.activatableSkillKeySet.erase(key);
    storage.activatingSkillIdxSet.erase(key);
    storage.displayedSkillCutInIdxSet.erase(key);
  }
  for (const int key : OrderedSet<int>(storage.activatableSkillKeySet)) {
    // The skill won its draw but had no effect this turn: it goes without adding to
    // activationCount and has to win a new draw.
    if (!storage.activatedSkillIdxSet.contains(key)) storage.activatableSkillKeySet.erase(key);
  }
  storage.activatedSkillIdxSet.clear();
  storage.checkedSkillIdxSet.clear();
}

}  // namespace velumen::Ikusei

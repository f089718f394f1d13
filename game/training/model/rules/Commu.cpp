/*
 * Works out a lesson: whether it is missed, how great the success is, what it costs and what it
 * brings. `ExecCommu` draws the miss and goes on to `SuccessedCommu` or `FailedCommu`, which
 * change the stored run and return the notices in the order they are shown. The chances come from
 * the stamina against the lesson's table row, and skills, items and the condition move them. The
 * debug switches are consulted only after the dice, and the order of the draws is part of the
 * behaviour.
 */
#include <algorithm>

#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

constexpr int kForcedRestChance = 50;
constexpr float kInjuredGain = 0.1f;
constexpr float kGainPerLevel = 0.1f;

/// In percent, how far the stamina lies below `needed`.
int Shortfall(int stamina, int needed, float condition_coeff = 1) {
  if (needed == 0) return 0;
  // Stamina 30 of 60 gives 50, and with a coefficient of 1.5 it gives 25. Stamina 90 of 60 gives
  // -50: the result is not limited here.
  return FloorToInt((1 - static_cast<float>(stamina) / static_cast<float>(needed) * condition_coeff) * 100);
}

float CoeffOf(ConditionType condition, const IkuConstant& constants) {
  switch (condition) {
    case ConditionType::VeryGood:
      return constants.ConditionEffect_1;
    case ConditionType::Good:
      return constants.ConditionEffect_2;
    case ConditionType::Normal:
      return constants.ConditionEffect_3;
    case ConditionType::Cold:
      return constants.ConditionEffect_4;
    case ConditionType::Injury:
      return constants.ConditionEffect_5;
    default:
      // For a condition not listed the coefficient is 0, which makes the shortfall of a lesson
      // with a need 100, unless skills add to it.
      return 0;
  }
}

}  // namespace

// ---- How a lesson goes ----

bool IkuseiDataManager::IsForceRestExecCommu() {
  // The dice are rolled only for an injured character; the order of the two tests keeps other
  // lessons from using up a draw.
  return Condition() == ConditionType::Injury && dice.Judge(kForcedRestChance);
}

Notices IkuseiDataManager::ExecCommuForceRest() {
  return {
      {NoticeType::CommuForceRestEpisode}, {NoticeType::ShowMainCharacter}, ProcessRest(kUsualRestChance)};
}

Notices IkuseiDataManager::ExecCommu(ParamType type) {
  // Stays `None` if the lesson is missed; `SuccessedCommu` sets it.
  storage.oldParamType = ParamType::None;
  bool missed = dice.Judge(GetCommuMissProb(type));
  if (debug.CommuResult != CommuResultType::None) missed = debug.CommuResult == CommuResultType::Failed;
  return missed ? FailedCommu(type) : SuccessedCommu(type);
}

Notices IkuseiDataManager::SuccessedCommu(ParamType type) {
  storage.oldParamType = type;
  storage.partnerIndex = -1;
  if (IkuseiUtil::CheckConditionParamCode(ToInt(type))) AddActionNum(KeyActionType{ToInt(type)});

  // The order of these is that of the draws; they are shown in another.
  const CommuResultType result = DrawCommuResult(type);
  const NoticeInfo stamina = ConsumeStaminaAtCommu(type);
  // The gain comes before `AddCommuExp`, so a level won by this lesson counts only from the next
  // one.
  const NoticeInfo gain = AddCommuEffectParam(type, result);
  Notices afterwards = {AddCharacteristicFromCommu(type, result)};
  const NoticeInfo level = AddCommuExp(type);
  Append(afterwards, AddCharacteristicFromPartnerCharacterAtCommu(type));
  const int joined = IkuseiUtil::ConvertPartnerFlagFromList(AddPartnerCharacterLoveValueAtCommu(type));
  Append(afterwards, {LotteryPartnercharacterCatchColdAtCommu(), level});

  Notices notices = {NoticeInfo::Of(NoticeType::CommuResult, type, result, joined), gain, stamina};
  // The list can hold empty notices, so its size says nothing; without a real one the player is
  // not made to touch.
  if (IkuseiUtil::IsNoticesEmpty(afterwards)) return notices;
  Append(notices, {{NoticeType::WaitTouch}, {NoticeType::ClearMessage}});
  Append(notices, afterwards);
  return notices;
}

Notices IkuseiDataManager::FailedCommu(ParamType type) {
  Notices notices = {NoticeInfo::Of(NoticeType::CommuResult, type, CommuResultType::Failed),
                     ConsumeStaminaAtCommu(type)};
  const ConditionType before = Condition();
  // The stamina has been spent above, so the chance of an injury is that of the lowered value. The
  // dice roll even if the character is injured already, and the roll then changes nothing.
  if (dice.Judge(GetInjuryProb(type)) && before != ConditionType::Injury) {
    SetCondition(ConditionType::Injury);
    notices.push_back(NoticeInfo::Of(NoticeType::Condition, before, ConditionType::Injury));
  }
  return notices;
}

// ---- Chances ----

float IkuseiDataManager::GetConditionCoeffAtCommu(ConditionType condition) {
  float coeff = CoeffOf(condition, constants);
  // `value1` is in hundredths: 50 raises a coefficient of 1 to 1.5.
  ApplySkillEffects(IkuEffectType::ConditionFactor, {},
                    [&](const SkillEffect& effect) { coeff += static_cast<float>(effect.value1) / 100; });
  return coeff;
}

int IkuseiDataManager::GetBaseMissProb(ParamType type) {
  return Shortfall(Stamina(), GetCommuTableInfo(type).miss_factor, GetConditionCoeffAtCommu(Condition()));
}

// Counts the condition effects by reading the activatable skills directly, so that looking changes
// nothing in the run; `JoinedMissChance` effects are not counted. Each key of the set must be in
// `skillInfoDic`, or `at` throws.
int IkuseiDataManager::GetDisplayCommuMissProb(ParamType type) const {
  float coeff = CoeffOf(Condition(), constants);
  for (const int key : storage.activatableSkillKeySet) {
    for (const SkillEffect& effect : storage.skillInfoDic.at(key).effectList) {
      if (effect.effect_type == IkuEffectType::ConditionFactor)
        coeff += static_cast<float>(effect.value1) / 100;
    }
  }
  return std::max(Shortfall(Stamina(), GetCommuTableInfo(type).miss_factor, coeff), 0);
}

int IkuseiDataManager::GetCommuMissProb(ParamType type) {
  int chance = GetBaseMissProb(type);
  ApplySkillEffects(IkuEffectType::JoinedMissChance, type,
                    [&](const SkillEffect& effect) { chance -= effect.value1; });
  // Limited only after the skills have acted: 30 less 40 gives 0.
  return std::max(chance, 0);
}

int IkuseiDataManager::GetInjuryProb(ParamType type) const {
  return Shortfall(Stamina(), GetCommuTableInfo(type).injury_factor);
}

float IkuseiDataManager::GetTurnNumCoeff() const {
  const float by_tens[] = {constants.TurnEffect_1, constants.TurnEffect_2, constants.TurnEffect_3,
                           constants.TurnEffect_4, constants.TurnEffect_5};
  // One is added to the elapsed turns before the division: 8 of them give entry 0, 9 give entry 1,
  // and from 39 on the last entry holds.
  return by_tens[std::min((storage.elapsedTurnSerialNoList.size() + 1) / 10, std::size(by_tens) - 1)];
}

int IkuseiDataManager::GetCommuGreatSuccessProb(ParamType) {
  const float coeff = GetConditionCoeffAtCommu(Condition());
  // Rounded down before an item adds its own truncated points: 1.5 * 10 * 1 is 15, and an item
  // with 5.7 makes it 20.
  int chance = FloorToInt(coeff * static_cast<float>(GetCorrectionCommuBigSuccess()) * GetTurnNumCoeff());
  CheckAndFireItemEffect(ItemEffectType::GreatSuccessChance,
                         [&](float value) { chance += TruncateToInt(value); });
  return chance;
}

CommuResultType IkuseiDataManager::DrawCommuResult(ParamType type) {
  // The dice come first in the `||`, so forcing a great success uses up this draw as well.
  const bool great =
      dice.Judge(GetCommuGreatSuccessProb(type)) || debug.CommuResult == CommuResultType::GreatSuccess;
  CommuResultType result = great ? CommuResultType::GreatSuccess : CommuResultType::Success;
  ChangeGreatSuccessBySkill(type, result);
  return result;
}

void IkuseiDataManager::ChangeGreatSuccessBySkill(ParamType type, CommuResultType& result) {
  if (result != CommuResultType::Success) return;
  ForEachSkillEffect(IkuEffectType::JoinedGreatSuccess,
                     [&](const SkillInfo& skill, const SkillEffect& effect) {
                       // An owner who does not join costs no draw; the callback returns true only
                       // when it has changed the result.
                       if (!OwnerJoins(skill, type) || !dice.Judge(effect.value1)) return false;
                       result = CommuResultType::GreatSuccess;
                       return true;
                     });
}

// ---- Cost and gain ----

NoticeInfo IkuseiDataManager::ConsumeStaminaAtCommu(ParamType type) {
  int change = GetConsumeStaminaAtCommuBaseValue(type);
  ApplySkillEffects(IkuEffectType::JoinedStaminaCost, type,
                    [&](const SkillEffect& effect) { change += effect.value1; });
  CheckAndFireItemEffect(ItemEffectType::StaminaCost, [&](float value) { change += TruncateToInt(value); });
  // A cost is a negative change, and reliefs cannot turn it into recovery: -20 with +5 and +30
  // would be 15 and becomes 0.
  return ChangeStamina(std::min(change, 0));
}

ParamValue IkuseiDataManager::GetCommuEffectParam(ParamType type) const {
  const IkuCommuTable::Info& lesson = GetCommuTableInfo(type);
  return {lesson.param1, lesson.param2, lesson.param3, lesson.param4, lesson.param5};
}

float IkuseiDataManager::GetCommuLevelCoeff(ParamType type) const {
  // Level 1 gives 1, level 3 gives 1.2.
  return (static_cast<float>(GetCommuLevel(type)) - 1) * kGainPerLevel + 1;
}

ParamValue IkuseiDataManager::GetShowCommuEffectParam(ParamType type) const {
  const ParamValue gain = GetCommuEffectParam(type) * GetCommuLevelCoeff(type);
  if (Condition() != ConditionType::Injury) return gain;
  // A constant of 0 falls back on a tenth, which also avoids dividing by it; a constant of 4 gives
  // a quarter.
  return gain * (constants.Injured_CommuEffect == 0 ? kInjuredGain : 1 / constants.Injured_CommuEffect);
}

NoticeInfo IkuseiDataManager::AddCommuEffectParam(ParamType type, CommuResultType result) {
  const ParamValue before = GetCurrentParam();
  ParamValue gain = GetCommuEffectParam(type) * GetCommuLevelCoeff(type);
  if (result == CommuResultType::GreatSuccess) gain *= constants.CommuEffectValue;
  gain *= IkuseiUtil::PercentMore(GetCommuBonus(type));
  if (Condition() == ConditionType::Injury) gain *= kInjuredGain;

  // Tells the walk over the skills whether the effect applied. One that does multiplies the gain
  // reached so far, with the earlier factors already in it.
  const auto raise_if = [&gain](bool applies, const SkillEffect& effect) {
    if (applies) gain *= IkuseiUtil::PercentMore(effect.value2);
    return applies;
  };
  ForEachSkillEffect(IkuEffectType::LessonGain, [&](const SkillInfo&, const SkillEffect& effect) {
    return raise_if(effect.value1 == ToInt(type), effect);
  });
  ForEachSkillEffect(IkuEffectType::JoinedLessonGain, [&](const SkillInfo& skill, const SkillEffect& effect) {
    return raise_if(IkuseiUtil::NamesParam(effect.value1, type) && OwnerJoins(skill, type), effect);
  });
  ChangeCommuEffectBySpecialCommand(gain, type);

  AddCurrentParam(gain, ParamUpType::Commu, true);
  return IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(gain));
}

NoticeInfo IkuseiDataManager::AddCharacteristicFromCommu(ParamType type, CommuResultType result) {
  if (result != CommuResultType::GreatSuccess) return {};
  const auto all = DataManager::iku_commu_characteristic_table().GetInfo(GetCommuTableInfo(type).id);
  auto candidates = Where(all, [this](const auto& row) { return !HasCharacteristic(row.tokusei_id); });
  // Once all of them are held, the draw is among all again rather than left out.
  if (candidates.empty()) candidates.assign(all.begin(), all.end());
  std::vector<int> weights;
  for (const auto& row : candidates) weights.push_back(row.grant_rate);
  const std::optional<int> drawn = dice.Lottery(weights);
  return drawn ? AddCharacteristic(candidates[*drawn].tokusei_id) : NoticeInfo();
}

// ---- Levels ----

NoticeInfo IkuseiDataManager::AddCommuExp(ParamType type) {
  int& exp = storage.commuExpDic[type];
  exp += constants.CommuEXP;
  if (exp < constants.CommuLevel_NeedEXP || GetCommuLevel(type) >= MaxCommuLevel()) return {};
  // The rest is carried over: 25 + 10 with a need of 30 leaves 5. One lesson raises at most one
  // level, and at the highest level the points go on adding up.
  exp -= constants.CommuLevel_NeedEXP;
  return AddCommuLevel(type, 1);
}

NoticeInfo IkuseiDataManager::AddCommuLevel(ParamType type, int addValue) {
  const int before = FindOr(storage.commuLevelDic, type, 1);
  // From 4, with 3 more and a highest level of 5, the result is 5. Without a rise there is no
  // notice.
  const int after = std::min(before + addValue, MaxCommuLevel());
  storage.commuLevelDic[type] = after;
  return after > before ? NoticeInfo::Of(NoticeType::CommuLevel, type, GetCommuLevel(type)) : NoticeInfo();
}

OrderedMap<ParamType, int> IkuseiDataManager::GetCommuLevelDicCopy() const {
  OrderedMap<ParamType, int> levels;
  for (const ParamType type : IkuseiUtil::ParamTypeList) levels[type] = GetCommuLevel(type);
  return levels;
}

// ---- Words ----

const IkuCommuTable::Info& IkuseiDataManager::GetCommuTableInfo(ParamType type) const {
  return commuTableInfoDic.contains(type) ? commuTableInfoDic.at(type) : EmptyRow<IkuCommuTable::Info>();
}

std::string IkuseiDataManager::GetCommuReport(ParamType type, CommuResultType result) const {
  switch (result) {
    case CommuResultType::Success:
      return GetCommuTableInfo(type).success_report;
    case CommuResultType::GreatSuccess:
      return GetCommuTableInfo(type).big_success_report;
    case CommuResultType::Failed:
      return GetCommuTableInfo(type).failure_report;
    default:
      return {};
  }
}

std::pair<std::string, std::string> IkuseiDataManager::GetCommuSerif() {
  // Later calls repeat the stored text and look up no voice; a new line is chosen only after the
  // text has been cleared.
  if (!currentTurnCommuSerif.empty()) return {currentTurnCommuSerif, ""};
  const auto& line = DataManager::character_voice_table().GetInfo(
      MainCharacterCharaId(), VoiceType::iku_commu, GetMainCharacterIsAdult());
  currentTurnCommuSerif = line.text;
  const std::string voice =
      Format("voice_{0}_{1}_{2}", MainCharacterCharaId(), VoiceType::iku_commu, line.num);
  return {currentTurnCommuSerif, CheckSerifVoiceFileWithCard(MainCharacterCardId(), voice)};
}

}  // namespace velumen::Ikusei

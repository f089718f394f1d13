/*
 * Keeps the main character's stamina and condition within their rules and applies the changes at
 * the start of a turn. Changes go through SetStamina and SetCondition, which clamp the value or
 * restart the count of turns in one condition. The Change methods wrap them and report before and
 * after as a notice. Partners get their chance to recover just when the main character does not
 * heal that turn.
 */
#include <algorithm>

#include "engine/values/Numbers.h"
#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

namespace {
constexpr int kPartnerRecoveryChance = 70;
}

void IkuseiDataManager::SetStamina(int value) { storage.stamina = std::clamp(value, 0, MaxStamina); }

// None asks for a random condition: the roll starts at 0, so 1 is added to land between 1 and
// Injury.
void IkuseiDataManager::SetCondition(ConditionType condition) {
  storage.condition = condition == ConditionType::None
                          ? ConditionType{dice.RollDice(ToInt(ConditionType::Injury)) + 1}
                          : condition;
  // Restarted even when the condition stays the same, so the chance of falling back to Normal
  // builds up anew.
  storage.conditionFixingTurnCount = 0;
}

NoticeInfo IkuseiDataManager::ChangeStamina(int by) {
  const int before = Stamina();
  // Added as double, because 100 plus the largest int would overflow an int. SetStamina then
  // clamps the result.
  SetStamina(TruncateToInt(static_cast<double>(before) + by));  // a script can name any number
  return NoticeInfo::Of(NoticeType::Stamina, before, Stamina());
}

NoticeInfo IkuseiDataManager::ChangeCondition(ConditionType to) {
  const ConditionType before = Condition();
  SetCondition(to);
  // Condition() is read again because None may have been turned into a random one.
  return NoticeInfo::Of(NoticeType::Condition, before, Condition());
}

void IkuseiDataManager::RecoverStaminaTurnStart() {
  int amount = StaminaRecoverNum;
  ApplySkillEffects(IkuEffectType::TurnStartStamina, {},
                    [&](const SkillEffect& effect) { amount += effect.value1; });
  ChangeStamina(amount);
}

Notices IkuseiDataManager::RecoverConditionTurnStart() {
  const ConditionType before = Condition();
  const bool is_ill = before == ConditionType::Injury || before == ConditionType::Cold;
  // The chance grows with stamina: at 80, a coefficient of 50 would give 40.
  const int chance = FloorToInt(static_cast<float>(Stamina() * InjuryRecoverCoeff) / 100);
  if (!is_ill || !dice.Judge(chance)) return RecoverPartners();

  SetCondition(ConditionType::Normal);
  const NoticeInfo healed = NoticeInfo::Of(NoticeType::Condition, before, ConditionType::Normal);
  // A healed cold gives one notice; a healed injury puts the recovery episode's notice before it.
  if (before == ConditionType::Cold) return {healed};
  return {{NoticeType::RecoverConditionEpisode}, healed};
}

Notices IkuseiDataManager::RecoverPartners() {
  const std::vector<int>& serials = storage.elapsedTurnSerialNoList;
  // Needs at least three turns on record, and the entry before the last is taken as the previous
  // turn.
  if (serials.size() < 3) return {};
  const int previous_turn = serials[serials.size() - 2];
  Notices notices;
  for (const PartnerType partner : GetPartnersIn(PartnerConditionType::Cold)) {
    // A cold caught on the previous turn waits: with turns 4, 5 and 6 on record, one from 5 is
    // skipped without a roll, while one from 4 has a chance of 70.
    if (FindOr(storage.partnerGetColdTurnDic, partner) == previous_turn ||
        !dice.Judge(kPartnerRecoveryChance))
      continue;
    SetPartnerCharacterCondition(partner, PartnerConditionType::Normal);
    notices.push_back(NoticeInfo::Of(NoticeType::PartnerCondition, partner, PartnerConditionType::Normal));
  }
  return notices;
}

// The chance rises for each turn past the first constant. If the constants were 3 and 20, a count
// of 5 would give 40, and a count up to 3 gives 0 or less.
int IkuseiDataManager::GetChangeConditionProbTurnStart() {
  const float beyond =
      static_cast<float>(storage.conditionFixingTurnCount) - constants.ConditionChangeValue_1;
  return FloorToInt(beyond * constants.ConditionChangeValue_2);
}

Notices IkuseiDataManager::ChangeConditionTurnStart() {
  Notices notices;
  if (Condition() == ConditionType::Good || Condition() == ConditionType::VeryGood) {
    // Counted before the roll, so the current turn is already part of the chance.
    ++storage.conditionFixingTurnCount;
    if (dice.Judge(GetChangeConditionProbTurnStart()))
      notices.push_back(ChangeCondition(ConditionType::Normal));
  }
  // Comes last, so a condition set for debugging overrides the roll above.
  if (debug.Condition != ConditionType::None) notices.push_back(ChangeCondition(debug.Condition));
  return notices;
}

}  // namespace velumen::Ikusei

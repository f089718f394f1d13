/*
 * Runs a dance from the lessons that earn it to the stamina it takes. Successful lessons fill the
 * passion gauge and raise the draw weight of their own parameter; the waiting dance is drawn by
 * those weights when first asked for. Dance() plays the first turn, and later the start of each
 * turn counts dancingTurn up before the forced action raises the parameter again. The last turn
 * charges the stamina, may injure and clears the state, where a dancingTurn of 0 means no dance.
 */
#include "game/training/places/dance/DanceDataManager.h"

#include <algorithm>

#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<DanceDataManager> registered(SpecialCommandId::Dance);

int BySize(DanceDataManager::DanceType size, int big, int middle, int small) {
  return std::array{big, middle, small}[ToInt(size) - 1];
}

}  // namespace

void DanceDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Dance, consumeTurnDancing, consumeStaminaOver60, consumeStaminaBetween40And60,
             consumeStaminaBetween20And40, consumeTurnKeepBack, recoveryStaminaKeepBack,
             getPassionValueLowest, getPassionValueHighest, lotteryRateInitial, lotteryRatePlusValue,
             getParamConsume60Stamina, getParamConsume40Stamina, getParamConsume20Stamina,
             rateOfIncreaseKeepBack, injuryProbAfterDancing);
  // With 1 turn, the next turn's start would make dancingTurn 2, IsDancing() would be false and
  // ExecDancingFinish() would never run.
  consumeTurnDancing = TunedWithin("consumeTurnDancing", consumeTurnDancing, 2);  // or it is never paid for
  CheckTunedRange("getPassionValue", getPassionValueLowest, getPassionValueHighest);
  CheckTunedWeights("lotteryRateInitial", {&lotteryRateInitial, 1});
  passionPoint = std::clamp(passionPoint, 0, kMaxPassion);
  // Leaves weights that are already there alone and gives every dance an entry, which
  // LotteryDance() needs for at().
  for (const ParamType dance : IkuseiUtil::ParamTypeList)
    danceLotteryRateDic.try_emplace(dance, lotteryRateInitial);
}

void DanceDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(passionPoint, &IkuseiSaveData::passion_point);
  carry(selectedDance, &IkuseiSaveData::selected_dance);
  carry(dancingTurn, &IkuseiSaveData::dancing_turn);
  carry(keepBackNum, &IkuseiSaveData::keep_back_num);
  carry(danceStartStamina, &IkuseiSaveData::dance_start_stamina);
  carry(danceLotteryRateDic, &IkuseiSaveData::dance_lottery_rate_dic);
}

// ---- Passion ----

Notices DanceDataManager::SuccessedCommu(ParamType type) {
  danceLotteryRateDic[type] += lotteryRatePlusValue;
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  const int drawn =
      getPassionValueLowest + dice.RollDice(std::max(getPassionValueHighest - getPassionValueLowest, 1));
  // Capped by the room left, so the notice names what was really added: at 90, a draw of 45 gives
  // 10.
  const int gain = std::clamp(drawn, -passionPoint, kMaxPassion - passionPoint);
  passionPoint += gain;
  if (gain != 0)
    notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_DANCE_DATA_PLUS_PASSION_POINT_TEXT", gain)));
  return notices;
}

Notices DanceDataManager::WithUrge(Notices notices) const {
  if (passionPoint == kMaxPassion)
    notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_DANCE_DATA_EXEC_TEXT", MainCharacterName())));
  return notices;
}

// ---- Which dance ----

void DanceDataManager::LotteryDance(ParamType excluded) {
  std::vector<ParamType> dances;
  std::vector<int> weights;
  for (const ParamType dance : IkuseiUtil::ParamTypeList) {
    if (dance == excluded) continue;
    dances.push_back(dance);
    weights.push_back(danceLotteryRateDic.at(dance));
  }
  selectedDance = dances[dice.Lottery(weights).value_or(0)];
}

ParamType DanceDataManager::GetSelectedDance() {
  if (!IkuseiUtil::CheckConditionParamCode(ToInt(selectedDance))) LotteryDance(ParamType::None);
  return selectedDance;
}

Display DanceDataManager::KeepBack() {
  ++keepBackNum;
  return TurnFlow(*this).Command(IsConsumeTurnKeepBack(), [this]() -> Notices {
    // GetSelectedDance() draws first if none is waiting, so there is always a dance to exclude.
    LotteryDance(GetSelectedDance());
    return {NoticeInfo::Of(NoticeType::SpecialCommand, kKeepBackCutIn), Pay(KeepBackCost())};
  });
}

// ---- The dance ----

Display DanceDataManager::Dance() {
  return TurnFlow(*this).Command(TurnFlow::Fires::SkillsAndItems, [this] {
    AddActionNum(KeyActionType::Special);
    // ExecDancing() and the finish both size the dance by this value, so it must be set before the
    // first turn is played.
    danceStartStamina = Stamina();
    dancingTurn = 1;
    passionPoint = 0;
    return ExecDancing();
  });
}

void DanceDataManager::ExecSpecialCommandProcessOnStartTurn() {
  if (dancingTurn != 0) ++dancingTurn;
}

std::optional<Notices> DanceDataManager::ExecForcedAction() {
  if (!IsDancing()) return std::nullopt;
  PlusItemProgressTurn();
  Notices notices = ExecDancing();
  // With three turns, Dance() plays the first, this method the second and third, and the third
  // also finishes.
  if (dancingTurn == consumeTurnDancing) Append(notices, ExecDancingFinish());
  return notices;
}

// Bounds are inclusive: with 60 and 40, 60 is Big, 59 Middle and 39 Small. Small has no lower
// bound here; CanDancing() keeps that one.
DanceDataManager::DanceType DanceDataManager::SizeAt(int stamina) const {
  if (stamina >= consumeStaminaOver60) return DanceType::Big;
  return stamina >= consumeStaminaBetween40And60 ? DanceType::Middle : DanceType::Small;
}

int DanceDataManager::StaminaOf(DanceType size) const {
  return BySize(size, consumeStaminaOver60, consumeStaminaBetween40And60, consumeStaminaBetween20And40);
}

Notices DanceDataManager::ExecDancing() {
  const ParamType dance = GetSelectedDance();
  // Each hold adds its rate in percent: 3 holds at 10 make 130, so 30 becomes 39.
  const int gain = IkuseiUtil::Scaled(
      BySize(GetDanceType(), getParamConsume60Stamina, getParamConsume40Stamina, getParamConsume20Stamina),
      static_cast<float>(keepBackNum * rateOfIncreaseKeepBack + 100) / 100);
  return {NoticeInfo::Of(NoticeType::SpecialCommand, kDanceCutIn, GetDanceType(), dance),
          RaiseParam(dance, gain)};
}

Notices DanceDataManager::ExecDancingFinish() {
  const DanceType size = GetDanceType();
  Notices notices = {ChangeStamina(-StaminaOf(size))};
  // Short-circuiting leaves the dice alone for Big and Small: the one never hurts, the other
  // always does.
  if (size == DanceType::Small || (size == DanceType::Middle && dice.Judge(injuryProbAfterDancing))) {
    notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_DANCE_DATA_INJURY_TEXT", MainCharacterName())));
    notices.push_back(ChangeCondition(ConditionType::Injury));
  }
  // Cleared only now, as every turn's gain reads keepBackNum.
  dancingTurn = keepBackNum = 0;
  selectedDance = ParamType::None;
  return notices;
}

}  // namespace velumen::Ikusei

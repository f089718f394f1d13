/*
 * Turns lessons into the chance of a dream, and dreams into a parameter gain. A successful lesson
 * adds to the gauge; Dream() takes stamina, empties the gauge and uses its old value as the chance
 * in percent. Even a failed dream counts, and that count decides both which entry of givenParam
 * the next success gives and how far the stamina value of lessons is shifted.
 */
#include "game/training/places/dreaming/DreamingDataManager.h"

#include <algorithm>

#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {
const RegisterPlace<DreamingDataManager> registered(SpecialCommandId::Dreaming);
}

void DreamingDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Dreaming, consumeTurn, consumeStamina, necessaryPoint, givenPointAtCommu,
             givenParam, addConsumeStamina);
  dreamingPoint = std::clamp(dreamingPoint, 0, kMaxPoint);
}

void DreamingDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(dreamingPoint, &IkuseiSaveData::dreaming_point);
  carry(dreamingExecNum, &IkuseiSaveData::dreaming_exec_num);
  carry(lastCommuType, &IkuseiSaveData::last_commu_type);
}

// ---- Lessons ----

Notices DreamingDataManager::ExecCommu(ParamType type) {
  // Set before the outcome is known, so a failed lesson also chooses what the dream raises.
  lastCommuType = type;
  return IkuseiDataManager::ExecCommu(type);
}

Notices DreamingDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  // At 96, a lesson worth 48 adds only 4, and the text says 4.
  const int gain = std::clamp(givenPointAtCommu, -dreamingPoint, kMaxPoint - dreamingPoint);
  dreamingPoint += gain;
  if (gain > 0)
    notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_DREAM_DATA_PLUS_POINT_TEXT", gain)));
  return notices;
}

int DreamingDataManager::GetConsumeStaminaAtCommuBaseValue(ParamType type) {
  // After two dreams at -3 each, the base value changes by -6.
  return IkuseiDataManager::GetConsumeStaminaAtCommuBaseValue(type) + dreamingExecNum * addConsumeStamina;
}

// ---- The dream ----

Display DreamingDataManager::Dream() {
  return TurnFlow(*this).Command(IsConsumeTurn(), [this] { return ExecDreaming(); });
}

int DreamingDataManager::GetGivenParam() const {
  // Dream 12 with a table of 10 still uses the tenth entry; the lower bound keeps the index valid
  // at a count of 0.
  return givenParam[std::clamp<int>(dreamingExecNum, 1, givenParam.size()) - 1];
}

Notices DreamingDataManager::ExecDreaming() {
  AddActionNum(KeyActionType::Special);
  const NoticeInfo stamina = ChangeStamina(-consumeStamina);
  // Must come before GetGivenParam(), so that the first dream reads the first entry.
  ++dreamingExecNum;
  if (!dice.Judge(std::exchange(dreamingPoint, 0))) {
    return {stamina, NoticeInfo::Of(NoticeType::SpecialCommand, CommuResultType::Failed),
            NoticeInfo::Text(Localized("IKUSEI_DATA_DREAM_DATA_FAIL_TEXT_1")),
            NoticeInfo::Text(Localized("IKUSEI_DATA_DREAM_DATA_FAIL_TEXT_2", MainCharacterName()))};
  }
  const ParamType raised =
      lastCommuType == ParamType::None ? dice.Pick(IkuseiUtil::ParamTypeList) : lastCommuType;
  return {stamina, NoticeInfo::Of(NoticeType::SpecialCommand, CommuResultType::Success),
          NoticeInfo::Text(Localized("IKUSEI_DATA_DREAM_DATA_SUCCESS_TEXT")),
          RaiseParam(raised, GetGivenParam())};
}

}  // namespace velumen::Ikusei

/*
 * Fills a gauge from lessons, rests and episodes, and spends it on traits that partners offer.
 * Successful lessons are compared with the last lesson's type, which BreakChain forgets after a
 * failure or a rest. The points go through PlusHiramekiPoint, which holds the gauge between 0 and
 * 120. Hirameki refuses below 100 points; otherwise ExecHirameki settles the result, empties the
 * gauge and draws one or two traits.
 */
#include "game/training/places/hirameki/HiramekiDataManager.h"

#include <algorithm>
#include <set>

#include "game/resources/language/Localized.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {
const RegisterPlace<HiramekiDataManager> registered(SpecialCommandId::Hirameki);
}

void HiramekiDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Hirameki, consumeTurn, consumeStamina, getPointAtCommu,
             getPointAtContinuityCommu, getPointAtOtherThanCommu, lowestPointFromEpisode,
             highestPointFormEpisode, pointGetProbFromEpisode);
  CheckTunedRange("pointFromEpisode", lowestPointFromEpisode, highestPointFormEpisode);
  hiramekiPoint = std::clamp(hiramekiPoint, 0, MaxHiramekiPoint);
}

void HiramekiDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(hiramekiPoint, &IkuseiSaveData::hiramekiPoint);
  carry(lastExecCommuType, &IkuseiSaveData::hiramekiLastExecCommuType);
}

// ---- The gauge ----

NoticeInfo HiramekiDataManager::PlusHiramekiPoint(int plusValue) {
  // The change is cut to what fits before it is told: at 115 points a gain of 20 becomes 5, and
  // the notice says 5.
  const int change = std::clamp(plusValue, -hiramekiPoint, MaxHiramekiPoint - hiramekiPoint);
  hiramekiPoint += change;
  if (change == 0) return {};
  return NoticeInfo::Text(change > 0 ? Localized("IKUSEI_DATA_HIRAMEKI_DATA_PLUS_POINT", change)
                                     : Localized("IKUSEI_DATA_HIRAMEKI_DATA_MINUS_POINT", -change));
}

Notices HiramekiDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  // The exchange stores this lesson and hands back the one before, so a lesson after None earns
  // the plain amount.
  const bool goes_on = std::exchange(lastExecCommuType, type) == type;
  notices.push_back(PlusHiramekiPoint(goes_on ? getPointAtContinuityCommu : getPointAtCommu));
  return notices;
}

Notices HiramekiDataManager::FailedCommu(ParamType type) {
  return BreakChain(IkuseiDataManager::FailedCommu(type));
}
Notices HiramekiDataManager::ExecCommuForceRest() {
  return BreakChain(IkuseiDataManager::ExecCommuForceRest());
}
Notices HiramekiDataManager::ExecRest() { return BreakChain(IkuseiDataManager::ExecRest()); }

Notices HiramekiDataManager::BreakChain(Notices notices) {
  lastExecCommuType = ParamType::None;
  // A full gauge is left as it is, even if the tuned amount were negative.
  if (hiramekiPoint != MaxHiramekiPoint) notices.push_back(PlusHiramekiPoint(getPointAtOtherThanCommu));
  return notices;
}

NoticeInfo HiramekiDataManager::ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId id) {
  // The highest value itself is not reached: 5 and 9 give a range of 4, a roll of 0 to 3, and so 5
  // to 8 points.
  const int range = highestPointFormEpisode - lowestPointFromEpisode;
  if (!IsShowEpisodeTitleCutIn(id) || !dice.Judge(pointGetProbFromEpisode) || range < 1) return {};
  return PlusHiramekiPoint(lowestPointFromEpisode + dice.RollDice(range));
}

// ---- The inspiration ----

Display HiramekiDataManager::Hirameki() {
  if (!CanHirameki())
    return TurnFlow(*this).FreeCommand(
        {NoticeInfo::Text(Localized("IKUSEI_PRESENTER_HIRAMEKI_CANT_HIRAMEKI_TEXT_1")),
         NoticeInfo::Text(Localized("IKUSEI_PRESENTER_HIRAMEKI_CANT_HIRAMEKI_TEXT_2"))});
  return TurnFlow(*this).Command(IsConsumeTurn(), [this] { return ExecHirameki(); });
}

CommuResultType HiramekiDataManager::GetHiramekiResult(const TraitsByRank& offered) const {
  if (GetPartnerTypeList().empty()) return CommuResultType::Failed;
  // Several partners may offer the same trait, so distinct ids are counted: 1, 1, 1, 3 allow a
  // great success at 120 points, while 1, 1 do not.
  std::set<CharacteristicId> distinct;
  for (const auto& [rank, traits] : offered) distinct.insert(traits.begin(), traits.end());
  const bool is_great = hiramekiPoint >= GreatSuccessBorder && distinct.size() >= 2;
  return is_great ? CommuResultType::GreatSuccess : CommuResultType::Success;
}

Notices HiramekiDataManager::ExecHirameki() {
  AddActionNum(KeyActionType::Special);
  const TraitsByRank offered = GetPartnerCharacterCharacteristicRankDic();
  // The result depends on the gauge, so it has to be settled before the gauge is emptied. Gauge
  // and stamina are spent even if it is Failed.
  const CommuResultType result = GetHiramekiResult(offered);
  hiramekiPoint = 0;
  const NoticeInfo stamina = ChangeStamina(-consumeStamina);
  const NoticeInfo cut_in = NoticeInfo::Of(NoticeType::SpecialCommand, result);
  if (result == CommuResultType::Failed) return {cut_in, stamina};
  if (offered.empty()) return {stamina};

  const CharacteristicId first = LotteryCharacteristicRankDic(offered);
  Notices notices = {cut_in, AddCharacteristic(first)};
  if (result == CommuResultType::GreatSuccess) {
    // The first trait is taken out of each rank, so the second differs from it. GreatSuccess needs
    // two distinct traits, so something is left to draw.
    TraitsByRank others;
    for (const auto& [rank, traits] : offered) {
      for (const CharacteristicId trait : traits) {
        if (trait != first) others[rank].push_back(trait);
      }
    }
    notices.push_back(AddCharacteristic(LotteryCharacteristicRankDic(others)));
  }
  notices.push_back(stamina);
  return notices;
}

}  // namespace velumen::Ikusei

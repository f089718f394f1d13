/*
 * Runs the fish of this place through its life. When a choice begins a fish may come or leave;
 * each lesson, rest or missed cast then adds a turn and may move it and add a share of the lesson
 * where it stays. A catch pays out the shares, multiplied by the bonus of the turn, and clears the
 * fish. The turn count thus drives the chance, the bonus and the leaving, and visitParam has a
 * meaning only while a fish exists.
 */
#include "game/training/places/fishing/FishingDataManager.h"

#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<FishingDataManager> registered(SpecialCommandId::Fishing);

constexpr int kRingSize = IkuseiDefine::ParamTypeNum + 1;
constexpr int kCatchesBeforeGold = 4;
constexpr int kMostTurnsForFeed = 4;
constexpr int kLeastRankInGoldFish = 3;

/// 0 for a number of turns that the table does not have.
template <class Value>
Value ByTurns(const std::array<Value, FishingDataManager::kMostTurns>& table, int turns) {
  // Both ends are met in play: turnNum is 0 without a fish, and 11 after a miss in the tenth turn.
  return turns >= 1 && turns <= std::ssize(table) ? table[turns - 1] : 0;
}

}  // namespace

void FishingDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Fishing, costStamina, largestOfSize, successProbability, probabilityAtButton,
             successBonus, goldFishBonus);
}

void FishingDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(fishType, &IkuseiSaveData::fishing_fish_type);
  carry(turnNum, &IkuseiSaveData::fishing_turn_num);
  carry(visitParam, &IkuseiSaveData::fishing_visit_param);
  carry(componentParamList, &IkuseiSaveData::fishing_component_param_list);
  carry(feedNum, &IkuseiSaveData::fishing_feed_num);
  carry(isUsedFeed, &IkuseiSaveData::fishing_is_used_feed);
  carry(isDisappearAgoTurn, &IkuseiSaveData::fishing_is_disappear_ago_turn);
  carry(isDarkening, &IkuseiSaveData::fishing_is_darkening);
  carry(fishingSuccessNum, &IkuseiSaveData::fishing_fishing_success_num);
}

// ---- The fish ----

Notices FishingDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  // A feed holds for one turn, and is gone even if no cast was made.
  isUsedFeed = false;
  if (ExistFish()) {
    if (turnNum <= kMostTurns) return {};
    // Made before RemoveFish, which sets fishType to None.
    const NoticeInfo lost = NoticeInfo::Of(NoticeType::SpecialCommand, FishingNoticeType::Lost, fishType);
    RemoveFish();
    return {lost};
  }
  if (std::exchange(isDisappearAgoTurn, false)) return {};
  visitParam = dice.Pick(IkuseiUtil::ParamTypeList);
  turnNum = 1;
  TakeComponent();
  fishType = fishingSuccessNum >= kCatchesBeforeGold ? FishingFishType::Gold : FishingFishType::Normal;
  // Cleared when the gold fish comes, not when it is caught: if it is lost, four more catches are
  // needed.
  if (fishType == FishingFishType::Gold) fishingSuccessNum = 0;
  return {NoticeInfo::Of(NoticeType::SpecialCommand, FishingNoticeType::Find, fishType)};
}

void FishingDataManager::RemoveFish() {
  fishType = FishingFishType::None;
  turnNum = 0;
  componentParamList.clear();
  isDisappearAgoTurn = true;
}

void FishingDataManager::Swim(int steps) {
  // Adding the ring's size keeps the sum from going below 0: from 0, one step back gives (0 - 1 +
  // 6) % 6 = 5.
  visitParam = ParamType{(ToInt(visitParam) + steps + kRingSize) % kRingSize};
}

void FishingDataManager::TakeComponent() {
  if (visitParam == ParamType::None) return;
  // The share is fixed at the level of this moment; a later rise does not alter it.
  componentParamList.emplace_back(
      visitParam,
      IkuseiUtil::Scaled(GetCommuEffectParam(visitParam).GetVal(visitParam), GetCommuLevelCoeff(visitParam)));
}

Notices FishingDataManager::ExecCommu(ParamType type) {
  const Notices notices = IkuseiDataManager::ExecCommu(type);
  if (!ExistFish()) return notices;
  ++turnNum;
  // A fish startled before keeps its spot this once and still takes a share there.
  if (!std::exchange(isDarkening, false)) {
    // It flees from a lesson beside it, and else wanders.
    const int ahead = (ToInt(visitParam) - ToInt(type) + kRingSize) % kRingSize;
    isDarkening = ahead == 0;
    // Startled just now, it takes no share, though the turn has counted.
    if (isDarkening) return notices;
    // A fish at 5 beside a lesson at 4 is 1 ahead and swims on to 6 % 6 = 0, the button; one at 0
    // with a lesson at 1 is 5 ahead and swims back to 5.
    Swim(ahead == 1 ? 1 : ahead == kRingSize - 1 ? -1 : EitherWay());
  }
  TakeComponent();
  return notices;
}

Notices FishingDataManager::ExecRest() {
  const Notices notices = IkuseiDataManager::ExecRest();
  if (!ExistFish()) return notices;
  ++turnNum;
  if (!std::exchange(isDarkening, false)) Swim(2 * EitherWay());
  TakeComponent();
  return notices;
}

FishingDataManager::ArrowType FishingDataManager::GetArrow() const {
  if (isDarkening || !ExistFish() || visitParam == ParamType::None || visitParam == SelectedCommu)
    return ArrowType::None;
  // No wrapping here: the button lies between lessons 5 and 1, so these are no neighbours, and a
  // fish at the button has returned None.
  const int ahead = ToInt(visitParam) - ToInt(SelectedCommu);
  return ahead == 1 ? ArrowType::Right : ahead == -1 ? ArrowType::Left : ArrowType::Both;
}

// ---- The catch ----

std::vector<ParamType> FishingDataManager::GetFishComponentList() const {
  std::vector<ParamType> spots;
  for (const auto& [spot, value] : componentParamList) spots.push_back(spot);
  return spots;
}

ParamValue FishingDataManager::GetFishingGetParam() const {
  ParamValue sum;
  for (const auto& [spot, value] : componentParamList) sum.AddVal(spot, value);
  return sum * ByTurns(successBonus, turnNum);
}

FishingFishSizeType FishingDataManager::GetFishSize() const {
  const int total = GetFishingGetParam().GetTotalVal();
  // With limits 12, 25 and 45, a total of 25 passes only the first and gives 2, Middle; 46 passes
  // all three and gives 4, Oversize.
  int size = 0;
  while (size < std::ssize(largestOfSize) && total > largestOfSize[size]) ++size;
  return FishingFishSizeType{size + 1};
}

int FishingDataManager::GetFishingSuccessProb() const {
  if (isUsedFeed) return 100;
  return ByTurns(successProbability, turnNum) + (visitParam == ParamType::None ? probabilityAtButton : 0);
}

void FishingDataManager::UseFeed() {
  if (!CanUseFeed()) return;
  --feedNum;
  isUsedFeed = true;
  // Spending a feed is no command of its own, so it is saved at once, with the smaller count and
  // the certain catch together.
  TurnFlow(*this).Save();
}

Display FishingDataManager::ExecFishing() {
  return TurnFlow(*this).Command(TurnFlow::Fires::SkillsAndItems, [this] { return Cast(); });
}

Notices FishingDataManager::Cast() {
  AddActionNum(KeyActionType::Special);
  const bool bites = dice.Judge(GetFishingSuccessProb());
  const NoticeInfo stamina = Pay(CastCost());
  if (bites) return Land(stamina);
  ++turnNum;
  TakeComponent();
  return {NoticeInfo::Of(NoticeType::SpecialCommand, FishingNoticeType::Failed),
          NoticeInfo::Text(Localized("IKUSEI_DATA_FISHING_DATA_FAIL_TEXT")), stamina};
}

Notices FishingDataManager::Land(const NoticeInfo& stamina) {
  const bool isGold = fishType == FishingFishType::Gold;
  if (!isGold) ++fishingSuccessNum;
  const ParamValue gain = GetFishingGetParam() * (isGold ? goldFishBonus : 1);
  const NoticeInfo trait = isGold ? AddPartnerCharacteristic(kLeastRankInGoldFish) : NoticeInfo();
  const ParamValue before = GetCurrentParam();
  AddCurrentParam(gain, ParamUpType::Special, true);

  Notices notices = {NoticeInfo::Of(NoticeType::SpecialCommand, FishingNoticeType::Success),
                     NoticeInfo::Text(Localized(isGold ? "IKUSEI_DATA_FISHING_DATA_SUCCESS_GOLD_TEXT"
                                                       : "IKUSEI_DATA_FISHING_DATA_SUCCESS_TEXT")),
                     {NoticeType::WaitTouch},
                     {NoticeType::ClearBottomArea},
                     IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(gain)),
                     stamina,
                     trait};
  // Must stand before RemoveFish: that sets turnNum to 0, which would pass for an early catch. A
  // fish caught with a feed earns none.
  if (turnNum <= kMostTurnsForFeed && !isUsedFeed) {
    ++feedNum;
    notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_FISHING_DATA_FEED_TEXT")));
  }
  RemoveFish();
  isDarkening = false;
  return notices;
}

}  // namespace velumen::Ikusei

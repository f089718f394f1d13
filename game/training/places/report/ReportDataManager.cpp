/*
 * Files a report on each lesson under its result and the run's condition, and adds up the bonuses
 * that the reports earn. A lesson can also turn up a flower, which the player may later spend to
 * change the condition or to settle how the next lesson ends. On the first turn a report chance is
 * drawn: a span of turns with one condition and one result. Reports that match it are counted in a
 * second table, whose effects count double.
 */
#include "game/training/places/report/ReportDataManager.h"

#include <algorithm>

#include "game/data/player/training/PartResultInfo.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<ReportDataManager> registered(SpecialCommandId::Report);

constexpr int kCellsOfResult = ReportDataManager::kConditions.size();

// The cells of one result lie in a row, in the order of kConditions. With five conditions, the
// second entry of kResults would start at cell 5.
int FirstCellOf(CommuResultType result) {
  return (std::ranges::find(ReportDataManager::kResults, result) - ReportDataManager::kResults.begin()) *
         kCellsOfResult;
}

/// The server wants the best results first.
std::vector<int> ForServer(const std::vector<int>& counts) {
  std::vector<int> sent;
  // Turns the order of the rows round but keeps the order within each. With rows of two, a b c d e
  // f is sent as e f c d a b. The length has to be a multiple of kCellsOfResult, or the loop would
  // step past the beginning.
  for (auto end = counts.end(); end != counts.begin(); end -= kCellsOfResult)
    sent.insert(sent.end(), end - kCellsOfResult, end);
  return sent;
}

}  // namespace

void ReportDataManager::BuildPlace() {
  // These names are references into the arrays, so ReadTuning can fill them in the order of the
  // tuning while the arrays keep the order of their enums. The draws below turn an index back into
  // an enum value, so a name in the wrong position would change what is drawn.
  auto& [noFlower, greatFlower, successFlower, failedFlower, conditionFlower] = flowerLotteryRateList;
  auto& [normal, good, veryGood, cold, injury] = chanceConditionRates;
  auto& [success, greatSuccess, failed] = chanceResultRates;
  ReadTuning(SpecialCommandId::Report, std::ignore, consumeStamina, conditionCoeff1, conditionCoeff2,
             greatFlower, successFlower, failedFlower, conditionFlower, noFlower, reportEffectNumList,
             limitUserExpBonusFailed, limitEnBonusSuccess, lowestTurnReportChance, highestTurnReportChance,
             veryGood, good, normal, cold, injury, greatSuccess, success, failed);
  CheckTunedWeights("flowerLotteryRateList", flowerLotteryRateList);
  CheckTunedWeights("chanceConditionRates", chanceConditionRates);
  CheckTunedWeights("chanceResultRates", chanceResultRates);
  CheckTunedRange("turnReportChance", lowestTurnReportChance, highestTurnReportChance);
  // WriteReport and GetEffectNum go straight to a cell, so both tables need their full length from
  // the start.
  commuReportList.resize(kCells);
  commuReportAtReportChanceList.resize(kCells);
}

// A field of this place that has to last as long as the saved run needs its own line here.
void ReportDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(flowerNumDic, &IkuseiSaveData::flower_num_dic);
  carry(commuReportList, &IkuseiSaveData::commu_report_list);
  carry(commuReportAtReportChanceList, &IkuseiSaveData::commu_report_at_report_chance_list);
  carry(inUseFlower, &IkuseiSaveData::in_use_flower);
  carry(reportChanceStartTurn, &IkuseiSaveData::report_chance_start_turn);
  carry(reportChanceDuration, &IkuseiSaveData::report_chance_duration);
  carry(reportChanceCondition, &IkuseiSaveData::report_chance_condition);
  carry(reportChanceCommuResult, &IkuseiSaveData::report_chance_commu_result);
}

SpecialCommandInfo ReportDataManager::GetSpecialCommandInfo() const {
  return {.report_bonus_count = ForServer(commuReportList),
          .report_chance_bonus_count = ForServer(commuReportAtReportChanceList)};
}

int ReportDataManager::GetChangeConditionProbTurnStart() {
  // Grows by conditionCoeff2 for each turn beyond conditionCoeff1. With coefficients of 3 and 10,
  // a count of 5 gives 20, a count of 3 gives 0 and a smaller one goes below 0.
  return conditionCoeff2 * (storage.conditionFixingTurnCount - conditionCoeff1);
}

// ---- The chance ----

Notices ReportDataManager::BeforeStep(ComebackTimingType step) {
  if (step == ComebackTimingType::OnStartTurn && CurrentTurnNo() == 1) LotteryReportChance();
  return {};
}

void ReportDataManager::LotteryReportChance() {
  const int spread = std::max(highestTurnReportChance - lowestTurnReportChance, 0);
  // A roll gives 0 up to one less than its argument. Over 20 turns with bounds of 3 and 5 the roll
  // is 0, 1 or 2, and a duration of 5 then leaves starts from 1 to 16. The duration is held to the
  // turn count so that the roll for the start has at least one outcome.
  reportChanceDuration = std::min(lowestTurnReportChance + dice.RollDice(spread + 1), GetTurnCount());
  reportChanceStartTurn = dice.RollDice(GetTurnCount() - reportChanceDuration + 1) + 1;

  // Never the same pair twice in a row.
  const ConditionType condition{dice.Lottery(chanceConditionRates).value_or(0) + 1};
  // A copy, so the tuned weights stay as they are. The last result is shut out only if its
  // condition was drawn again, which is why the stored condition is replaced after this test and
  // not before.
  std::array rates = chanceResultRates;
  if (condition == reportChanceCondition) rates.at(ToInt(reportChanceCommuResult) - 1) = 0;
  reportChanceCommuResult = CommuResultType{dice.Lottery(rates).value_or(0) + 1};
  reportChanceCondition = condition;
}

bool ReportDataManager::InReportChance() const {
  return CurrentTurnNo() >= reportChanceStartTurn &&
         CurrentTurnNo() <= reportChanceStartTurn + reportChanceDuration;
}

// ---- Reports ----

Notices ReportDataManager::ExecCommu(ParamType type) {
  // The base class asks the overrides below for its odds, so a flower in use has to stay set until
  // this call returns.
  Notices notices = IkuseiDataManager::ExecCommu(type);
  const auto lesson = std::ranges::find(notices, NoticeType::CommuResult, &NoticeInfo::type);
  notices.push_back(
      WriteReport(lesson == notices.end() ? CommuResultType::Success : CommuResultType{lesson->value2}));
  // Index 0 is None, which is also what an empty draw falls back to.
  if (const ReportFlowerType found{dice.Lottery(flowerLotteryRateList).value_or(0)};
      found != ReportFlowerType::None) {
    ++flowerNumDic[found];
    notices.push_back(NoticeInfo::Of(NoticeType::SpecialCommand, ReportNoticeType::GetFlower, found));
  }
  // Cleared whatever the outcome, so a flower lasts for one lesson. One that was just found is
  // only counted, not put to use.
  inUseFlower = ReportFlowerType::None;
  return notices;
}

// A report lands in one table only. For the chance table the turn, the condition and the result
// must all match; otherwise it is an ordinary report.
NoticeInfo ReportDataManager::WriteReport(CommuResultType result) {
  const bool meetsChance =
      InReportChance() && Condition() == reportChanceCondition && result == reportChanceCommuResult;
  const int cell = FirstCellOf(result) + (std::ranges::find(kConditions, Condition()) - kConditions.begin());
  ++(meetsChance ? commuReportAtReportChanceList : commuReportList).at(cell);
  return NoticeInfo::Of(NoticeType::SpecialCommand, ReportNoticeType::Report, Condition(), result,
                        meetsChance);
}

// Limits apply to the ordinary reports alone, and chance reports come on top. If a failed cell is
// worth 2, 30 ordinary reports make 60; a limit of 50 cuts that to 50, and 3 chance reports add 3
// × 2 × 2 = 12, which gives 62. Great successes have no limit.
int ReportDataManager::GetEffectNum(CommuResultType result) const {
  int plain = 0, ofChances = 0;
  for (int cell = FirstCellOf(result); cell < FirstCellOf(result) + kCellsOfResult; ++cell) {
    plain += reportEffectNumList.at(cell) * commuReportList[cell];
    ofChances += reportEffectNumList.at(cell) * commuReportAtReportChanceList[cell] * 2;
  }
  if (result == CommuResultType::Failed) plain = std::min(plain, limitUserExpBonusFailed);
  if (result == CommuResultType::Success) plain = std::min(plain, limitEnBonusSuccess);
  return plain + ofChances;
}

// ---- Flowers ----

Display ReportDataManager::UseFlower(ReportFlowerType flower) {
  // The caller has to make sure that the run holds this flower, as the count is lowered without a
  // test.
  Notices notices = {
      NoticeInfo::Of(NoticeType::SpecialCommand, ReportNoticeType::UseFlower, flower),
      NoticeInfo::Text(Localized("IKUSEI_DATA_REPORT_USE_FLOWER_TEXT",
                                 LocalizedGroup("IKUSEI_DATA_REPORT_FLOWER_NAME_TEXT_{0}", ToInt(flower))))};
  if (flower == ReportFlowerType::Condition) {
    // Starts from the present condition so that the loop draws at least once, and goes on until
    // the condition really changes.
    ConditionType drawn = Condition();
    while (drawn == Condition()) drawn = ConditionType{dice.RollDice(kCellsOfResult) + 1};
    notices.push_back(ChangeCondition(drawn));
  } else {
    // Takes effect through the overrides below and replaces a flower that was still waiting.
    inUseFlower = flower;
  }
  notices.push_back(ChangeStamina(-consumeStamina));
  --flowerNumDic[flower];
  return TurnFlow(*this).FreeCommand(notices);
}

bool ReportDataManager::IsForceRestExecCommu() {
  return inUseFlower == ReportFlowerType::None && IkuseiDataManager::IsForceRestExecCommu();
}

// With a flower in use the skills and stamina behind the usual odds no longer matter. Failed gives
// 100 here; the others give 0, and GetCommuGreatSuccessProb then tells a great success from a
// plain one.
int ReportDataManager::GetCommuMissProb(ParamType type) {
  if (inUseFlower == ReportFlowerType::None) return IkuseiDataManager::GetCommuMissProb(type);
  return inUseFlower == ReportFlowerType::Failed ? 100 : 0;
}

int ReportDataManager::GetCommuGreatSuccessProb(ParamType type) {
  if (inUseFlower == ReportFlowerType::None) return IkuseiDataManager::GetCommuGreatSuccessProb(type);
  return inUseFlower == ReportFlowerType::GreatSuccess ? 100 : 0;
}

void ReportDataManager::ChangeGreatSuccessBySkill(ParamType type, CommuResultType& result) {
  // A flower for a plain success has to hold, so skills may not alter that result.
  if (inUseFlower != ReportFlowerType::Success) IkuseiDataManager::ChangeGreatSuccessBySkill(type, result);
}

}  // namespace velumen::Ikusei

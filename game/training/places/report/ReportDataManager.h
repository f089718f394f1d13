#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The first three fix the result of the next lesson; the last changes the condition.
enum class ReportFlowerType : int { None, GreatSuccess, Success, Failed, Condition };
/// The first value of the place's notices, with what the others hold.
enum class ReportNoticeType : int {
  GetFlower = 1,  ///< flower
  Report,         ///< condition, result, 1 if it meets the chance
  UseFlower,      ///< flower
};

/// The place where every lesson is written up, and counted by its result and the condition after it. The
/// counts become bonuses at the end. Once a part a chance asks for one kind of report, which counts double.
class ReportDataManager : public IkuseiDataManager {
 public:
  /// The fifteen cells go through the conditions for each result.
  static constexpr std::array kResults = {CommuResultType::Failed, CommuResultType::Success,
                                          CommuResultType::GreatSuccess};
  static constexpr std::array kConditions = {ConditionType::VeryGood, ConditionType::Good,
                                             ConditionType::Normal, ConditionType::Cold,
                                             ConditionType::Injury};
  static constexpr int kCells = kResults.size() * kConditions.size();

  int GetReportNum(int cell) const { return commuReportList.at(cell) + GetBonusNum(cell); }
  /// Those that met a chance.
  int GetBonusNum(int cell) const { return commuReportAtReportChanceList.at(cell); }
  /// The bonus in percent: of one cell, and of all with that result.
  int GetEffectNum(int cell) const {
    return reportEffectNumList.at(cell) * (GetReportNum(cell) + GetBonusNum(cell));
  }
  int GetEffectNum(CommuResultType result) const;

  int ReportChanceStartTurn() const { return reportChanceStartTurn; }
  bool InReportChance() const;
  ConditionType ReportChanceCondition() const { return reportChanceCondition; }
  CommuResultType ReportChanceCommuResult() const { return reportChanceCommuResult; }

  ReportFlowerType InUseFlower() const { return inUseFlower; }
  int GetFlowerNum(ReportFlowerType flower) const { return FindOr(flowerNumDic, flower); }
  int ConsumeStamina() const { return consumeStamina; }
  bool IsEnableFlower(ReportFlowerType flower) const {
    return flower != inUseFlower && Stamina() >= consumeStamina && GetFlowerNum(flower) > 0;
  }
  /// It does not use up the turn.
  Display UseFlower(ReportFlowerType flower);

  bool IsForceRestExecCommu() override;
  Notices ExecCommu(ParamType type) override;
  int GetCommuMissProb(ParamType type) override;
  int GetCommuGreatSuccessProb(ParamType type) override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  SpecialCommandInfo GetSpecialCommandInfo() const override;
  Notices BeforeStep(ComebackTimingType step) override;
  int GetChangeConditionProbTurnStart() override;
  void ChangeGreatSuccessBySkill(ParamType type, CommuResultType& result) override;

  OrderedMap<ReportFlowerType, int> flowerNumDic;

 private:
  void LotteryReportChance();
  NoticeInfo WriteReport(CommuResultType result);

  std::vector<int> commuReportList, commuReportAtReportChanceList;
  ReportFlowerType inUseFlower = ReportFlowerType::None;
  int reportChanceStartTurn = 0, reportChanceDuration = 0;
  ConditionType reportChanceCondition = ConditionType::None;
  CommuResultType reportChanceCommuResult = CommuResultType::None;

  int consumeStamina = 0, conditionCoeff1 = 0, conditionCoeff2 = 0;
  std::array<int, 5> flowerLotteryRateList{};
  std::array<int, kCells> reportEffectNumList{};
  int limitUserExpBonusFailed = 0, limitEnBonusSuccess = 0, lowestTurnReportChance = 0,
      highestTurnReportChance = 0;
  /// By the enums' numbers, from 1.
  std::array<int, 5> chanceConditionRates{};
  std::array<int, 3> chanceResultRates{};
};

}  // namespace velumen::Ikusei

/*
 * Checks the rules of the report place with scripted dice and a fixed tuning, and registers a
 * simple player for it. The tests draw a chance, use flowers, hold lessons and then compare the
 * counts and bonuses. OpenReport opens the protected members that they need.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/report/ReportDataManager.h"

namespace velumen::Ikusei {
namespace {

// Uses the first flower that is enabled, in the order of the enum, and gives nothing when there is
// none. The count starts at 1 to pass over None.
std::optional<Display> PlayReport(ReportDataManager& run) {
  for (int flower = 1; flower <= ToInt(ReportFlowerType::Condition); ++flower) {
    if (run.IsEnableFlower(ReportFlowerType{flower})) return run.UseFlower(ReportFlowerType{flower});
  }
  return std::nullopt;
}
const RegisterPlacePlayer<ReportDataManager> registered(SpecialCommandId::Report, PlayReport);

struct OpenReport : ReportDataManager {
  using ReportDataManager::BeforeStep, ReportDataManager::flowerNumDic;
};

class ReportRules : public TunedPlace<OpenReport> {
 protected:
  using Flower = ReportFlowerType;

  /// No lesson finds a flower; a success is worth 10, and they count for 20 at most.
  void BeginWithDurations(const std::string& durations) {
    // The tests differ in this pair alone; the rest of the tuning is shared.
    Begin(SpecialCommandId::Report, "0 5 2 8  0 0 0 0 0  1 1 1 1 1  10 10 10 10 10  3 3 3 3 3  40 20 " +
                                        durations + " 1 1 1 1 1  1 1 1");
  }
  void DrawChance(std::initializer_list<int> draws) {
    With(draws, [&] { return place->BeforeStep(ComebackTimingType::OnStartTurn); });
  }
  // The flower has to be in use before the lesson, which takes its result from it. The count is
  // set to 1, not raised, so earlier lessons leave nothing over.
  void Learn(Flower flower, ConditionType condition) {
    place->flowerNumDic[flower] = 1;
    place->UseFlower(flower);
    place->SetCondition(condition);
    place->ExecCommu(Cool);
  }
};

TEST_F(ReportRules, AChanceLiesInItsPartAndNeverAsksTheSameTwice) {
  BeginWithDurations("2 2");
  DrawChance({0, 10, 1, 0});
  EXPECT_EQ(place->ReportChanceStartTurn(), 11);
  EXPECT_EQ(place->ReportChanceCondition(), ConditionType::Good);
  EXPECT_EQ(place->ReportChanceCommuResult(), CommuResultType::Success);
  // The last two draws are the same as before, yet the result asked for moves on from Success to
  // GreatSuccess.
  DrawChance({0, 1, 1, 0});
  EXPECT_EQ(place->ReportChanceCommuResult(), CommuResultType::GreatSuccess);
  for (const int turn : {1, 2, 4, 5}) {
    place->SetTurnNo(turn);
    // A draw of 10 gave turn 11, so 1 gives turn 2. Turn 4 is still inside and 5 is not.
    EXPECT_EQ(place->InReportChance(), turn == 2 || turn == 4);
  }
  // With the first number above the second a chance must still open.
  BeginWithDurations("30 20");
  DrawChance({0, 0, 0, 0});
  EXPECT_TRUE(place->InReportChance());
}

TEST_F(ReportRules, FlowersFixResultsAndReportsOfTheChanceCountDoubleBeyondTheCap) {
  BeginWithDurations("2 2");
  DrawChance({0, 0, 1, 0});
  for (int i = 0; i < 3; ++i) Learn(Flower::Success, ConditionType::VeryGood);
  // Three reports at 10 make 30, which the cap brings down to 20.
  EXPECT_EQ(place->GetEffectNum(CommuResultType::Success), 20);
  Learn(Flower::Success, ConditionType::Good);
  // This one meets the chance and counts twice, 10 * (1 + 1) = 20, on top of the capped 20.
  EXPECT_EQ(place->GetEffectNum(CommuResultType::Success), 40);
  // The bonus of a single cell is not capped.
  EXPECT_EQ(place->GetEffectNum(5), 30);
  Learn(Flower::GreatSuccess, ConditionType::Cold);
  dice.Script({kLose, kWin});  // it fails all the same, and injures
  Learn(Flower::Failed, ConditionType::Normal);
  EXPECT_EQ(place->InUseFlower(), Flower::None);

  const SpecialCommandInfo told = place->GetPartResultInfo().specialCommandInfo;
  // A cell is the result's place times 5 plus the condition's. Cell 3 is Failed with Cold and cell
  // 14 GreatSuccess with Injury, each one condition worse than the one set before the lesson.
  EXPECT_EQ(told.report_bonus_count, (std::vector{0, 0, 0, 1, 0, 3, 0, 0, 0, 0, 0, 0, 0, 0, 1}));
  EXPECT_EQ(told.report_chance_bonus_count, (std::vector{0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0}));
}

TEST_F(ReportRules, TheFourthFlowerAlwaysChangesTheConditionAndLeavesTheTurnOpen) {
  BeginWithDurations("2 2");
  place->flowerNumDic = {{Flower::Failed, 2}, {Flower::Condition, 1}};
  place->SetCondition(ConditionType::Normal);
  EXPECT_TRUE(place->IsEnableFlower(Flower::Failed));
  place->UseFlower(Flower::Failed);
  EXPECT_FALSE(place->IsEnableFlower(Flower::Failed)) << "one is in use";
  With({0, 0, 3}, [&] { return place->UseFlower(Flower::Condition); });
  EXPECT_EQ(place->Condition(), ConditionType::Cold);
  // The fourth flower works at once and does not push out the one that waits for a lesson.
  EXPECT_EQ(place->InUseFlower(), Flower::Failed);
  EXPECT_EQ(place->Stamina(), 90);
  EXPECT_FALSE(place->IsEnableFlower(Flower::Condition));
  EXPECT_EQ(TurnFlow(*place).Next(), ComebackTimingType::OnTheWayActionSelect);
}

}  // namespace
}  // namespace velumen::Ikusei

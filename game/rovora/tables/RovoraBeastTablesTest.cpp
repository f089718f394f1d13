/*
 * Checks sympathy levels, the talks they open, blessing bonuses and contact commands against small
 * CSV texts. The fixture loads the sympathy levels before each test body runs, and each test adds
 * the other rows it needs. The cases sit at the edges: totals around a threshold, a level past the
 * last, a blank cell.
 */
#include "game/data/tables/testing/TablesFixture.h"
#include "game/rovora/tables/RovoraBeastRoomTables.h"
#include "game/rovora/tables/RovoraContactTables.h"
#include "game/rovora/tables/RovoraMiniTalkTable.h"
#include "game/rovora/tables/RovoraSympathyTable.h"

namespace velumen {
namespace {

class BeastTablesTest : public TablesFixture {
 protected:
  // The third column is the step from the level before and the fourth the running total: 100 + 150
  // = 250, then 250 + 50 = 300. The fifth is the stage, shared by levels 2 and 3.
  const RovoraSympathyTable& levels = SetRows<RovoraSympathyTable>(R"(1,1,0,0,1,0,0,0,0
                                                                      2,1,100,100,2,0,0,0,0
                                                                      3,1,150,250,2,0,0,0,0
                                                                      4,1,50,300,3,0,0,0,0
                                                                      5,1,50,350,4,0,0,0,0)");
};

TEST_F(BeastTablesTest, ALevelBeginsAtItsTotal) {
  for (const auto& [total, level] : {std::pair{-5, 0}, {0, 1}, {99, 1}, {100, 2}, {349, 4}, {10000, 5}})
    EXPECT_EQ(levels.GetLevelToExp(total), level) << total;
  // The step is taken from the next level's row: from 2 to 3 it is 150.
  EXPECT_EQ(levels.GetExpToNextLevel(2), 150);
  EXPECT_EQ(levels.GetExpToNextLevel(5), RovoraSympathyTable::kEndless);
  EXPECT_EQ(levels.GetSympathyLevelAtFirstChangingSympathyStage(2), 2);
  EXPECT_THROW(levels.GetSympathyLevelAtFirstChangingSympathyStage(9), std::out_of_range);
}

TEST_F(BeastTablesTest, EachNewStageOpensItsFirstTalkIfItHasOne) {
  const auto& talks = SetRows<RovoraMiniTalkTable>(R"(81,1,other event,8,2,1,0001-01-01
                                                      72,1,a,7,2,1,2026-06-01 12:00
                                                      73,1,b,7,2,1,2026-06-01 11:59
                                                      74,1,c,7,4,1,0001-01-01)");
  // Going from level 1 to 5 passes stages 2, 3 and 4: 72 comes before 73 in stage 2, and stage 3
  // has no talk. Levels 2 to 4 only add stage 3, hence the empty list below.
  EXPECT_EQ(talks.GetIdsReleasedBetween(EventId{7}, 1, 5), (Ints{72, 74}));
  EXPECT_EQ(talks.GetIdsReleasedBetween(EventId{7}, 2, 4), Ints{});
  EXPECT_TRUE(talks.IsKeyOpen(73));
  EXPECT_FALSE(talks.IsKeyOpen(74));
}

TEST_F(BeastTablesTest, ABlessingBeyondItsHighestLevelIsTheHighest) {
  const auto& blessings = SetRows<RovoraBeastBlessingBonusTable>("1,,1,50000,1\n1,,1,123456,2\n1,,,9,3");
  constexpr auto jewels = RovoraBeastBlessingType::JewelIncrease;
  // The third row, with its blank third cell, does not count, so the highest level is 2.
  EXPECT_EQ(blessings.GetInfo(jewels, 5).level, 2);
  EXPECT_FLOAT_EQ(blessings.GetValue(jewels, 2), 12.3456f);
  // Unlike GetInfo, GetValue does not fall back to the highest level.
  EXPECT_EQ(blessings.GetValue(jewels, 5), 0);
  EXPECT_THROW(blessings.GetMaxLevel(RovoraBeastBlessingType::RovoraKeyReturn), std::out_of_range);
}

TEST_F(BeastTablesTest, ACommandsLevelMayBeBlankButNoWord) {
  const auto& commands = SetRows<RovoraBeastInteractionCommandTable>("1,1,7,pat,0,2, ,1,2,3,4");
  EXPECT_EQ(commands.GetIndividualCommandInfos(EventId{7}).at(0).key_level, 0);
  EXPECT_THROW(SetRows<RovoraBeastInteractionCommandTable>("1,1,7,pat,0,2,x,1,2,3,4"), TableError);
}

}  // namespace
}  // namespace velumen

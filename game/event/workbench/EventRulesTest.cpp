/*
 * Checks the rules of events, bingo, boxes, stamp cards and dungeon tables without any window.
 * Rules that are plain functions get lists of inputs with their expected results. Table rules are
 * fed short CSV texts through SetRows, which gives back the table to be asked, or throws
 * TableError where the rows break a rule.
 */
#include <gtest/gtest.h>

#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/testing/Tables.h"
#include "game/data/tables/testing/TablesFixture.h"
#include "game/event/bingo/rules/BingoRules.h"
#include "game/event/data/BoxContents.h"
#include "game/event/data/RewardLadder.h"
#include "game/event/rewards/EventAchievementRewardInfoController.h"
#include "game/event/stamps/StampRallyTables.h"
#include "game/rovora/tables/DungeonTables.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using EventRulesTest = TablesFixture;

TEST_F(EventRulesTest, TheNextRewardPassesOverWhatIsOwned) {
  // A rung with a story counts as owned here.
  const RewardLadder ladder = {{100}, {200, {}, 1}, {300}, {400, {}, 1}};
  // Ownership alone decides here, not points. At 100 points rung 1 is passed over although it
  // needs 200, so the next is 2 and the last one done is 1. At 300 the owned rung 3 is passed too,
  // which gives 4, one past the end. At 400 the last rung is reached and the next stays at 3.
  const auto owned = [](const LadderRung& rung) { return rung.event_scenario_id > 0; };
  const struct {
    int points, next, done;
  } cases[] = {{0, 0, -1}, {100, 2, 1}, {299, 2, 1}, {300, 4, 3}, {400, 3, 3}};
  for (const auto& [points, next, done] : cases) {
    EXPECT_EQ(GetNextRewardGroupIdIndex(points, ladder, owned), next) << points;
    EXPECT_EQ(GetNextGetItem(points, ladder, owned), done) << points;
  }
  EXPECT_EQ(GetNextRewardGroupIdIndex(5, {}, owned), -1);
}

TEST_F(EventRulesTest, LongNamesWidenARowUpToItsLimit) {
  const auto width = [](std::vector<int> lengths) {
    return EventAchievementRewardInfoController::StripWidth(lengths, false);
  };
  // Four names take 4 * 128 + 3 * 8.81 = 538.43, with nothing added for the name of nine. Two
  // names of 8 and 9 do add 3 * 21.76. Five short ones would need 675.24 and are held at 648.
  EXPECT_FLOAT_EQ(width({9, 2, 2, 2}), 538.43f);
  EXPECT_FLOAT_EQ(width({8, 9}), 2 * 128 + 8.81f + 3 * 21.76f);
  EXPECT_EQ(width({2, 2, 2, 2, 2}), 648);
}

TEST_F(EventRulesTest, RollsAndDrawsAreOfferedAsFarAsTheyCanBePaid) {
  const struct {
    // The multi count never falls below 2 in these cases, even where 3 held at a cost of 2 pay for
    // one roll. The count after five does fall, to 1 and to 0. A cost of 0 gives 0 there and no
    // division.
    int left, cost, held, multi, after_five;
  } rolls[] = {{10, 1, 20, 5, 5}, {3, 1, 20, 3, 3}, {10, 2, 7, 3, 3}, {10, 2, 3, 2, 1},
               {1, 1, 20, 2, 1},  {10, 2, 1, 2, 0}, {10, 0, 0, 2, 0}};
  for (const auto& [left, cost, held, multi, after_five] : rolls) {
    EXPECT_EQ(Bingo::GetMultiPlayCount(left, cost, held), multi) << left << " " << cost << " " << held;
    EXPECT_EQ(Bingo::GetNextPlayCount(5, left, cost, held), after_five) << left << " " << cost << " " << held;
  }
  // 25 pieces at 3 give 8 draws. 100 would give 33 but stop at 10, or at the 4 that are left.
  for (const auto& [pieces, cost, left, draws] :
       {std::array{25, 3, 40, 8}, {100, 3, 40, 10}, {100, 3, 4, 4}, {2, 3, 40, 0}, {5, 0, 40, 0}})
    EXPECT_EQ(CanPlayBoxGachaCount(pieces, cost, left), draws) << pieces << " " << cost << " " << left;
}

TEST_F(EventRulesTest, LinesAreRowsColumnsAndTwoDiagonals) {
  EXPECT_THAT(Bingo::PanelsOfLine(5, 5), ElementsAre(21, 22, 23, 24, 25));
  EXPECT_THAT(Bingo::PanelsOfLine(5, 6), ElementsAre(1, 6, 11, 16, 21));
  EXPECT_THAT(Bingo::PanelsOfLine(5, 11), ElementsAre(1, 7, 13, 19, 25));
  EXPECT_THAT(Bingo::PanelsOfLine(5, 12), ElementsAre(21, 17, 13, 9, 5));
  EXPECT_THAT(Bingo::PanelsOfLine(5, 13), ElementsAre());
}

TEST_F(EventRulesTest, RowsThatAreSwitchedOffDoNotMoveAGroupsEdge) {
  // Event 2 comes in two runs split by event 3, and only the later run's 500 remains.
  const auto& ladders = SetRows<MultipleReplayPointRewardTable>(R"(1,1,,100,1,101
                                                                   1,0,,200,2,
                                                                   2,1,,300,3,
                                                                   3,1,,400,4,
                                                                   2,1,,500,5,201,1
                                                                   2,0,,600,6,)");
  EXPECT_THAT(ladders.GetRewardInfos(MultipleReplayEventId{1}).reward_point, ElementsAre(100));
  EXPECT_THAT(ladders.GetRewardInfos(MultipleReplayEventId{2}).reward_point, ElementsAre(500));
  EXPECT_EQ(ladders.GetRewardInfos(MultipleReplayEventId{3}).scenario_count, 0);

  // Here the first run remains instead. The switched-off row of event 2 does not end event 1's
  // run, but the active one does, so "late" is dropped.
  const auto& help = SetRows<MultipleReplayHelpTable>("1,1,,a\n2,0,,x\n1,1,,b\n2,1,,c\n1,1,,late");
  EXPECT_THAT(help.GetHelpNames(MultipleReplayEventId{1}), ElementsAre("a", "b"));

  const auto& cards =
      SetRows<EventBingoCardTable>("6,1,1,1,4,20,,\n6,0,1,2,4,20,,\n7,1,3,1,5,30,13,9\n7,0,4,1,5,30,,");
  EXPECT_THAT(cards.GetBingoStageIdList(EventId{6}), ElementsAre(1));
  EXPECT_THAT(cards.GetBingoStageIdList(EventId{7}), ElementsAre(3));
  // Bingo cards are stricter: event 6 may not come back after event 7.
  EXPECT_THROW(SetRows<EventBingoCardTable>("6,1,1,1,4,20,,\n7,1,1,1,4,20,,\n6,1,2,1,4,20,,"), TableError);
}

TEST_F(EventRulesTest, TheSmallTablesKeepTheirOddRules) {
  EXPECT_EQ(SetRows<DungeonGlobal>("5,1,,1\n6,1,,2\n6,1,,3").GetValue(6), 3);
  EXPECT_EQ(DataManager::dungeonGlobal().GetValue(5), 0);
  EXPECT_EQ(SetRows<DungeonSpace>("1,1,,4,1,-150").GetBuffValue(1), -1);
  EXPECT_EQ(SetRows<DungeonEnemy>("1,1,a,5").GetModelNo(2), 1);
  // Neither page has a start, and only the first has an end. Just one is active, so a missing end
  // does not mean that a page stays open.
  EXPECT_EQ(SetRows<StampRallyCardTable>("1,,1#2,,2099-01-01\n2,,2#3,,").GetActivePageList().size(), 1u);
  EXPECT_THROW(SetRows<StampRallyRewardTable>("1,,1.5,,1\n2,,1.5,,2"), TableError);
}

}  // namespace
}  // namespace velumen

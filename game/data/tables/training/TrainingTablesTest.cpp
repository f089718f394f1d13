/*
 * Loads small hand-written rows into the training tables and checks what their lookups answer.
 * SetRows fills a table and hands it back, SetNow moves the clock, and the scripts given to Dice
 * and Random fix what chance would decide. Lookups follow each move of the clock, since the same
 * row can count on one day and not on the next.
 */
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/data/tables/OverrideTable.h"
#include "game/data/tables/testing/TablesFixture.h"
#include "game/data/tables/training/IkuCharaTables.h"
#include "game/data/tables/training/RecommendSpotTables.h"
#include "game/data/tables/training/ResinIconTable.h"
#include "game/data/tables/training/ResinTable.h"

namespace velumen {
namespace {

using TrainingTables = TablesFixture;

// One spot with id 5, open from 2026-06-01 to 2026-07-01. `place` fills the {0} column; its second
// part becomes coord.y, -4 by default.
const ResinTable& SetSpot(std::string_view place = "3#-4") {
  return SetRows<ResinTable>(
      Format("5,1,,1,1,20,,2026-06-01,2026-07-01,0,0,1,60,30,1,1,,,,11#12,,{0},1,,1,0", place));
}

TEST_F(TrainingTables, ASpotIsOpenAtBothEndsOfItsPeriod) {
  const ResinTable& spots = SetSpot();
  for (const auto& [now, open] : {std::pair{"2026-05-31 23:59", 0u},
                                  {"2026-06-01", 1},
                                  {"2026-07-01", 1},
                                  {"2026-07-01 00:00:01", 0}}) {
    SetNow(now);
    EXPECT_EQ(spots.GetReleasedResinInfosInCountry(KuniType::central).size(), open) << now;
  }
  EXPECT_EQ(spots.GetInfo(ResinId{5}).coord.y, -4);
  EXPECT_THROW(SetSpot("3"), TableError);
}

TEST_F(TrainingTables, TheFirstOverrideInForceReplacesACell) {
  const ResinTable::Info& spot = SetSpot().GetInfo(ResinId{5});
  // `spot` is fetched before these rows are loaded, so its accessors must look overrides up when
  // called. The rows valued 1 and 2, without an id and with 0 in the third column, must never
  // show.
  SetRows<OverrideTable>(R"(resin,,1,prob_N,,,1
                            resin,5,0,prob_N,,,2
                            resin,5,1,prob_N,,2026-06-02,3
                            resin,5#1,1,prob_N,,2026-06-03,4
                            resin,5,1,resin_main_epi,2026-06-02,,
                            resin,5,1,prob_R,,,many)");
  EXPECT_EQ(spot.resin_main_epi(), (Ints{11, 12}));
  // On 06-02 the rows valued 3 and 4 both apply and the earlier one wins; on 06-03 only 4 is left;
  // on 06-04 the spot's own 60 returns.
  for (const auto& [now, chance] : {std::pair{"2026-06-02", 3}, {"2026-06-03", 4}, {"2026-06-04", 60}}) {
    SetNow(now);
    EXPECT_EQ(spot.prob_N(), chance) << now;
  }
  EXPECT_EQ(spot.resin_main_epi(), Ints{});
  EXPECT_EQ(spot.prob_R(), 30);
  EXPECT_NE(TakeErrors(), "");
}

TEST_F(TrainingTables, ASpotWearsAnotherIconForATime) {
  const auto& icons = SetRows<ResinIconTable>("5,gold,,2026-06-02");
  EXPECT_EQ(icons.GetResinIconName(ResinId{5}), "gold");
  SetNow("2026-06-03");
  EXPECT_EQ(icons.GetResinIconName(ResinId{5}), "spot_icon_b_5");
  EXPECT_FALSE(icons.HaveReplaceResinIcon());
}

TEST_F(TrainingTables, AReasonIsDrawnAmongThoseThatHold) {
  const auto& reasons = SetRows<RecommendSpotTable>("3,1,0\n1,1,30\n4,1,500\n9,1,500\n2,1,70");
  // The weight of 30 covers draws 0 to 29, so 29 gives Event and 30 passes to the next reason that
  // counts. The two weights of 500 must stay out for that.
  Service<Dice>().Script({29, 30});
  EXPECT_EQ(reasons.GetLotteryRecommendSpotType(true, true, true, false, false), RecommendSpotType::Event);
  EXPECT_EQ(reasons.GetLotteryRecommendSpotType(true, true, true, false, false), RecommendSpotType::UnRead);
  EXPECT_EQ(reasons.GetLotteryRecommendSpotType(false, false, true, false, true), RecommendSpotType::None);
}

TEST_F(TrainingTables, PosesGoByStaminaBandAndByResult) {
  const auto& poses = SetRows<IkuCharaMotionTable>("1,1,2,,,,1\n1,1,2,tired,,\n1,2,2,calm,,\n1,3,2,fresh,,");
  for (const auto& [stamina, face] : {std::pair{29, "tired"}, {30, "calm"}, {79, "calm"}, {80, "fresh"}}) {
    EXPECT_EQ(poses.GetInfo(CharaId{1}, stamina, ConditionType::Good, 0).face, face);
  }
  const auto& cutins = SetRows<IkuCharaMotionCutinTable>("1,1,proud,,\n1,2,glad,,\n1,1,beaming,,");
  // Two rows fit GreatSuccess, and a draw of 1 takes the second, counting from 0.
  Service<Random>().Script({1});
  EXPECT_EQ(cutins.GetInfo(CharaId{1}, CommuResultType::GreatSuccess, 0).face, "beaming");
  EXPECT_EQ(cutins.GetInfo(CharaId{1}, CommuResultType::Success, 1).face, "");
}

}  // namespace
}  // namespace velumen

/*
 * Checks the training tables on small texts given as rows, and on the sample tables where several
 * must fit together. The cases are the edges: cells left out, repeated ids, rows too few, and
 * searches that find nothing.
 */
#include "game/data/tables/testing/TablesFixture.h"
#include "game/data/tables/training/TrainingSkillTables.h"
#include "game/training/model/tables/CommuTables.h"
#include "game/training/model/tables/ConstantTables.h"
#include "game/training/model/tables/EpisodeTables.h"
#include "game/training/model/tables/ResinPointRewardTable.h"

namespace velumen {

namespace {

using RunTables = TablesFixture;

TEST_F(RunTables, AnEpisodesLastCellsAreOptionalButItsIdIsItsOwn) {
  // The first row ends after its type and has an empty frame; the second is complete, with
  // character 5 and event 7. The third is switched off by its second cell, so its missing cells do
  // no harm.
  const IkuEpiTable& table = SetRows<IkuEpiTable>(R"(1,1,0,,1,2,1,0,0,0,0,short,1
                                                     2,1,0,2,1,2,1,0,0,0,0,long,2,5,7,
                                                     2,0,switched off)");
  EXPECT_EQ(table.GetInfo(IkuEpiId{1}).frame, IkuEpiFrame::all);
  EXPECT_EQ(table.GetInfoListByType(CharaId{5}, EpisodeType::CharaSub, false).size(), 1u);
  EXPECT_TRUE(table.HasEpiByEventId(EventId{7}, EpisodeType::CharaSub));
  // Row 1 has this type and no event, yet `none` must not find it.
  EXPECT_FALSE(table.HasEpiByEventId(EventId::none, EpisodeType::CharaMain));
  EXPECT_THROW(SetRows<IkuEpiTable>("1,1,0,,1,2,1,0,0,0,0,a,1\n1,1,0,,1,2,1,0,0,0,0,b,1"), TableError);
  EXPECT_THROW(SetRows<CharacteristicBonus>(",1,,100"), TableError);
}

TEST_F(RunTables, EpisodesAreFoundByTheirGardenAndTheirCard) {
  UseSampleTables();
  EXPECT_TRUE(DataManager::iku_epi_table().IsSageWizardIkuEpiId(IkuEpiId{42301}));
  EXPECT_FALSE(DataManager::iku_epi_table().IsSageWizardIkuEpiId(IkuEpiId{40101}));
  EXPECT_EQ(DataManager::iku_scenario_table().GetCardIdByEpiId(IkuEpiId{20101}), CardId{11});
  // An episode that no card lists gives `none`.
  EXPECT_EQ(DataManager::iku_scenario_table().GetCardIdByEpiId(IkuEpiId{40101}), CardId::none);
}

TEST_F(RunTables, TheLastConstantMayBeMissingButNoOther) {
  std::string rows;
  // These 43 rows are one too few. The row added below makes 44, which is enough, and the optional
  // constant after them is 0.
  for (int row = 0; row < 43; ++row) rows += ",,1\n";
  EXPECT_THROW(SetRows<IkuConstant>(rows), TableError);
  EXPECT_EQ(SetRows<IkuConstant>(rows + ",,1").Turn_ControlSubEpisode, 0);

  const SpecialCommandConstant& places = SetRows<SpecialCommandConstant>("1,0.5\n2,7\n1,3");
  // The row of place 2 between them does not count, so position 1 is the value 3, and position 2
  // is already past the end.
  EXPECT_EQ(places.GetValue(SpecialCommandId::Talk, 1), 3);
  EXPECT_EQ(places.GetValue(SpecialCommandId::Talk, 2), 0);
  EXPECT_NE(TakeErrors(), "");
}

TEST_F(RunTables, AStepOfExactlySoManyPointsIsNeitherNextNorLast) {
  const ResinPointRewardTable& table =
      SetRows<ResinPointRewardTable>("1,1,1,100,0\n1,1,2,200,0\n1,1,3,300,0");
  const PointRewardGroupID group{1};
  // The steps are at 100, 200 and 300. From 200 the next is 300 and the last is 100, and above 300
  // there is none.
  EXPECT_EQ(table.GetNextRewardInfoByPoint(group, 200).point, 300);
  EXPECT_EQ(table.GetLastRewardInfoByPoint(group, 200).point, 100);
  EXPECT_EQ(table.GetNextRewardInfoByPoint(group, 300).point, -1);
  // A group without rows still gives a step that carries the id asked for.
  EXPECT_EQ(table.GetRewardInfoByRewardNum(PointRewardGroupID{2}, 1).id, PointRewardGroupID{2});
}

// The first level is that of the first row, not level 1. The rows have the levels 2, 1 and 2, so
// level 1 finds its own one, and level 3, which has none, gets the two of level 2.
TEST_F(RunTables, ALevelWithoutTermsHasThoseOfTheFirst) {
  const TrainingSkillTermsTable& table =
      SetRows<TrainingSkillTermsTable>(",1,1,2,5,0,1,,\n,1,1,1,5,0,2,,\n,1,1,2,5,0,3,,");
  EXPECT_EQ(table.GetSkillinfoByLevelt(IkuSkillId{1}, 1).size(), 1u);
  EXPECT_EQ(table.GetSkillinfoByLevelt(IkuSkillId{1}, 3).size(), 2u);
  EXPECT_TRUE(table.GetSkillinfoByLevelt(IkuSkillId{2}, 1).empty());
}

}  // namespace

}  // namespace velumen

/*
 * Pins down how the tower's tables treat odd cells, repeated ids and the order of rows. Each test
 * feeds small CSV texts to a table through SetRows and asks it through its public getters. Lenient
 * tables turn blanks into zeros, strict ones refuse the load with a TableError.
 */
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/data/tables/testing/TablesFixture.h"
#include "game/rovora/tables/RovoraDropTables.h"
#include "game/rovora/tables/RovoraDungeonTables.h"

namespace velumen {
namespace {

using RovoraTablesTest = TablesFixture;

TEST_F(RovoraTablesTest, LenientCellsThatAreEmptyOrMissingReadAsZero) {
  // The fourth cell switches a row on. It is empty in the third row and missing in the fourth, so
  // two of the four remain.
  const auto& map = SetRows<RovoraDungeonMap>(R"(1,1,5,1,,,
                                                 1,2,4,1,3,0,2#
                                                 1,2,6,,3,0,1
                                                 1,2)");
  const auto cells = map.GetMap(MapId{1});
  ASSERT_EQ(cells.size(), 2u);
  EXPECT_EQ(cells[0].quest_type, RoomType::none);
  EXPECT_EQ(cells[0].disaster_ranks, std::vector{0});
  EXPECT_EQ(cells[1].disaster_ranks, (std::vector{2, 0}));
  EXPECT_EQ(map.GetInfo(MapId{1}, 9, 3).space_no, 3);
  EXPECT_EQ(SetRows<RovoraDropGroup>("5,2,7,1").GetInfoList(5).at(0).lottery_rate, 0);
  // A piece that is no number becomes 0 and is reported, not thrown, and the pieces after it are
  // still read.
  EXPECT_EQ(SetRows<RovoraDungeonMap>("1,1,5,1,3,0,x#3").GetMap(MapId{1}).at(0).disaster_ranks,
            (std::vector{0, 3}));
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("でした。x"));
}

TEST_F(RovoraTablesTest, StrictCellsAndRepeatedIdsFailTheLoad) {
  // These are the 17 cells before the list of key rates, so each text added below decides the
  // 18th: missing, empty, or with an empty last piece.
  const std::string floor = "1,1,name,1,0,0,1,1,1,1,0,1,1,1,1,1,1";
  EXPECT_EQ(SetRows<RovoraDungeonData>(floor + ",1#2").GetInfo(0).key_rate_ids, (std::vector{1, 2}));
  for (const char* rates : {"", ",", ",1#"})
    EXPECT_THROW(SetRows<RovoraDungeonData>(floor + rates), TableError) << rates;
  // Even the lenient table needs its list cell to be there: this row stops at six cells, while an
  // empty seventh reads as a single 0.
  EXPECT_THROW(SetRows<RovoraDungeonMap>("1,1,5,1,1,0"), TableError);
  EXPECT_THROW(SetRows<RovoraGlobalTable>("7,1,rate,"), TableError);
  EXPECT_THROW(SetRows<RovoraGlobalTable>("7,1,rate,5\n7,1,rate,6"), TableError);
}

TEST_F(RovoraTablesTest, ListsComeInTheOrderThatTheirReadersRelyOn) {
  // Sorted by rate, 1 comes first; 3 and 2 share a rate and keep their order in the table, not the
  // one asked for. The repeated 1 comes once and the unknown 9 is dropped.
  const auto rates = SetRows<RovoraDungeonKeyRateTable>("3,1,2,2\n1,1,1,1\n2,1,2,0").GetInfo({2, 3, 1, 1, 9});
  ASSERT_EQ(rates.size(), 3u);
  EXPECT_EQ((std::vector{rates[0].id, rates[1].id, rates[2].id}), (std::vector{1, 3, 2}));
  EXPECT_FALSE(rates[1].timed_open_flag);

  const auto& drops = SetRows<RovoraEventDungeonDropGroupTable>("7,1,1,10,11,11,12,0");
  // The repeated 11 is listed once, and the 0 is kept.
  EXPECT_EQ(drops.GetAllId(EventId{7}, DungeonId{1}), (std::vector{10, 11, 12, 0}));
  EXPECT_EQ(drops.GetRovoraDropGroupId(EventId{7}, DungeonId{1}, 5), 0);
}

}  // namespace
}  // namespace velumen

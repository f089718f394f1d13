/*
 * Checks the card tables, and the constants and character look-ups that go with them, on rows
 * written as CSV text. Some tests move the clock to show that release dates are judged at the
 * moment of asking. Their steps must keep their order, as they compare answers before and after a
 * change.
 */
#include "engine/values/Format.h"
#include "engine/values/Json.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/characters/CostumeTable.h"
#include "game/data/tables/testing/TablesFixture.h"

namespace velumen {
namespace {

class CardTables : public TablesFixture {
 protected:
  // Writes columns 0 to 18, the ones that a row must have; `tail` starts with a comma and goes on
  // from column 19.
  static std::string Card(int id, int chara, int rarity, std::string_view tail = "") {
    return Format("{0},1,card,{1},{2},1,,0,30,4,,,,,,,10,model,2{3}\n", id, chara, rarity, tail);
  }
  /// Each row holds ten times its number.
  static GlobalInfo& SetConstants(int rows) {
    // The value goes to column 2, so an expected 610 below points to row 61.
    std::string csv;
    for (int row = 0; row < rows; ++row) csv += Format(",,{0}\n", row * 10);
    return SetRows<GlobalInfo>(csv);
  }
};

TEST_F(CardTables, ACardAppearsWhenTheClockReachesItsStart) {
  // Card 9 starts later than the clock stands; card 5 has a rarity out of range, which reads as n,
  // and no size, which reads as 100.
  const auto& cards = SetRows<CharacterCardTable>(Card(9, 1, 4, ",0,1,2026-07-01") + Card(5, 1, 9));
  EXPECT_EQ(cards.GetInfo(CardId{5}).rarity, Rarity::n);
  EXPECT_EQ(cards.GetInfo(CardId{5}).home_position_size, 100);
  EXPECT_EQ(cards.GetInfo(CardId{9}).id, CardId::none);
  EXPECT_EQ(cards.GetInfo(CardId{9}).rarity, Rarity::n);
  EXPECT_EQ(cards.GetBiggestCardId(), 5);
  EXPECT_EQ(cards.GetCardDatabyCharaId(CharaId{1}).size(), 1);
  SetNow("2026-07-01");
  EXPECT_TRUE(cards.GetInfo(CardId{9}).adult_flag);
  EXPECT_EQ(Numbers(cards.GetInfoList()), (Ints{9, 5}));
  EXPECT_THROW(SetRows<CharacterCardTable>(Card(5, 1, 1) + Card(5, 2, 1)), TableError);
}

TEST_F(CardTables, ExperienceGivesLevelAndProgress) {
  // Columns 1 to 4 are the rarities. Row 1 is blank, as level 1 begins at 0 anyway, and the 900 of
  // rarity 4 is the largest total.
  const auto& levels = SetRows<CardLevelTable>("1,,,,\n2,100,1,100,100\n3,250,2,250,900");
  for (const auto [exp, level] : {std::pair{0, 1}, {99, 1}, {100, 2}, {249, 2}, {250, 3}, {10000, 3}}) {
    EXPECT_EQ(levels.GetInfoByExp(exp, 1).level, level) << exp;
  }
  EXPECT_EQ(levels.GetInfoByRank(2, 1).this_lv_exp_diff, 150);
  EXPECT_EQ(levels.GetInfoByRank(3, 1).next_lv_exp_sum, 250);
  EXPECT_EQ(levels.max_exp, 900);
  EXPECT_EQ(levels.GetExpPercentual(100, 1), 0);
  EXPECT_EQ(levels.GetExpPercentual(249, 1), 1);
  EXPECT_EQ(levels.GetExpPercentual(1, 2), 0) << "a step of one point";
}

TEST_F(CardTables, GrowthCountsUpToTheLevelReached) {
  // Card 5 has its gain at 20 before the one at 10; at level 10 only the second row counts, and
  // card 6 stays out.
  const auto& growth = SetRows<CardGrownListTable>(",1,5,20,3,1,0\n,1,5,10,3,2,0\n,1,6,1,3,3,0");
  EXPECT_EQ(Numbers(growth.GetInfo(CardId{5}, 10), &CardGrownListTable::Info::type_id), Ints{2});
}

TEST_F(CardTables, TraitsSortByRankThenId) {
  // Id 5 is not released before 2030 and id 6 is of another type, so three remain; 10 and 20 tie
  // on rank 1 and go by id.
  const auto& traits = SetRows<CharacteristicTable>(R"(30,1,,,2,2,0,0,0,
                                                       20,1,,,2,1,0,0,0,
                                                       10,1,,,2,1,0,0,0,,0,
                                                       5,1,,,2,1,0,0,0,,0,2030-01-01
                                                       6,1,,,3,1,0,0,0,)");
  EXPECT_EQ(Numbers(traits.GetSortedInfoByType(CharacteristicType::Red), &CharacteristicTable::Info::id),
            (Ints{10, 20, 30}));
}

TEST_F(CardTables, ACharactersFilesAreCalledAsItsCardsSay) {
  SetRows<CostumeTable>("11,1,mira_summer,1,1");
  // Must come before the card is set, since the card's `live2d_name` then changes the prefix.
  EXPECT_EQ(RoomCharaInfo().ModelOf(CharaId::isetin), "isetin_main") << "no table says otherwise yet";
  SetRows<CharacterCardTable>("11,1,card,1,1,1,,0,30,4,,,,,,,10,mira_summer,2");
  EXPECT_EQ(RoomCharaInfo().ModelOf(CharaId::isetin), "mira_main");
}

TEST_F(CardTables, ASupportingCharacterIsOfferedUnderEventsOnceItHasACard) {
  // 24 has a row from the start but is listed under events only when its card is released; 25
  // needs no card.
  const auto& charas = SetRows<CharacterInfoTable>("1,1,a,,2,,,,,,\n24,1,b,,2,,,,,,,1\n25,1,c,,6,,,,,,,0");
  SetRows<CharacterCardTable>(Card(1, 24, 1, ",0,0,2026-07-01"));
  EXPECT_EQ(Numbers(charas.GetCharaIdByKuni(KuniType::event_)), Ints{25});
  SetNow("2026-07-01");
  EXPECT_EQ(Numbers(charas.GetCharaIdByKuni(KuniType::event_)), (Ints{24, 25}));
  EXPECT_EQ(Numbers(charas.GetCharaIdByKuni(KuniType::north)), Ints{1});
}

TEST_F(CardTables, AskingForCostumesBeforeTheLoadIsLogged) {
  EXPECT_TRUE(DataManager::costume_table().GetInfoList(CharaId{1}).empty());
  // An empty list alone cannot tell a missing table from an empty one; the log does.
  EXPECT_NE(TakeErrors(), "");
  EXPECT_TRUE(SetRows<CostumeTable>("").GetInfoList(CharaId{1}).empty());
}

TEST_F(CardTables, ConstantsAddedLaterHaveDefaults) {
  EXPECT_THROW(SetConstants(60), TableError);
  // 61 rows end at row 60, so the constant in row 61 falls back to 999.
  EXPECT_EQ(SetConstants(61).Training_MAX_Parameter, 999);
  GlobalInfo& constants = SetConstants(62);
  EXPECT_EQ(constants.Training_MAX_Parameter, 610);
  constants.SetHasChara(Json::Parse(R"({"def_has_card": 7, "max_has_card": null})"));
  EXPECT_EQ(constants.default_card_chara_val, 7);
  EXPECT_EQ(constants.MAX_HasCard, 130);
}

TEST_F(CardTables, TheChanceOfALimitBreakGoesByTheGapInRarity) {
  const GlobalInfo& constants = SetConstants(61);
  // A lower first rarity takes row 27, equal ones row 28, and ssr over n row 31.
  EXPECT_EQ(constants.GetReleaseRate(Rarity::n, Rarity::ssr), 270);
  EXPECT_EQ(constants.GetReleaseRate(Rarity::sr, Rarity::sr), 280);
  EXPECT_EQ(constants.GetReleaseRate(Rarity::ssr, Rarity::n), 310);
  EXPECT_EQ(constants.GetReleaseRate(Rarity::ssr, Rarity::none), 0);
}

TEST_F(CardTables, TheThirdAnniversaryChangesTheRankBorders) {
  const GlobalInfo& constants = SetConstants(64);
  EXPECT_EQ(constants.GetMissionKyaraRankByParam(249), MissionCharaRank::C);
  EXPECT_EQ(constants.GetMissionKyaraRankByParam(1000), MissionCharaRank::S_plus);
  EXPECT_EQ(constants.GetMissionKyaraRankByParam(2101), MissionCharaRank::X);
  EXPECT_EQ(constants.GetMissionTeamRank(499), MissionTeamRank::beginner);
  EXPECT_EQ(constants.GetMissionTeamRank(625), MissionTeamRank::platinum);
  // The table is already built, so the flag has to be read at each call: 625 moves from platinum
  // to platinum_plus.
  DataManager::third_anniv_gacha_release_flag() = true;
  EXPECT_EQ(constants.GetMissionKyaraRankByParam(370), MissionCharaRank::A);
  EXPECT_EQ(constants.GetMissionTeamRank(625), MissionTeamRank::platinum_plus);
}

}  // namespace
}  // namespace velumen

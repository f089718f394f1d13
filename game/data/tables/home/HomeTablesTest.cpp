/*
 * Tests the home and voice tables with small CSV texts, which SetRows loads before the table is
 * asked. Much depends on the date: a test runs on the fixture's day, 1 June 2026, until it calls
 * SetNow, and that setting then lasts for its later checks. Random draws are scripted beforehand,
 * so that a choice among several lines has one expected result.
 */
#include "engine/values/Random.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/characters/HeroineBirthdayDateTable.h"
#include "game/data/tables/home/BackgroundTable.h"
#include "game/data/tables/home/BgmTable.h"
#include "game/data/tables/home/HomeEffectTable.h"
#include "game/data/tables/home/SpecialBackgroundTable.h"
#include "game/data/tables/home/WebViewTable.h"
#include "game/data/tables/house/PhonographTables.h"
#include "game/data/tables/house/VoicePlayListDate.h"
#include "game/data/tables/testing/TablesFixture.h"

namespace velumen {
namespace {

using HomeTables = TablesFixture;

TEST_F(HomeTables, MusicThatIsNotOfferedCanStillBePlayed) {
  // Track 2 lacks the display flag and track 3 starts only in 2030, which leaves track 1 on offer.
  const auto& music = SetRows<BgmTable>("1,1,,,a,1,,,,1\n2,1,,,b,2,,,\n3,1,,,c,3,,2030-01-01,,1");
  EXPECT_EQ(Numbers(music.GetIdList_HomeSetting()), Ints{1});
  EXPECT_EQ(music.GetInfo(BgmId{3}, true).file_name, "");
  EXPECT_EQ(music.GetInfo(BgmId{3}, false).file_name, "c");
}

TEST_F(HomeTables, ThePlayersBirthdayGoesBeforeACharacters) {
  // The first row has type 3, which is neither kind of birthday, so it must not be chosen although
  // it comes first and has no end.
  const auto& special =
      SetRows<SpecialBackgroundTable>(",1,,,1,9,3\n,1,2027-01-01,2028-12-31,1,2,1\n,1,,,1,3,2");
  DataManager::main_info().birth_month = 2;
  DataManager::main_info().birth_day = 29;
  // The character's row runs through 2027 and 2028. The player's birthday falls on 1 March in 2027
  // but on 29 February in 2028, a leap year, so on 1 March 2028 the character's background is
  // back.
  for (const auto& [now, shown] : {std::pair{"2026-06-01", 1},
                                   {"2027-02-28", 2},
                                   {"2027-03-01", 3},
                                   {"2028-02-29", 3},
                                   {"2028-03-01", 2}}) {
    SetNow(now);
    EXPECT_EQ(special.GetSpecialBackgroundId(BackgroundId{1}), BackgroundId{shown}) << now;
  }
  EXPECT_EQ(special.GetBackgroundSwitchName(BackgroundId{1}, "own"), "own") << "during the tutorial";

  // The clock still stands at 1 March 2028, so background 1 becomes 2, and this row supplies its
  // picture name. The tutorial must be ended first, or the own name would come back.
  SetRows<BackgroundTable>("2,1,,hers");
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  EXPECT_EQ(special.GetBackgroundSwitchName(BackgroundId{1}, "own"), "hers_1") << "noon at the player's";
}

TEST_F(HomeTables, EffectsInTheirPeriodComeByPriority) {
  // Rows 4 and 5 have the highest priority but must stay out: 4 is not enabled and 5 ended in
  // January 2026. Rows 1 and 3 tie and keep their order.
  const auto& effects =
      SetRows<HomeEffectTable>("1,1,,,,,,,3\n2,1,,,,,,,5\n3,1,,,,,,,3\n4,,,,,,,,9\n5,1,,2026-01-01,,,,,9");
  EXPECT_EQ(Numbers(effects.GetList(), &HomeEffectTable::Info::id), (Ints{2, 1, 3}));
  EXPECT_EQ(effects.GetLimitTime("07:30:00"), DateTime(2026, 6, 1, 7, 30));
  EXPECT_EQ(effects.GetLimitTime("07:30"), DateTime::Min());
}

TEST_F(HomeTables, TheLatestBirthdayVoicesThatHaveStartedAreUsed) {
  // In June 2026 the set of 2023 is the latest to have started, as that of 2030 lies ahead. In
  // 2021 none has started, and the plain birthday type is expected.
  const auto& sets = SetRows<HeroineBirthdayDateTable>("2022-01-01,52\n2023-01-01,91,1\n2030-01-01,133");
  EXPECT_EQ(sets.GetCurrentVoiceType(), VoiceType::heroine_birthday_3rd);
  SetNow("2021-01-01");
  EXPECT_EQ(sets.GetCurrentVoiceType(), VoiceType::heroine_birthday);
}

TEST_F(HomeTables, ALineIsDrawnAmongThoseOfItsKindAndAge) {
  const auto& voices = SetRows<CharacterVoiceTable>("5,1,1,1,a\n5,1,1,1,b,1,40\n5,1,2,1,c,0,40\n5,1,1,2,d,2");
  Service<Random>().Script({1});
  EXPECT_EQ(voices.GetInfo(CharaId{5}, VoiceType::Home, false).text, "d");
  EXPECT_EQ(voices.GetInfo(CharaId{5}, VoiceType::Home, 1, true).text, "b");
  EXPECT_EQ(voices.GetInfo(CharaId{5}, VoiceType::noon, false).text, "");
  // Two rows carry the id 40 and both are expected, so the list keeps repeats.
  EXPECT_EQ(Numbers(voices.GetPhonographIdList(CharaId{5}, false)), (Ints{40, 40}));
  EXPECT_EQ(Numbers(voices.GetPhonographIdList(CharaId{5}, true)), Ints{});
}

TEST_F(HomeTables, TheFirstEntryInSeasonNamesTheLine) {
  // The first row ended in 2021 and is passed over. The other two are both in season, and the
  // priority 2 shows that the earlier of them is used.
  const auto& seasons =
      SetRows<VoicePlayListDate>("2020-01-01,2021-01-01,21,1\n2026-01-01,,21,5,2\n2026-01-01,,21,3");
  Service<Random>().Script({6});
  EXPECT_EQ(seasons.GetVoiceNum(VoiceType::day_new_year), 6);
  EXPECT_EQ(seasons.GetVoicePriority(VoiceType::day_new_year), 2);
  EXPECT_EQ(seasons.GetVoiceNum(VoiceType::day_sea), VoicePlayListDate::kNotActive);
  EXPECT_EQ(seasons.GetActualVoiceList().size(), 2);
}

TEST_F(HomeTables, ADefaultVoiceIsReadFromItsName) {
  // Both names belong to character 5; the number 3 can only come from the second.
  const auto& voices = SetRows<PhonographDefaultVoiceTable>("1,voice_5_1_1\n1,voice_5_2_3_adult");
  EXPECT_EQ(voices.GetInfo(CharaId{5}).type, VoiceType::morning);
  EXPECT_EQ(voices.GetInfo(CharaId{5}).num, 3);
  EXPECT_EQ(voices.GetInfo(CharaId{6}).voice_name, "");
  // A name with too few parts must fail while the table is loaded, not at a later look-up.
  EXPECT_THROW(SetRows<PhonographDefaultVoiceTable>("1,voice_5_1"), TableError);
}

TEST_F(HomeTables, APageKeepsItsNameUnlessItHasMoved) {
  // This check has to come first, since the next line loads a row that renames the same page.
  EXPECT_EQ(DataManager::web_view_table().Remane("help"), "help");
  EXPECT_EQ(SetRows<WebViewTable>(",1,help,help2").Remane("help"), "help2");
}

}  // namespace
}  // namespace velumen

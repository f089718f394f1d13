#include "engine/values/Format.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/missions/MissionCharacterBarterTable.h"
#include "game/data/tables/missions/MissionGrowthTables.h"
#include "game/data/tables/missions/MissionSkillEffectTable.h"
#include "game/data/tables/missions/MissionSkillTable.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/data/tables/testing/TablesFixture.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/resources/language/Localized.h"
#include "sample/SampleBuiltIn.h"

namespace velumen {
namespace {

using MissionTables = TablesFixture;

TEST_F(MissionTables, AStepWithoutARowCannotBePaid) {
  const auto& costs = SetRows<MissionCharacterNeedPointTable>(",1,2,3,10\n,1,2,3,20\n,2,2,3,30");
  EXPECT_EQ(costs.GetMissionSkillNeedPoint(Rarity::r, 3), 10);
  EXPECT_EQ(costs.GetLeaderSkillNeedPoint(Rarity::r, 3), 30);
  EXPECT_EQ(costs.GetMissionSkillNeedPoint(Rarity::n, 3), 99999);
  EXPECT_EQ(costs.GetParamNeedPoint(Rarity::r, 3), 999999);
}

TEST_F(MissionTables, PartingGivesByTraitAndByTheSumOfParameters) {
  SetRows<CharacteristicTable>("9,1,,,3,2,0,0,0,");
  const auto& barter =
      SetRows<MissionCharacterBarterTable>(",1,6,151,200,1\n,1,6,150,150,2\n,1,5,3,2,3\n,1,5,2,3,4");
  EXPECT_EQ(barter.GetParameterReward(Ints{10, 20, 30, 40, 50}), RewardGroupId{2});
  EXPECT_EQ(barter.GetParameterReward(Ints{149}), RewardGroupId::none);
  EXPECT_EQ(barter.GetTokuseiReward(CharacteristicId{9}), RewardGroupId{4});
}

TEST_F(MissionTables, ASkillsDescriptionShowsTheNumbersOfItsEffects) {
  const MissionSkillId skill{7};
  const auto& effects = SetRows<MissionSkillEffectTable>(R"(,1,7,2,30,,,,12.5,,,,,,,,,4
                                                            ,1,7,1,,,,,10.0,,,,,,,,,
                                                            ,1,7,2,,,,,,,,,,,,,,)");
  EXPECT_EQ(effects.GetSkillinfoByLevelt(skill, 3).size(), 2);
  EXPECT_EQ(effects.GetSkillInfoByLevel(skill, 3).level, 0);
  const auto& skills = SetRows<MissionSkillTable>("7,1,1,,#1 #2,0,\n7,1,2,,#1 #2 #X #M #1,0,");
  EXPECT_EQ(skills.GetSkillinfoByLevel(skill, 2).description, "12.5 -1 30 4 12.5");
  EXPECT_EQ(skills.GetSkillinfoByLevel(skill, 1).description, "10 #2");
  EXPECT_EQ(skills.GetSkillinfoByLevel(skill, 5).description, "#1 #2");
}

const MissionStageTableP& SetStage(std::string_view open_days, std::string_view end = "") {
  SetRows<MissionStageOpenDay>(
      "1,1,1#3,,\n2,1,1#2#3,,\n3,1,5#6#0,,\n4,1,1,,2020-01-01 20:00\n5,1,0#1#2#3#4#5#6,,");
  return SetRows<MissionStageTableP>(Format("1,1,,2,3,,,,,,{0},,,{1}", end, open_days));
}

TEST_F(MissionTables, AnOpenDayLastsUntilFourInTheMorning) {
  const MissionStageTableP& stages = SetStage("99#1");
  for (const auto& [now, open] : {std::pair{"2026-06-01 03:59", false},
                                  {"2026-06-01 04:00", true},
                                  {"2026-06-02 03:30", true},
                                  {"2026-06-02 04:00", false}}) {
    SetNow(now);
    EXPECT_EQ(stages.IsDayOfWeekSpecialStage(MissionStageId{1}), open) << now;
  }
  EXPECT_THROW(SetRows<MissionStageOpenDay>("1,1,,,"), TableError);
}

TEST_F(MissionTables, AStageClosesAtWhateverComesFirst) {
  const struct {
    const char *open_days, *end, *now;
    double hours;
  } cases[] = {
      {"1", "", "2026-06-01 10:00", 18},
      {"1", "", "2026-06-02 03:00", 1},
      {"2", "", "2026-06-01 10:00", 66},
      {"3", "", "2026-06-06 12:00", 40},
      {"4", "", "2026-06-01 18:30", 1.5},
      {"4", "", "2026-06-01 21:00", 0},
      {"4#1", "", "2026-06-01 21:00", 7},
      {"4", "2026-06-01 19:00", "2026-06-01 18:00", 1},
      {"4", "2026-06-01 23:00", "2026-06-01 18:00", 2},
      {"2", "2026-06-02 01:00", "2026-06-01 10:00", 15},
      {"", "2026-06-03 10:00", "2026-06-01 10:00", 48},
      {"5", "", "2026-06-01 10:00", 18 + 7 * 24},
      {"99", "", "2026-06-01 10:00", 18},
  };
  for (const auto& one : cases) {
    SetNow(one.now);
    const auto& stage = SetStage(one.open_days, one.end).GetInfo(MissionStageId{1});
    EXPECT_EQ(MissionStageTableP::GetRemainingTime(stage).TotalHours(), one.hours)
        << one.open_days << " at " << one.now;
  }
}

TEST_F(MissionTables, TheRemainingTimeIsToldInItsLargestUnit) {
  sample::FillBuiltIn();
  LocalizeManager::Instance()->Initialize();
  const auto text = [](const char* end) {
    return MissionStageTableP::GetTimeText({.end = DateTime::Parse(end)});
  };
  EXPECT_EQ(text("2026-06-03 17:00"), Localized("DATA_MANAGER_MISSION_REMAIN_TIME_DAY", 2));
  EXPECT_EQ(text("2026-06-01 13:30"), Localized("DATA_MANAGER_MISSION_REMAIN_TIME_HOUR", 1, 30));
  EXPECT_NE(text("2026-06-01 12:42:59").find("42"), std::string::npos);
}

}  // namespace
}  // namespace velumen

/*
 * Tests the story tables, and the player data built on them, against small CSV tables written in
 * the code. The fixture loads one linked set of chapters, episodes and a key experience period; a
 * test then moves the clock, sets the player's progress or replaces a table. The order within a
 * test matters, since later checks build on the clock and tables set before them.
 */
#include "engine/values/Json.h"
#include "game/data/player/stories/MainScenarioExp.h"
#include "game/data/player/stories/MainScenarioShareRewardReceiveInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioKeyExpTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/data/tables/testing/TablesFixture.h"

namespace velumen {
namespace {

// Three chapters in parts 1, 1.5 and 2, with five episodes. The tests expect the clock to begin
// inside the period of 2026-06-01 to 2026-06-02.
class StoryTables : public TablesFixture {
 protected:
  StoryTables() {
    // The first row leaves its part empty and so falls into part 1.
    SetRows<MainScenarioChapterTable>("1,1,,\n2,1,,,1.5\n3,1,,,2");
    // Chapter 2 counts on with numbers 3 and 4, while chapter 3 begins again at 1 and starts on
    // 2026-07-01. Episodes 21, 22 and 31 refer to period 5.
    SetRows<MainScenarioTable>(R"(11,1,1,,1,1,0
                                  12,1,2,,1,1,0
                                  21,1,3,,2,1,0,,,5
                                  22,1,4,,2,1,0,,,5
                                  31,1,1,,3,1,0,2026-07-01,,5)");
    // Period 5 needs 100 experience and names episode 12 as the one to unlock first.
    SetRows<MainScenarioKeyExpTable>("5,1,100,12,2026-06-01,2026-06-02");
  }
  // Replaces both lists, so unread episodes from an earlier call do not linger.
  static void Unlock(const Ints& unlocked, const Ints& unread = {}) {
    DataManager::scenario_select_info().main_unlocked_ids = unlocked;
    DataManager::scenario_select_info().main_unread_ids = unread;
  }

  const MainScenarioChapterTable& chapters() { return DataManager::main_scenario_chapter_table(); }
  const MainScenarioTable& episodes() { return DataManager::main_scenario_table(); }
};

TEST_F(StoryTables, TheNextEpisodeMayBeginAgainOrCountOn) {
  constexpr int kNone = MainScenarioTable::kNoNextEpisode;
  // 12 to 21 counts on from number 2 to 3; 22 to 31 begins again at 1. 31 is the last episode, and
  // 99 is not in the table.
  for (const auto [id, next] : {std::pair{11, 12}, {12, 21}, {22, 31}, {31, kNone}, {99, kNone}})
    EXPECT_EQ(episodes().GetNextChapterId(id), next);
  EXPECT_EQ(episodes().GetSingleScenarioScriptName(22), "scenario_main_2-4");
  EXPECT_EQ(episodes().GetSingleScenarioScriptName(99), "");
}

TEST_F(StoryTables, APartStartsAMomentBeforeItsChapterOpens) {
  EXPECT_EQ(chapters().GetLargestPart(), 1.5f);
  SetNow("2026-07-01");
  // At the exact start of episode 31 part 2 counts as started, while chapter 3 opens only after
  // that moment.
  EXPECT_EQ(chapters().GetLargestPart(), 2);
  EXPECT_FALSE(episodes().IsOpenChapter(MainScenarioChapterId{3}));
  // Without episodes no part can start, even though its chapters are still there.
  SetRows<MainScenarioTable>("");
  EXPECT_FALSE(chapters().IsPartStart(1));
  EXPECT_EQ(SetRows<MainScenarioChapterTable>("").GetLargestPart(), 0);
}

TEST_F(StoryTables, APartThatComesAgainKeepsItsLastRun) {
  // Part 2 comes in two runs. The second, chapters 3 and 4, replaces chapter 1.
  SetRows<MainScenarioChapterTable>("1,1,,,2\n2,1,,,1\n3,1,,,2\n4,1,,,2");
  EXPECT_EQ(chapters().GetScenarioAllChapterDictionary().begin()->first, 1);
  EXPECT_EQ(chapters().GetPartCount(), 3);
  EXPECT_FALSE(chapters().IsChapter(MainScenarioChapterId{1}));
  // Chapter 4 is second in the run that stayed. Chapter 2 belongs to part 1, so asking for it in
  // part 2 falls back to 1.
  EXPECT_EQ(chapters().GetSeasonChapterId(2, MainScenarioChapterId{4}), 2);
  EXPECT_EQ(chapters().GetSeasonChapterId(2, MainScenarioChapterId{2}), 1);
}

TEST_F(StoryTables, AKeyExperiencePeriodHasNeitherOfItsEnds) {
  const auto& periods = DataManager::main_scenario_key_exp_Table();
  // Chapter 2, in part 1.5, has episodes with period 5; those of part 1 have none.
  EXPECT_TRUE(periods.IsExpEvent(1.5f));
  EXPECT_FALSE(periods.IsExpEvent(1.0f));
  SetNow("2026-06-01");
  EXPECT_FALSE(periods.IsExpEvent(1.5f));
}

TEST_F(StoryTables, KeyExperienceOpensChaptersWhenThereIsEnough) {
  // Builds a new MainScenarioExp for each call, so no result carries over from one check to the
  // next.
  const auto reached = [](std::string_view user, float part) {
    MainScenarioExp exp(Json::Parse(user));
    exp.UpdateLastUnlockMainChapterId(part);
    return exp.GetExpLastUnlockMainChapterId();
  };
  Unlock({12, 21});
  EXPECT_EQ(reached("{}", 1.5f), 0) << "its last episode is locked";
  // 12 is the episode that period 5 requires, 22 the last one of chapter 2.
  Unlock({12, 22, 31});
  EXPECT_EQ(reached("{}", 1.5f), 2);
  // One short of the 100 that period 5 needs; the next line has just enough.
  EXPECT_EQ(reached(R"({"main_scenario_exp": [{"key_exp_id": 5, "user_exp": 99}]})", 1.5f), 0);
  EXPECT_EQ(reached(R"({"main_scenario_exp": [{"key_exp_id": 5, "user_exp": 100}]})", 1.5f), 2);
  EXPECT_EQ(reached("{}", 2), 0) << "not started";
  SetNow("2026-07-01");
  EXPECT_EQ(reached("{}", 2), 4) << "one beyond the last chapter";
  // The sixth column sets final_flag, so the result stays at chapter 3 instead of going one beyond
  // it.
  SetRows<MainScenarioChapterTable>("3,1,,,2,1");
  EXPECT_EQ(reached("{}", 2), 3) << "which is final";
}

TEST_F(StoryTables, SharingIsRewardedOnlyForAPartReadThrough) {
  // Episode 22 is unlocked but unread, which spoils chapter 2 and with it part 1.5. Episode 31
  // stays locked, so part 2 is not read through either.
  Unlock({11, 12, 21, 22}, {22});
  EXPECT_FALSE(episodes().GetScenarioIsUnlockAndIsReadByChapterId(MainScenarioChapterId{2}));
  // Received parts may come as text or as numbers: "2.50" must match 2.5f.
  MainScenarioShareRewardReceiveInfo shared(
      Json::Parse(R"({"share_reward_received_part_ids": ["2.50", 3]})"));
  shared.UpdateReceiveInfo(1);
  shared.UpdateReceiveInfo(1.5f);
  EXPECT_TRUE(shared.HasReceive_PartId(1));
  EXPECT_FALSE(shared.HasReceive_PartId(1.5f));
  EXPECT_FALSE(shared.HasReadAll_PartId(2));
  EXPECT_TRUE(shared.HasReceive_PartId(2.5f));
  EXPECT_TRUE(shared.HasReceive_PartId(3));
}

TEST_F(StoryTables, ARepeatedStoryIdIsFoundUnderTheLaterCharacter) {
  // Row c comes last in the table but belongs to character 1, so b, under character 2, is found.
  const auto& of_cards = SetRows<CharaScenarioTable>("7,1,1,a,1,1,0,0\n7,1,1,b,2,1,0,0\n7,1,1,c,1,1,0,0");
  EXPECT_EQ(of_cards.GetSingleScenario(7).sub_title, "b");
  // Here b and c share character 2, and within one character the first counts.
  const auto& of_love = SetRows<LoveScenarioTable>("7,1,a,1,0,0,1\n7,1,b,2,0,0,1\n7,1,c,2,0,0,1");
  EXPECT_EQ(of_love.GetSingleScenario(7).sub_title, "b");
  EXPECT_EQ(of_love.GetSingleScenario(8).id, 0);
}

TEST_F(StoryTables, KeysOpenAnEventStoryOnlyAfterItsDate) {
  const auto& stories = SetRows<EventScenarioTable>("1,1,,4,0,0,0,0,1\n2,1,,4,0,0,0,0,2,2026-06-01 12:00");
  EXPECT_FALSE(stories.IsKeyOpen(2));
  SetNow("2026-06-01 12:00:01");
  EXPECT_TRUE(stories.IsKeyOpen(2));
  // Story 1 has no key date, so keys never open it.
  EXPECT_FALSE(stories.IsKeyOpen(1));
  EXPECT_EQ(stories.GetLastNoByEventId(EventId{4}), 2);
  EXPECT_EQ(stories.GetLastNoByEventId(EventId{5}), 0);
}

TEST_F(StoryTables, LoginStoriesFollowEachOtherWithinTheirChapter) {
  const auto& stories = SetRows<LoginStoryTable>(R"(1,1,2026-01-01,2026-01-02,,,8
                                                    2,1,2026-01-01,2026-01-02,,,8
                                                    3,1,2026-01-01,2026-01-02,,,9)");
  EXPECT_EQ(stories.GetNextId(1), 2);
  // Id 3 exists, but in chapter 9, so chapter 8 ends with 2.
  EXPECT_EQ(stories.GetNextId(2), 0);
  EXPECT_EQ(stories.GetLoginStoryNum(9, 3), 1);
  EXPECT_EQ(stories.GetLoginStoryNum(8, 3), 0);
}

TEST_F(StoryTables, AnEventChaptersDateIsCheckedAtTheLoad) {
  // Row 101 has no event and so is a campaign. The 0 that ends the second row is text and
  // therefore marks event 4 as special.
  const auto& events = SetRows<EventScenarioChapterTable>("101,1,,,2026-01-01,,\n1,1,,4,2026-01-01,1#2,3,0");
  EXPECT_TRUE(events.IsCampaignScenarioChapter(101));
  EXPECT_FALSE(events.IsCampaignScenarioChapter(102));
  EXPECT_TRUE(events.GetEventSpecialEpi(EventId{4}));
  // A start time that is not a date fails while the table is being read, not at a later look-up.
  EXPECT_THROW(SetRows<EventScenarioChapterTable>("1,1,,4,soon,,"), TableError);
}

}  // namespace
}  // namespace velumen

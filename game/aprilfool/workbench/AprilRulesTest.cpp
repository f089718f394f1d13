/*
 * Checks the rules of the four April games without a screen. Some tests let a GoodPlayer and an
 * idle one play whole games on the sample tables, so a change to tables or rules that makes a game
 * too hard or too easy shows up here. The others build a small game by hand, script the dice where
 * chance matters, and pin exact numbers.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "game/aprilfool/workbench/GoodPlayers.h"
#include "game/data/tables/testing/Tables.h"
#include "game/data/tables/testing/TablesFixture.h"

namespace velumen {
namespace {

using Aprilfool2022::GhostRun;
using Aprilfool2023::SeaFight;
using AprilRules = TablesFixture;

constexpr AfStage kStages[] = {AfStage::Easy, AfStage::Normal, AfStage::Hard};
// Counted in steps, sixty to the second. It ends loops that a broken rule would keep running.
constexpr int kTenMinutes = 36000;

/// Of five seeds.
int Median(const std::function<int(GoodPlayer&)>& play) {
  std::vector<int> results;
  for (int seed = 1; seed <= 5; ++seed) {
    GoodPlayer good(seed);
    results.push_back(play(good));
  }
  std::ranges::sort(results);
  // The middle of five, so two odd seeds on one side cannot decide the result. For a yes or no, at
  // least three must agree.
  return results[2];
}

TEST_F(AprilRules, RunningUnderTheThingsEarnsTheBestStampAndStandingStillTheWorst) {
  UseSampleTables();
  const auto total = [](bool steers) {
    return Median([=](GoodPlayer& good) {
      // The same dice choose the list of things and drive the run, so a seed fixes the whole game.
      CatchRun run(Table<AF2020ItemMotionTable>().GetList(good.dice), good.dice, false);
      while (!run.IsOver()) steers ? good.Step(run) : void(run.Step());
      return run.score.TotalScore;
    });
  };
  EXPECT_GT(total(true), 500);
  EXPECT_LE(total(false), 300);
}

TEST_F(AprilRules, AGoodRiderRanksHighAndAnIdleOneLow) {
  UseSampleTables();
  const auto rank = [](bool steers) {
    return Table<AF2021Global>().GetRankIndex(Median([=](GoodPlayer& good) {
      BikeRun run(Table<AF2021Global>(), Table<AF2021ItemMotionTable>().infos, false);
      while (!run.IsOver() && run.steps < kTenMinutes)
        steers ? good.Step(run) : void(run.Step({}, good.dice));
      // Without this, a ride cut off by the step limit would still be ranked as if it had ended.
      EXPECT_TRUE(run.IsOver());
      return run.score;
    }));
  };
  EXPECT_LE(rank(true), 1);
  EXPECT_EQ(rank(false), 4);
}

TEST_F(AprilRules, AGoodHunterClearsEachStageAndAnIdleOneNone) {
  UseSampleTables();
  for (const AfStage stage : kStages) {
    for (const bool steers : {true, false}) {
      const int cleared = Median([=](GoodPlayer& good) {
        GhostRun run(stage, Table<AF2022StageTable>().GetStageInfo(stage), Table<AF2022Global>(), false);
        for (int i = 0; i < kTenMinutes && !run.IsOver(); ++i)
          steers ? good.Step(run) : void(run.Step({}, good.dice));
        // The bool becomes 0 or 1, so the median tells whether most of the five hunts were
        // cleared.
        return run.IsCleared();
      });
      EXPECT_EQ(cleared, steers) << "stage " << ToInt(stage);
    }
  }
}

TEST_F(AprilRules, AGoodGunnerEarnsTheBestGradeAndOneWhoOnlyClicksDoesNot) {
  UseSampleTables();
  for (const AfStage stage : kStages) {
    for (const bool steers : {true, false}) {
      SeaFight fight(Table<Af2023StageTable>().GetStageInfo(stage),
                     Table<Af2023TimetableInfoTable>().GetGroupInfoArray(stage));
      GoodPlayer good(1);
      for (int i = 0; i < kTenMinutes && !fight.IsCleared(); ++i) {
        // Every 24 steps is 0.4 s, quicker than the reload of 1 s, so the clicker loses little by
        // his timing. He never drags and stays in the middle.
        if (!steers && i % 24 == 0) fight.Tap();
        steers ? good.Step(fight) : fight.Advance(kAfStep, good.dice);
      }
      // The clicker may clear the stage too; he only must not be quick enough for SS.
      EXPECT_EQ(Table<Af2023ResultTable>().GradeOf(stage, fight.Milliseconds()) == AfGrade::SS, steers)
          << "stage " << ToInt(stage) << " in " << fight.PlayTime;
    }
  }
}

TEST_F(AprilRules, AnEraserStunsForASecondAndAHeldButtonGoesOnAfterIt) {
  Dice dice;
  dice.Script({1, 0});
  CatchRun run({{0, CatchRun::kEraser + 1}, {0, 99}}, dice, false);
  ASSERT_EQ(run.items.size(), 1u);
  while (run.items[0].at.y > -195) run.Step();
  run.Press(CatchRun::Direction::left);
  while (!run.IsStunned()) run.Step();
  const float stopped_at = run.x;
  // One step short of a second, the held button must not have moved the player yet.
  for (int i = 0; i < 59; ++i) run.Step();
  EXPECT_EQ(run.x, stopped_at);
  // No new press is made here, so any movement comes from the button held since before the stun.
  for (int i = 0; i < 200; ++i) run.Step();
  EXPECT_NEAR(run.x, -329.4f, 0.1f);
  EXPECT_EQ(run.score.TotalScore, 0);
}

TEST_F(AprilRules, ARiderMeetsOnlyTheLatestGroupOfRowsAndAShortTableHoldsItsLastPhase) {
  using enum ObstacleType;
  // There are three phases of occurrence but one probability, so later phases depend on the last
  // one given.
  BikeRun run({.occurrence = {1, 2, 3}, .occurrenceProb = {25}, .rankPoint = {}},
              {{0, 101, hurdle},
               {20, 101, bike},
               {20, 101, fastBike},
               {20, 101, ObstacleType{77}},
               {40, 101, leftBard}},
              false);
  // 25.5 s lies between the groups at 20 and 40, so neither the hurdle nor leftBard may appear.
  Dice dice;
  while (run.PlayTime() < 25.5f) run.Step({}, dice);
  // Hearts are taken out first, so that the count covers only what the rows bring.
  std::erase_if(run.obstacles, [](const auto& each) { return each.type == heart; });
  ASSERT_EQ(run.obstacles.size(), 2u);
  EXPECT_EQ(run.obstacles[0].type, bike);
  EXPECT_NE(run.obstacles[0].at.x, run.obstacles[1].at.x);

  run.hp = 50;
  run.Step({30, 0}, dice);
  EXPECT_FLOAT_EQ(run.rider.x, 18);
}

TEST_F(AprilRules, TwoShotsInOneStepCostTwoHeartsAndTheBossIsSafeWhileItEnters) {
  Dice dice;
  GhostRun run(AfStage::Normal, {.bossHp = 9}, {}, false);
  run.enemyBullets = {{.at = run.player.at}, {.at = run.player.at}};
  run.Step({}, dice);
  run.enemyBullets = {{.at = run.player.at}};
  run.Step({}, dice);
  // Read after both steps, so the 3 covers the pair of shots and the single one that follows.
  EXPECT_EQ(run.player.hp, 3);

  while (run.playTime < 7.9f) run.Step({}, dice);
  ASSERT_EQ(run.enemies.size(), 1u);
  // The shot is laid right on the boss. Its hp must still be 9 when it first fires.
  run.playerBullets = {{.at = run.enemies[0].at}};
  while (run.enemyBullets.empty()) run.Step({}, dice);
  EXPECT_EQ(run.enemies[0].hp, 9);
  EXPECT_EQ(run.enemyBullets.size(), 3u);
  run.player.at.x = 120;
  while (run.enemies[0].attackedCount < 2) run.Step({}, dice);
  EXPECT_EQ(run.enemyBullets.size(), 7u);
}

TEST_F(AprilRules, TheTimetableMakesCopiesAndNothingOfARowThatCannotMove) {
  const auto make = [](int type, float interval, float speed) {
    // The row starts at 1 s on spot 4; the cases vary only type, interval and speed.
    return Aprilfool2023::MakeDrifters({{1, AfStage::Easy, type, 1, interval, 4, speed}});
  };
  // A crossing takes 10 s and the interval is 5, which makes two copies. The second starts at 1 +
  // 5 * 1 / 2 = 3.5, and each repeats after 5 * 2 = 10.
  const auto two = make(1, 5, 1);
  ASSERT_EQ(two.size(), 2u);
  EXPECT_EQ(two[1].start, 3.5);
  EXPECT_EQ(two[1].period, 10);
  EXPECT_EQ(make(3, 15, 2).size(), 3u);
  // Type 10 is a chest, so this is one drifter and not ten waves.
  EXPECT_EQ(make(10, 15, 1).size(), 1u);
  EXPECT_TRUE(make(1, 0, 1).empty());
  EXPECT_TRUE(make(1, 5, 0).empty());
}

TEST_F(AprilRules, AFireBurnsWhoDragsAcrossItAndTheClockStopsBeforeTheHour) {
  Dice dice;
  dice.Script({1});
  // The threshold of 100 equals the stamina, so a fire is earned before any hit. It launches in
  // the first tick, lands 1.7 s later and is waiting at 2 s.
  SeaFight fight({.EnemyStamina = 100, .enemySkillStamina = {100, 50}, .EnemySkillPauseTime = 2}, {});
  fight.Advance(2, dice);
  // The way to 260 crosses the fire on the right-hand spot. The stun then lasts from 2 s to 4 s,
  // which puts the tap at 3.9 s inside it and those at 4.1 s after it.
  fight.Drag(260);
  EXPECT_EQ(fight.mini.x, 0);
  fight.Advance(1.9, dice);
  fight.Tap();
  EXPECT_TRUE(fight.bullets.empty());
  fight.Advance(0.2, dice);
  fight.Tap();
  fight.Tap();
  // The second tap falls into the reload.
  EXPECT_EQ(fight.bullets.size(), 1u);

  fight.Advance(3600, dice);
  EXPECT_TRUE(fight.IsTimeUp());
  // The last digit is dropped, because 3599.999 * 1000 may be cut to one less.
  EXPECT_EQ(fight.Milliseconds() / 10, 359999);
}

TEST_F(AprilRules, GradesGoByWhereTheyBegin) {
  // The three grades begin at 180000, 120000 and 60000 ms. 30000 is faster than all of them and
  // still earns SS.
  const auto& table = SetRows<Af2023ResultTable>("1,1,3:00:00,125\n1,2,2:00:00,126\n1,3,1:00:00,127");
  for (const auto& [time, grade] : {std::pair{200000, AfGrade::A},
                                    {150000, AfGrade::S},
                                    {60000, AfGrade::SS},
                                    {30000, AfGrade::SS},
                                    {0, AfGrade::None}})
    EXPECT_EQ(table.GradeOf(AfStage::Easy, time), grade) << time;
  EXPECT_EQ(table.GradeOf(AfStage::Hard, 1000), AfGrade::None);

  EXPECT_EQ(SetRows<Af2023StageTable>("1,9,,,10#20.5,").GetStageInfo(AfStage::Easy).enemySkillStamina,
            (std::vector{10.f, 20.5f}));
  // The skill column may not be empty, unlike the optional ones beside it.
  EXPECT_THROW(SetRows<Af2023StageTable>("1,9,,,,"), TableError);
}

}  // namespace
}  // namespace velumen

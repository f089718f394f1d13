/*
 * Checks the growth of mini characters at three levels: the arithmetic of a plan alone, plans
 * posted to a test server, and the window driven by taps. The fixture sets what the player holds
 * on the server and logs in again, so that client and server start from the same numbers. Several
 * tests then compare the books of both sides after a request. The last test needs no fixture, as
 * it checks chart positions by pure calculation.
 */
#include "game/core/preferences/Preferences.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"
#include "game/minichara/growth/GrowthPlan.h"
#include "game/minichara/growth/MiniCharaGrowthView.h"
#include "game/minichara/growth/chart/RadarScale.h"
#include "game/minichara/testing/MiniFixture.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

constexpr int kHappy = 1;
constexpr ItemID kHappyScroll{402};

class MiniGrowthTest : public MiniFixture {
 protected:
  // Sets the amounts instead of adding to them, so a loop may call it for a fresh start on each
  // pass. The edit is made on the server, and the login that follows brings it to the client.
  void HoldPoints(int points, int scrolls = 1) {
    server.EditUser(Util::LoadString(PPKeys::UID), [=](Json& user) {
      user["items"].Set("17", points);
      user["items"].Set("402", scrolls);
    });
    LogIn();
  }
  void OpenWindow() {
    MiniCharaData().InitGrowth();
    OpenList<MiniCharaGrowthView>();
    Tap({"mini30"});
    Play(1);
  }
  static int Points() { return DataManager::my_item().GetitemCount(Util::mission_point); }
};

// Ten points go to the unlockable, which leaves 95. Eleven steps of 8 take 88 of them, so the
// total is 98 and 7 remain. That is too little for another parameter step, but enough for the
// unlockable, which takes single points.
TEST_F(MiniGrowthTest, BothTabsTogetherStayWithinThePointsHeld) {
  HoldPoints(105);  // a point of a parameter costs it 8
  GrowthPlan plan(Mini(30));
  for (int i = 0; i < 10; ++i) plan.Raise(GrowthPlan::kFirstUnlockable);
  plan.RaiseToMost(0);
  plan.Raise(kHappy);
  plan.RaiseToMost(GrowthPlan::kLeaderSkill);
  EXPECT_EQ(plan.PointsOn(0), 88);
  EXPECT_EQ(plan.TotalPoints(), 98);
  EXPECT_FALSE(plan.CanRaise(0));
  EXPECT_TRUE(plan.CanRaise(GrowthPlan::kFirstUnlockable));

  // One scroll is held, so the second call must change nothing. The item must still count as
  // usable at zero left.
  for (int i = 0; i < 2; ++i) plan.AddItem(kHappy);
  EXPECT_EQ(plan.ItemsLeft(kHappy), 0);
  EXPECT_TRUE(plan.IsUseGrowthLimitItem(kHappy)) << "or the last one could not be taken back";
}

// Rank X begins at 2101, one step of 8 points above 2100. The first scroll lifts the limit from
// 2130 to 2180, the second only to the ceiling of 2200, and further ones are not taken, so 3 of 5
// remain. Taking one back must also lower the planned value to 2180, and clearing drops both
// scrolls, which brings the limit back to 2130.
TEST_F(MiniGrowthTest, PointsAboveTheLimitGoWithTheItemThatAllowedThem) {
  HoldPoints(90000, 5);
  Mini(30).commu_bonus[kHappy] = 2100;
  Mini(30).commu_limit[kHappy] = 2130;
  GrowthPlan plan(Mini(30));
  EXPECT_EQ(plan.NextRankOf(kHappy).rank, MissionCharaRank::X);
  EXPECT_EQ(plan.NextRankOf(kHappy).missing_points, 8);
  for (int i = 0; i < 5; ++i) plan.AddItem(kHappy);
  EXPECT_EQ(plan.ItemsLeft(kHappy), 3);
  plan.Raise(kHappy);
  EXPECT_FALSE(plan.NextRankOf(kHappy).rank);
  EXPECT_EQ(plan.NextRankOf(kHappy).missing_points, 99 * 8);

  plan.RaiseToMost(kHappy);
  EXPECT_EQ(plan.Planned(kHappy), 2200);
  plan.RemoveItem(kHappy);
  EXPECT_EQ(plan.Planned(kHappy), 2180);
  plan.Clear();
  plan.RaiseToMost(kHappy);
  EXPECT_EQ(plan.Planned(kHappy), 2130);
}

TEST_F(MiniGrowthTest, TheServerGivesWhatThePlanPromises) {
  for (const int row_id : {2, 7, 30}) {
    HoldPoints(90000, 2);
    GrowthPlan plan(Mini(row_id));
    plan.AddItem(kHappy);
    // Targets are numbered with the parameters and skills first, followed by one for each
    // unlockable not yet gained.
    const int targets = GrowthPlan::kFirstUnlockable + static_cast<int>(plan.Ungained().size());
    for (int target = 0; target < targets; ++target) plan.RaiseToMost(target);
    ASSERT_EQ(PostAndWait(MissionCharacterGrow(row_id, plan.Spending())), Outcome::Succeeded);

    const GrowthPlan after(Mini(row_id));
    for (int target = 0; target < GrowthPlan::kFirstUnlockable; ++target) {
      EXPECT_EQ(after.Value(target), plan.Planned(target));
      EXPECT_EQ(after.Cap(target), plan.PlannedCap(target));
    }
    // Without this the loop below could pass with nothing to check. The plan still lists what was
    // ungained when it was made, even after the server has granted it.
    EXPECT_FALSE(plan.Ungained().empty());
    for (const Unlockable& one : plan.Ungained())
      EXPECT_TRUE(one.position == MissionCharaPosition::none
                      ? std::ranges::count(Mini(row_id).tokusei, one.trait) == 1
                      : HasPosition(Mini(row_id), one.position));
    EXPECT_EQ(Points(), 90000 - plan.TotalPoints());
    EXPECT_EQ(DataManager::my_item().GetitemCount(kHappyScroll), 1);
    EXPECT_EQ(BooksDisagree(server), "");
  }
}

TEST_F(MiniGrowthTest, TheServerRefusesWhatNoPlanCouldHold) {
  HoldPoints(5000);
  // The 5000 points held would cover each of these, so lack of points cannot be the reason for a
  // refusal. The last case asks for two scrolls where one is held. The books are compared after
  // each request, since a refusal must leave both sides unchanged.
  const MissionCharacterGrow::Spending cases[] = {
      {.params_mp = {4800, 0, 0, 0, 0}},
      {.params_mp = {-8, 0, 0, 0, 0}},
      {.params_mp = {8, 0, 0, 0, 0}, .leader_skill_mp = 7},
      {.params_mp = {0, 0, 0, 0, 0}, .params_max_up_item = {0, 2, 0, 0, 0}}};
  for (const auto& spending : cases) {
    EXPECT_EQ(PostAndWait(MissionCharacterGrow(30, spending)), Outcome::Failed);
    EXPECT_EQ(BooksDisagree(server), "");
  }
  TakeErrors();
}

TEST_F(MiniGrowthTest, AHeldButtonRepeatsAndARefusalKeepsThePlan) {
  const int before = Mini(30).commu_bonus[0];
  OpenWindow();
  Tap({"plus"});
  // The tap before gives one step and holding for 0.85 seconds gives four, which is the `1 + 4`
  // expected at the end. Nothing is raised again after the refusal, so that sum also proves that
  // the plan survived it.
  player::Hold("plus", 0.85);
  RefuseOnce("game/missionCharacterGrow");
  Tap({"decide"});
  PressDialog(2);
  Play(0.5);
  PressDialog(1);
  Tap({"decide"});
  PressDialog(2);
  Play(0.5);
  EXPECT_EQ(Mini(30).commu_bonus[0], before + 1 + 4);
  Tap({"closeResult", "backButton"});
  EXPECT_TRUE(player::CanTouch("mini30"));
}

// When the connection breaks off, the client cannot tell whether the points were already spent.
// The dialog must therefore have no second button, and one request must be all that the server
// saw.
TEST_F(MiniGrowthTest, ALostAnswerIsNotAskedForAgainForThatWouldPayTwice) {
  OpenWindow();
  server.Fail({.how = sample::Failure::BreakOff, .path = "game/missionCharacterGrow"});
  Tap({"plus", "decide"});
  PressDialog(2);
  Play(0.5);
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("1101"));
  EXPECT_EQ(Dialog().Button2Text, "");
  EXPECT_EQ(server.Requests("game/missionCharacterGrow").size(), 1u);
}

// Staying must keep the window open and discarding must send nothing. The limit going up by
// exactly 1 on the second visit shows that the discarded scroll did not come back with the new
// plan.
TEST_F(MiniGrowthTest, LeavingWithAPlanAsksWhatBecomesOfIt) {
  OpenWindow();
  Tap({"axis1", "plusItem", "backButton", "stay", "backButton", "discard"});
  EXPECT_TRUE(server.Requests("Grow").empty());
  Tap({"mini30", "axis1", "plusItem", "backButton", "growAndLeave"});
  EXPECT_EQ(Mini(30).commu_limit_up[kHappy], 1);
  EXPECT_TRUE(player::CanTouch("mini30"));
}

TEST_F(MiniGrowthTest, TheTutorialGoesThroughBothTabs) {
  MakeDue(KobetsuType::MiniKyouka);
  OpenWindow();
  for (const char* control :
       {"tapCatcher", "axis1", "tapCatcher", "tapCatcher", "growthTab1", "tapCatcher"}) {
    Play(1);
    Tap({control});
  }
  Play(1);
  EXPECT_FALSE(TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniKyouka));
  // Once the tutorial is over the ordinary controls must react again. The plan is cleared before
  // going back, so no question about it gets in the way.
  Tap({"growthTab0", "plus", "clearPlan", "backButton"});
}

// At 481 the point has gone one of the 2020 steps between 480 and 2500. Level 2 of 5 on axis 6
// gives -75 * 2 / 5 = -30. The default scale has no inner ring, so 1000 of 2000 lies halfway along
// 165.4.
TEST(RadarScaleTest, TheInnerRingEndsAt480AndNothingLeavesTheChart) {
  const RadarScale scale{.extended = true, .maxParameter = 2500};
  EXPECT_FLOAT_EQ(scale.GetGraphPointPositionVec(0, 480).y, 58.2f);
  EXPECT_FLOAT_EQ(scale.GetGraphPointPositionVec(0, 481).y, 58.2f + (162.3f - 58.2f) / 2020);
  EXPECT_FLOAT_EQ(scale.GetGraphPointPositionVec(0, 9000).y, 162.3f);
  EXPECT_FLOAT_EQ(scale.GetGraphPointPositionVec(6, 2).x, -30);
  EXPECT_FLOAT_EQ(RadarScale().GetGraphPointPositionVec(4, 1000).x, 82.7f);
}

}  // namespace

}  // namespace velumen

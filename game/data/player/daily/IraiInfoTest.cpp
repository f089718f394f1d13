/*
 * Checks the deadlines, sort order, badge and notice queue of IraiInfo against four table rows.
 * Hold replaces the shared record with states parsed from JSON, and each fired notice is kept in
 * shown as text.
 */
#include "engine/values/Format.h"
#include "game/data/Overlay.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/testing/PlayerFixture.h"

namespace velumen {
namespace {

using enum IraiStatus;
using Texts = std::vector<std::string>;

class IraiInfoTest : public PlayerFixture {
 protected:
  /// 1 and 2 tell their progress, 3 does not; 4 is a beginner's; 1 is a child of 9.
  IraiInfoTest() {
    SetRows<IraiTable>(R"(1,1,1,a,a,1,1,,,1,,,,,,,9
                          2,1,1,b,b,1,1,,,1
                          3,1,1,c,c,1,4,,,1
                          4,1,1,d,d,6,1,,,1)");
    DataManager::shared_windows().ShowTaskNotice.Add(
        this, [this](const std::string& id, int left) { shown.push_back(Format("{0} of {1}", id, left)); });
  }

  static Json State(int id, IraiStatus status, Json end_time = nullptr) {
    // The number is fixed at 1, so task 3 is named 3#1.
    return Json::Object(
        {{"task_id", id}, {"no", 1}, {"status", status}, {"progress", 1}, {"end_time", end_time}});
  }
  void Hold(std::initializer_list<Json> states) {
    tasks = IraiInfo(Json::Object({{"tasks", Json::Array(states)}}));
  }
  static std::string Ids(const IraiInfo::List& list) {
    std::string ids;
    // Takes the first character alone, so the tests' task ids must have one digit.
    for (const IraiInfo::Info& task : list) ids += task.unique_id[0];
    return ids;
  }

  IraiInfo& tasks = DataManager::irai_info();
  Texts shown;
};

TEST_F(IraiInfoTest, ARewardCanBeReceivedUntilItsDeadline) {
  Hold({State(1, complete, "2026-12-26 13:00:00"), State(2, complete), State(3, doing, "2020-01-01")});
  EXPECT_EQ(Ids(tasks.GetCompleteTaskList()), "12");
  EXPECT_TRUE(tasks.HasCompleteChildTask(9));
  // A task still being done ignores end_time.
  EXPECT_EQ(tasks.GetInfo("3#1").day_count, DateTime());
  SetNow("2026-12-26 13:00:01");
  // Task 1 is one second past its deadline. Task 2 has none and stays, but it is no child of 9.
  EXPECT_EQ(Ids(tasks.GetCompleteTaskList()), "2");
  EXPECT_FALSE(tasks.HasCompleteChildTask(9));
}

TEST_F(IraiInfoTest, CompleteTasksComeFirst) {
  Hold({State(1, received), State(2, doing), State(3, complete)});
  EXPECT_EQ(Ids(IraiInfo::SortIraiStatus(tasks.GetAllIrai(), true)), "321");
  EXPECT_EQ(Ids(IraiInfo::SortIraiStatus(tasks.GetAllIrai(), false)), "312");
}

TEST_F(IraiInfoTest, ANewPlayersBadgeCountsTheBeginnersTasksAloneUntilTheyAreDone) {
  DataManager::main_info().user_status = UserStatus::After1st;
  Hold({State(1, complete), State(4, doing)});
  const Ref<Object> badge = scene->AddChild("badge");
  tasks.SetBikkuriObject(badge);
  // Task 1 is complete but not a beginner's, and task 4 is unfinished.
  EXPECT_FALSE(badge->IsActive());
  // With 4 received no beginner's task is open, so task 1 lights the badge. The unknown 77#1 is
  // passed over.
  tasks.SetCompletedIrai(Texts{"4#1", "77#1"});
  EXPECT_TRUE(badge->IsActive());
}

TEST_F(IraiInfoTest, NoticesComeOneAtATimeGroupAfterGroup) {
  // Task 3 is of a quiet kind and not done, so this group counts two.
  tasks.CheckIraiProgress(Json::Array({State(1, doing), State(3, doing), State(2, doing)}));
  tasks.CheckIraiProgress(Json::Array({State(3, complete)}));
  EXPECT_EQ(shown.size(), 1u);
  // The first two calls bring tasks 2 and 3; the third finds the queue empty and fires nothing.
  for (int i = 0; i < 3; ++i) tasks.ShowNextTaskNotice();
  EXPECT_EQ(shown, (Texts{"1#1 of 2", "2#1 of 1", "3#1 of 1"}));
}

TEST_F(IraiInfoTest, ASceneChangeTakesTheNoticeAwayWithoutBlockingTheNext) {
  tasks.CheckIraiProgress(Json::Array({State(1, doing)}));
  const Ref<Object> notice = DataManager::Overlay()->AddChild("notice");
  DataManager::ClearOverlayPopUp();
  EXPECT_FALSE(notice);
  // This notice would stay in the queue if clearing the overlay left showing_task_notice set.
  tasks.CheckIraiProgress(Json::Array({State(2, doing)}));
  EXPECT_EQ(shown.size(), 2u);
}

}  // namespace

}  // namespace velumen

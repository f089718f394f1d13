#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

using DailyRules = ServerFixture;

TEST_F(DailyRules, WhatIsAskedForTwiceIsGivenOnce) {
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Ask("game/presentReceive", Json::Object({{"present_id", 5012}}))["opened_presents"],
              Json::Array({5012}));
    Ask("game/taskPresentReceive", Json::Object({{"task_id", 1}, {"no", 1}}));
  }
  Ask("game/taskPresentReceive", Json::Object({{"task_id", 6}, {"no", 1}}));  // is not done yet
  const Json items = server->UserOf(uid)["items"];
  EXPECT_EQ(items.Get<int>("2"), 3260 + 50);
  EXPECT_EQ(items.Get<int>("1"), 186420 + 1000);
}

TEST_F(DailyRules, ATitleThatIsAlsoForSaleDoesNotWaitInAnOldAccountsBox) {
  const auto waiting = [](Json& user) -> Json& {
    return *std::ranges::find(user["present_box"].Items(), 5006,
                              [](const Json& present) { return present.Get<int>("id"); });
  };
  Json today = Ask("game/home");
  server->EditUser(uid, [&](Json& user) {
    waiting(user).Set("title", "稱號");
    waiting(user).Set("item", Json::Object({{"type", 8}, {"id", 11}, {"count", 1}}));
  });
  server->SetNow({2026, 12, 27, 4});
  Json tomorrow = Ask("game/home");
  EXPECT_EQ(waiting(tomorrow["user"])["item"], waiting(today["user"])["item"]);
}

TEST_F(DailyRules, TheDaysTasksBeginAnewAtFourAndTheWeeksOnMonday) {
  const auto progress_at = [&](DateTime now) {
    server->SetNow(now);
    const Json tasks = Ask("game/home")["user"]["tasks"];
    return std::pair(tasks[2].Get<int>("progress"), tasks[8].Get<int>("progress"));
  };
  progress_at({2026, 12, 26, 12});
  EXPECT_EQ(progress_at({2026, 12, 27, 3, 59}), std::pair(2, 9));
  EXPECT_EQ(progress_at({2026, 12, 27, 4}), std::pair(0, 9));
  EXPECT_EQ(progress_at({2026, 12, 28, 4}), std::pair(0, 0));
}

TEST_F(DailyRules, ATaskThatAsksForARerunRunsWithOne) {
  const auto runs_on = [&](DateTime day) {
    server->SetNow(day);
    const Json tasks = Ask("game/home")["user"]["tasks"];
    const auto task =
        std::ranges::find(tasks.Items(), 206, [](const Json& each) { return each.Get<int>("task_id"); });
    return task->Get<DateTime>("achieved_end_time") > day;
  };
  EXPECT_FALSE(runs_on({2026, 12, 26, 12}));
  EXPECT_FALSE(runs_on({2027, 5, 17, 12}));
  EXPECT_TRUE(runs_on({2027, 5, 28, 12}));
  EXPECT_TRUE(runs_on({2027, 5, 31, 12}));
  EXPECT_FALSE(runs_on({2027, 6, 7, 12}));
}

TEST_F(DailyRules, ARerunsTaskThatWasDoneAndNotFetchedDoesNotWaitForTheNextRerun) {
  const auto task = [](Json& tasks) -> Json& {
    return *std::ranges::find(tasks.Items(), 206, [](const Json& each) { return each.Get<int>("task_id"); });
  };
  server->SetNow({2027, 5, 28, 12});
  Ask("game/home");
  server->EditUser(uid, [&](Json& user) { task(user["tasks"]).Set("status", 1); });
  server->SetNow({2027, 6, 7, 12});
  Json tasks = Ask("game/home")["user"]["tasks"];
  EXPECT_EQ(task(tasks).Get<int>("status"), 0);
  EXPECT_LT(task(tasks).Get<DateTime>("achieved_end_time"), DateTime(2027, 6, 7));
}

TEST_F(DailyRules, ATaskWhoseGoalWasLoweredBelowWhatIsDoneIsDone) {
  constexpr int kFirstBeginnersTask = 301, kAllOthers = 307;
  server->EditUser(uid, [](Json& user) {
    for (Json& task : user["tasks"].Items()) {
      if (task.Get<int>("task_id") == kAllOthers) task.Set("status", 0);
    }
  });
  const Json tasks = Ask("game/home")["user"]["tasks"];
  for (const Json& task : tasks.Items()) {
    if (task.Get<int>("task_id") >= kFirstBeginnersTask) EXPECT_NE(task.Get<int>("status"), 0) << task.Dump();
  }
}

TEST_F(DailyRules, ThePartnerSpeaksOfEventTasksThatAreLeftAndAnOldAccountGetsThoseItLacks) {
  const auto is_of_event = [](const Json& task) { return task.Get<int>("task_id") / 100 == 2; };
  const auto left_on = [&](int day) {
    server->SetNow({2026, 12, day, 12});
    return Ask("game/home")["user"].Get<int>("unachieved_event_task_count");
  };
  EXPECT_EQ(left_on(26), 5) << "without that of the re-runs";
  server->EditUser(uid, [&](Json& user) {
    for (Json& task : user["tasks"].Items()) {
      if (is_of_event(task)) task.Set("status", 2);
    }
  });
  EXPECT_EQ(left_on(27), 0);
  server->EditUser(uid, [&](Json& user) { std::erase_if(user["tasks"].Items(), is_of_event); });
  EXPECT_EQ(left_on(28), 5);
}

TEST_F(DailyRules, WhoHidesIsNotFoundAndWhoIsGoneIsNotFollowed) {
  EXPECT_EQ(Ask("game/userSearch", Json::Object({{"friend_id", "594186032"}}))["result"].Size(), 0u);
  EXPECT_EQ(Ask("game/userSearch", Json::Object({{"player_name", "纸船"}}))["result"].Size(), 1u);
  const Json answer = Ask("game/followUpdate", Json::Parse(R"({"follow": ["1", "782493061", "782493061"],
      "remove": ["204418820"], "searchable_id": true, "searchable_nickname": true})"));
  EXPECT_EQ(answer["account_deleted_users"], Json::Array({"1"}));
  EXPECT_EQ(server->UserOf(uid)["friends"].Size(), 5u);
}

}  // namespace
}  // namespace velumen::sample

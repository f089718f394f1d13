// The rewards of tasks, and their renewal. What moves them is in books/Tasks.h.

#include <algorithm>

#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"
#include "sample/server/Rules.h"
#include "sample/server/books/Tasks.h"
#include "sample/server/rules/event/Events.h"

namespace velumen::sample {
namespace {

constexpr int kEventTab = 4, kBeginnersTab = 6, kDaysOfAnEventTask = 14;
constexpr std::size_t kLongestHistory = 100;
constexpr const char* kHistoryKey = "task_present_received_history";

bool EndsBy(const Json& task, DateTime moment) {
  return task.Get("achieved_end_time", DateTime::Max()) <= moment;
}

/// Of an event's task that begins now. One that asks for a re-run ends with it, and waits for the next.
DateTime EndOf(Call& call, const Json& task) {
  const Row* row = Tasks::RowOfTask(task);
  if (!row || IraiType{row->Int("type")} != IraiType::reprint_event_yakusai)
    return GameDay(call.now).AddDays(kDaysOfAnEventTask).AddHours(4);
  const Json& event = EventOnStage(call);
  return IsRerun(event) ? event.Get<DateTime>("event_end_time") : task.Get<DateTime>("achieved_end_time");
}

/// Those of a day or a week begin again. So do those of the events, which never end in the sample world. Who
/// signed up before there was one gets it now.
void RenewTasks(Call& call) {
  Json::ItemList& tasks = call.User()["tasks"].Items();
  const Json beginner = SampleAnswer("home-new", call.now).value();
  for (const Json& fresh : beginner["user"]["tasks"].Items()) {
    const auto is_same = [&](const Json& task) {
      return task["task_id"] == fresh["task_id"] && task["no"] == fresh["no"];
    };
    if (std::ranges::none_of(tasks, is_same)) tasks.push_back(fresh);
    const bool is_of_day_or_week = !EndsBy(fresh, call.now) && EndsBy(fresh, call.now.AddDays(7));
    if (!is_of_day_or_week) continue;
    for (Json& task : tasks) {
      if (is_same(task) && EndsBy(task, call.now)) task = fresh;
    }
  }
  for (Json& task : tasks) {
    if (!EndsBy(task, call.now)) continue;
    task.Set("status", TaskStatus::Doing);
    task.Set("progress", 0);
    task.Set("achieved_end_time", EndOf(call, task).ToString());
  }
}

/// The latest first. The sample account begins with that of the sample file.
Json& TaskHistoryOf(const Call& call) {
  Json& kept = call.Player().Kept("tasks");
  if (kept.Has("history")) return kept["history"];
  const bool has_a_past = IsSampleAccount(call);
  return kept.Set("history", has_a_past
                                 ? SampleAnswer("taskPresentReceivedHistory", call.now).value()[kHistoryKey]
                                 : Json::Array());
}

bool SeesBeginnersTabAlone(const Json& user) {
  return user["data"].Get("new_user", 0) == 1 &&
         std::ranges::any_of(user["tasks"].Items(), [](const Json& task) {
           const Row* row = Tasks::RowOfTask(task);
           return row && row->Int("tab") == kBeginnersTab &&
                  task.Get<TaskStatus>("status") != TaskStatus::Received;
         });
}

/// His partner speaks of them.
void CountEventTasks(Call& call) {
  Json& user = call.User();
  const auto is_left = [&](const Json& task) {
    const Row* row = task.Get<TaskStatus>("status") == TaskStatus::Doing ? Tasks::RowOfTask(task) : nullptr;
    return row && row->Int("tab") == kEventTab && !EndsBy(task, call.now);
  };
  user.Set("unachieved_event_task_count",
           SeesBeginnersTabAlone(user) ? 0 : std::ranges::count_if(user["tasks"].Items(), is_left));
}

bool CanBeReceived(const Json& task, DateTime now) {
  return task.Get<TaskStatus>("status") == TaskStatus::Done &&
         task.Get("end_time", task.Get("achieved_end_time", DateTime::Max())) >= now;
}

void ReceiveTaskRewards(Call& call) {
  const bool is_one = call.body.Has("task_id");
  const bool beginners_only = SeesBeginnersTabAlone(call.User());
  Json ids = Json::Array(), numbers = Json::Array(), told = Json::Array(), in_the_bag = Json::Array();
  for (Json& task : call.User()["tasks"].Items()) {
    const Row* row = CanBeReceived(task, call.now) ? Tasks::RowOfTask(task) : nullptr;
    if (!row) continue;
    const bool is_asked_for = is_one
                                  ? task["task_id"] == call.body["task_id"] && task["no"] == call.body["no"]
                                  : !beginners_only || row->Int("tab") == kBeginnersTab;
    if (!is_asked_for) continue;

    task.Set("status", TaskStatus::Received);
    ids.Add(task["task_id"]);
    numbers.Add(task["no"]);
    const bool has_changed = row->Date("change_time", DateTime::Max()) <= call.now;
    for (const Reward& reward :
         RewardsOf(row->Int(has_changed ? "after_reward_group_id" : "reward_group_id"))) {
      if (call.ledger.RoomFor(reward) > 0) in_the_bag.Add(reward.ToJson());
      call.ledger.Give(reward);
      told.Add(Json::Object({{"tab", row->Int("tab")},
                             {"title", row->Text("title")},
                             {"received_item", reward.ToJson()},
                             {"received_date", call.now.ToString()}}));
    }
  }
  Json::ItemList& history = TaskHistoryOf(call).Items();
  history.insert(history.begin(), told.Items().rbegin(), told.Items().rend());
  history.resize(std::min(history.size(), kLongestHistory));

  call.ledger.Write(call.answer);
  call.answer.Set("received_items", in_the_bag);
  call.answer.Set("opened_task_ids", ids);
  call.answer.Set("opened_task_nos", numbers);
  call.answer.Set(kHistoryKey, told);
}

const Rules registered{
    EachDay(RenewTasks),
    Before("game/home", CountEventTasks),
    {"game/taskPresentReceive", ReceiveTaskRewards, Rule::kOwnAnswer},
    {"game/taskPresentReceivedHistory", [](Call& call) { call.answer.Set(kHistoryKey, TaskHistoryOf(call)); },
     Rule::kOwnAnswer},
};

}  // namespace
}  // namespace velumen::sample

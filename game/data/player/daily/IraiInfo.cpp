/*
 * Keeps the latest state of each task, merged by Take from the home answer and from later progress
 * lists. Queries copy the states and filter them, some by the task's row in IraiTable. Two things
 * on the screen follow from the states: the badge, which UpdateIsNew sets, and a queue of notices,
 * from which ShowNextTaskNotice fires one at a time.
 */
#include "game/data/player/daily/IraiInfo.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "game/core/endpoints/PresentEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/AnswerReaders.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/Period.h"

namespace velumen {
namespace {

using Info = IraiInfo::Info;

const IraiTable::Info& RowOf(const Info& task) { return DataManager::irai_table().GetInfo(task.unique_id); }

bool IsComplete(const Info& task) { return task.status == IraiStatus::complete; }

// A task without a deadline does not run out here.
bool CanBeReceived(const Info& task) { return IsComplete(task) && !HasPassed(OrNever(task.day_count)); }

template <class Test>
IraiInfo::List Keeping(IraiInfo::List tasks, Test test) {
  std::erase_if(tasks, [&](const Info& task) { return !test(task); });
  return tasks;
}

/// Some kinds move at nearly every answer; those are told only when they are done.
bool DeservesNotice(const Info& task) {
  using enum IraiType;
  constexpr IraiType kQuiet[] = {login, mini_chara_get, sage_class, story,      user_rank,
                                 card,  irai_all_clear, syougou,    mini_chara, parent_task};
  // A doing task of a quiet kind is dropped; a complete or received one passes whatever its kind.
  return task.status != IraiStatus::doing || std::ranges::count(kQuiet, RowOf(task).type) == 0;
}

}  // namespace

IraiInfo::IraiInfo(const Json& user)
    : unachieved_event_task_count(user.Get("unachieved_event_task_count", 0)) {
  for (const Json& task : DataManager::OptionalItems(user, "tasks")) Take(task);
  // This reads user_status of main_info, which must therefore be up to date before the tasks are
  // built.
  UpdateIsNew();
}

IraiInfo::Info IraiInfo::Take(const Json& data) {
  Info task{.unique_id = Format("{0}#{1}", data.Get<int>("task_id"), data.Get<int>("no")),
            .status = data.Get<IraiStatus>("status"),
            .progress = data.Get<int>("progress"),
            .day_count = data.Get("achieved_end_time", DateTime())};
  // While a task is being done, achieved_end_time alone counts. Afterwards end_time wins, and
  // achieved_end_time is the fallback.
  if (task.status != IraiStatus::doing) task.day_count = data.Get("end_time", task.day_count);
  return dict[task.unique_id] = task;
}

IraiInfo::List IraiInfo::GetAllIrai() const {
  List tasks;
  for (const auto& [id, task] : dict) tasks.push_back(task);
  return tasks;
}

IraiInfo::List IraiInfo::GetTabIrai(IraiTab tab) const {
  return Keeping(GetAllIrai(), [&](const Info& task) { return RowOf(task).tab == tab; });
}

IraiInfo::List IraiInfo::GetChildTaskInfoList(int parent_id) const {
  List children;
  for (const std::string& id : DataManager::irai_table().GetChildTaskInfoList(parent_id)) {
    // The table also names children for which no state has come; those are left out.
    if (dict.contains(id)) children.push_back(dict.at(id));
  }
  return children;
}

IraiInfo::List IraiInfo::SortIraiStatus(List tasks, bool show_child) {
  std::ranges::stable_sort(tasks, {}, [&](const Info& task) {
    // False sorts before true: complete gives (false, false), doing (true, false), received (true,
    // show_child). So received, doing, complete becomes complete, doing, received with show_child,
    // and complete, received, doing without it, as equal keys keep their order.
    return std::pair(!IsComplete(task), show_child && task.status == IraiStatus::received);
  });
  return tasks;
}

IraiInfo::List IraiInfo::GetCompleteTaskList() const { return Keeping(GetAllIrai(), CanBeReceived); }

IraiInfo::List IraiInfo::GetCompleteBegginerTaskList() const {
  return Keeping(GetTabIrai(IraiTab::beginner), CanBeReceived);
}

int IraiInfo::CompleteTaskNum(bool is_new_user) const {
  return static_cast<int>((is_new_user ? GetCompleteBegginerTaskList() : GetCompleteTaskList()).size());
}

bool IraiInfo::HasCompleteTaskByParentId(const std::string& unique_id, int parent_id) const {
  return std::ranges::any_of(GetCompleteTaskList(), [&](const Info& task) {
    return task.unique_id != unique_id && RowOf(task).parent_id == parent_id;
  });
}

bool IraiInfo::HasCompleteChildTask(int parent_id) const {
  return std::ranges::any_of(GetChildTaskInfoList(parent_id), [](const Info& task) {
    // Narrower than CanBeReceived, which also lets through a task with no deadline.
    return IsComplete(task) && !HasStarted(task.day_count);
  });
}

bool IraiInfo::HasCompeteBeginnerTask() const {
  return std::ranges::any_of(GetTabIrai(IraiTab::beginner), IsComplete);
}

bool IraiInfo::IsBeginner() const {
  // False as well when there are no beginner's tasks.
  return std::ranges::any_of(GetTabIrai(IraiTab::beginner),
                             [](const Info& task) { return task.status != IraiStatus::received; });
}

void IraiInfo::SetBikkuriObject(Ref<Object> mark, Callback<> updated) {
  is_new_bikkuri = mark;
  update_bikkuri = std::move(updated);
  // The new mark takes on the present state at once; the callback waits for the next UpdateIsNew.
  if (mark) mark->SetActive(is_new);
}

void IraiInfo::UpdateIsNew() {
  // For a player at After1st with a beginner's reward still outstanding, a complete task of
  // another tab does not light the badge.
  const bool sees_one_tab = DataManager::main_info().user_status == UserStatus::After1st && IsBeginner();
  is_new = sees_one_tab ? HasCompeteBeginnerTask() : std::ranges::any_of(GetAllIrai(), IsComplete);
  if (is_new_bikkuri) is_new_bikkuri->SetActive(is_new);
  update_bikkuri();
}

void IraiInfo::CompleteIrai(std::string_view unique_id,
                            Callback<const std::vector<RewardInfo>&, bool> callback) {
  // The states stay as they are here; SetCompletedIrai is what marks the tasks as received.
  Post(TaskPresentReceive(unique_id, std::move(callback)));
}

void IraiInfo::SetCompletedIrai(std::span<const std::string> opened_task_ids) {
  for (const std::string& id : opened_task_ids) {
    if (Info* task = FindOrNull(dict, id)) task->status = IraiStatus::received;
  }
  UpdateIsNew();
}

void IraiInfo::CheckIraiProgress(const Json& task_data) {
  if (task_data.Size() == 0) return;
  List group;
  // Each state is stored before the filter, so tasks that get no notice are brought up to date
  // too.
  for (const Json& task : task_data.Items()) group.push_back(Take(task));
  group = Keeping(std::move(group), DeservesNotice);

  int left = static_cast<int>(group.size());
  // A group of two is queued with 2 and then 1, the notice itself included.
  for (const Info& task : group) notice_list.push_back({task.unique_id, left--});
  // If a notice is already up, the new ones wait behind it in the queue.
  if (!group.empty() && !showing_task_notice) ShowNextTaskNotice();
}

void IraiInfo::ShowNextTaskNotice() {
  showing_task_notice = !notice_list.empty();
  if (!showing_task_notice) return;
  const Notice next = std::move(notice_list.front());
  // Taken off before it is fired, so that a handler that asks for another notice at once gets the
  // following one and not this one again.
  notice_list.pop_front();
  DataManager::shared_windows().ShowTaskNotice.Fire(next.unique_id, next.left_in_group);
}

}  // namespace velumen

#include "sample/server/books/Tasks.h"

#include <algorithm>

namespace velumen::sample {
namespace {

/// "counts" names what the server counts where "value", which the client reads too, does not say it.
bool IsAbout(const Row& task, int about) {
  const std::vector<int> wanted = task.Ints(task.Has("counts") ? "counts" : "value");
  return wanted.empty() || std::ranges::count(wanted, about) > 0;
}

std::size_t StateOf(const Json& user, IraiType kind) {
  switch (kind) {
    case IraiType::user_rank:
      return user["params"].Get<int>("rank");
    case IraiType::sage_class:
      return user["sage_league_status"].Get("current_sage_class", 0);
    case IraiType::card:
      return user["character_card_album"].Size();
    case IraiType::mini_chara:
      return user["mission_characters_album"].Size();
    case IraiType::syougou:
      return user["titles"].Size();
    case IraiType::friend_follow:
      return user["friends"].Size();
    default:
      return 0;
  }
}

}  // namespace

const Row* Tasks::RowOfTask(const Json& task) {
  for (const Row* row : RowsOf("IraiTable").Where("task_id", task.Get<int>("task_id"))) {
    if (row->Int("no") == task.Get<int>("no")) return row;
  }
  return nullptr;
}

void Tasks::Count(const Deed& deed) {
  for (Json& task : user["tasks"].Items()) {
    const Row* row = RowOfTask(task);
    if (row && IraiType{row->Int("type")} == deed.kind && IsAbout(*row, deed.about))
      Raise(task, *row, task.Get<std::int64_t>("progress") + deed.times);
  }
}

void Tasks::LookAtStates() {
  std::vector<std::pair<Json*, const Row*>> waiting_for_others;
  for (Json& task : user["tasks"].Items()) {
    const Row* row = task.Get<TaskStatus>("status") == TaskStatus::Doing ? RowOfTask(task) : nullptr;
    if (!row) continue;
    const IraiType kind{row->Int("type")};
    if (kind == IraiType::none || kind == IraiType::irai_all_clear || kind == IraiType::parent_task)
      waiting_for_others.emplace_back(&task, row);
    Raise(task, *row, StateOf(user, kind));
  }
  for (const auto& [task, row] : waiting_for_others)
    Raise(*task, *row, OthersDone(*row, row->Has("parent_id") ? "parent_id" : "tab"));
}

int Tasks::OthersDone(const Row& row, const char* same) const {
  return static_cast<int>(std::ranges::count_if(user["tasks"].Items(), [&](const Json& task) {
    const Row* other = task.Get<TaskStatus>("status") != TaskStatus::Doing ? RowOfTask(task) : nullptr;
    return other && other->Text(same) == row.Text(same);
  }));
}

void Tasks::Raise(Json& task, const Row& row, std::int64_t progress) {
  const int goal = row.Int("complete_count");
  // The goal may have been higher when the player came as far as he is.
  const bool moves = progress > task.Get<int>("progress") || progress >= goal;
  if (task.Get<TaskStatus>("status") != TaskStatus::Doing || !moves ||
      task.Get("achieved_end_time", DateTime::Max()) <= now) {
    return;
  }
  task.Set("progress", std::min<std::int64_t>(progress, goal));
  if (progress >= goal) task.Set("status", TaskStatus::Done);
  if (!moved.IsNull()) {
    std::erase_if(moved.Items(), [&](const Json& told) { return RowOfTask(told) == &row; });
  }
  moved.Add(task);
}

}  // namespace velumen::sample

#pragma once

#include <deque>
#include <span>
#include <string>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"
#include "game/data/tables/rewards/IraiTable.h"

namespace velumen {

class Json;

/// `complete`: its reward can be received.
enum class IraiStatus : int { doing, complete, received };

/// How far the player has come with each task (irai), the notices of progress that wait to be shown, and the
/// badge of the task button. A task is named by its id and number: "12#3".
class IraiInfo {
 public:
  struct Info {
    std::string unique_id;
    IraiStatus status = IraiStatus::doing;
    int progress = 0;
    DateTime day_count;  ///< the deadline for doing it, or for its reward; not set if there is none
  };
  using List = std::vector<Info>;

  IraiInfo() = default;
  explicit IraiInfo(const Json& user);

  Info GetInfo(const std::string& unique_id) const { return FindOr(dict, unique_id); }
  List GetAllIrai() const;
  List GetTabIrai(IraiTab tab) const;
  List GetChildTaskInfoList(int parent_id) const;
  /// Complete ones first. With `show_child` the received ones come last.
  static List SortIraiStatus(List tasks, bool show_child);

  /// Those whose reward can be received now.
  List GetCompleteTaskList() const;
  List GetCompleteBegginerTaskList() const;
  bool HasCompleteTask() const { return !GetCompleteTaskList().empty(); }
  int CompleteTaskNum(bool is_new_user) const;
  /// One of those, other than `unique_id`, has that parent.
  bool HasCompleteTaskByParentId(const std::string& unique_id, int parent_id) const;
  /// Counts only children whose deadline is set and still to come.
  bool HasCompleteChildTask(int parent_id) const;
  /// Whatever its deadline.
  bool HasCompeteBeginnerTask() const;
  bool IsBeginner() const;
  bool HasUnachievedEventTask() const { return unachieved_event_task_count > 2; }

  /// The exclamation mark (bikkuri) that shows while a task is complete, and what to do after each update.
  void SetBikkuriObject(Ref<Object> mark, Callback<> updated = {});
  void UpdateIsNew();

  /// Asks the server for the task's reward; with an empty id, for all that wait. `callback` gets what was
  /// received, and whether some of it went to the present box.
  static void CompleteIrai(std::string_view unique_id,
                           Callback<const std::vector<RewardInfo>&, bool> callback);
  /// Their rewards have been received.
  void SetCompletedIrai(std::span<const std::string> opened_task_ids);
  /// Takes the list of tasks that answers have reported, and queues a notice for those that deserve one.
  void CheckIraiProgress(const Json& task_data);
  void ShowNextTaskNotice();
  /// The notice on the screen is gone without having asked for the next.
  void ResetShowingTaskNotice() { showing_task_notice = false; }

 private:
  Info Take(const Json& task);

  OrderedMap<std::string, Info> dict;
  struct Notice {
    std::string unique_id;
    int left_in_group;
  };
  std::deque<Notice> notice_list;
  bool showing_task_notice = false;
  Ref<Object> is_new_bikkuri;
  bool is_new = false;
  Callback<> update_bikkuri;
  int unachieved_event_task_count = 0;
};

namespace DataManager {
inline IraiInfo& irai_info() { return Record<IraiInfo>(); }
}  // namespace DataManager

}  // namespace velumen

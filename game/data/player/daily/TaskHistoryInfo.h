#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"
#include "game/data/tables/rewards/IraiTable.h"

namespace velumen {

class Json;

/// The rewards of tasks that the player has received, the latest first.
class TaskHistoryInfo {
 public:
  struct Info {
    IraiTab tab{};
    std::string title;
    RewardInfo reward;
    DateTime receiveTime;
  };

  TaskHistoryInfo() = default;
  /// Of whatever may hold "task_present_received_history".
  explicit TaskHistoryInfo(const Json& data);
  static Info ParseTaskHistoryInfo(const Json& data);

  /// The last of them ends up first.
  void AddTaskReceiveHistories(std::span<const Info> received) {
    histories.insert(histories.begin(), received.rbegin(), received.rend());
  }
  const std::vector<Info>& GetTaskReceiveHistories() const { return histories; }

 private:
  std::vector<Info> histories;
};

namespace DataManager {
inline TaskHistoryInfo& task_history_info() { return Record<TaskHistoryInfo>(); }
}  // namespace DataManager

}  // namespace velumen

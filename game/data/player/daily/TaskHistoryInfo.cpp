/*
 * Turns received task rewards from an answer into history entries, keeping the order in which they
 * stand there. Parsing one entry needs no history object, so it can also serve for entries added
 * later.
 */
#include "game/data/player/daily/TaskHistoryInfo.h"

#include "game/data/AnswerReaders.h"

namespace velumen {

TaskHistoryInfo::TaskHistoryInfo(const Json& data) {
  for (const Json& entry : DataManager::OptionalItems(data, "task_present_received_history")) {
    histories.push_back(ParseTaskHistoryInfo(entry));
  }
}

TaskHistoryInfo::Info TaskHistoryInfo::ParseTaskHistoryInfo(const Json& data) {
  return {.tab = data.Get<IraiTab>("tab"),
          .title = data.Get<std::string>("title"),
          .reward = DataManager::ParseRewardInfo(data["received_item"]),
          .receiveTime = data.Get<DateTime>("received_date")};
}

}  // namespace velumen

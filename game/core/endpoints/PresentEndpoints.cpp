/*
 * Fetches the present box and collects presents and task rewards. Both collecting answers go into
 * the player's records first, mostly through `Gains`; the receipt is called last, so its listener
 * finds them up to date.
 */
#include "game/core/endpoints/PresentEndpoints.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/Gains.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/data/player/daily/TaskHistoryInfo.h"

namespace velumen {
namespace {

using namespace DataManager;

// The ids must still be in `present_info`, as each lookup is followed without a test.
std::vector<RewardInfo> RewardsInBox(const std::vector<PresentId>& ids) {
  std::vector<RewardInfo> rewards;
  for (const PresentId id : ids) {
    const RewardGroup group = present_info().GetInfoById(id)->rewardGroup;
    rewards.insert(rewards.end(), group.info.begin(), group.info.end());
  }
  return rewards;
}

std::vector<std::string> OpenedTasks(const Json& answer) {
  std::vector<std::string> unique_ids;
  // Ids and numbers come as two parallel arrays. The count of finished entries is the index into
  // the second: ids [12, 15] with numbers [3, 1] give "12#3" and "15#1".
  for (const int id : answer.Get<std::vector<int>>("opened_task_ids"))
    unique_ids.push_back(Format("{0}#{1}", id, answer["opened_task_nos"][unique_ids.size()].As<int>()));
  return unique_ids;
}

}  // namespace

std::string PresentApi::GetDataToSend() {
  using namespace TutorialUtil;
  return Json::Object(
             {{"finish_forced_tutorial_flag", TutorialEnd()},
              {"finish_all_tutorial_flag", TutorialEnd() && !NeedKobetsuTutorial(KobetsuType::PreMission)}})
      .Dump();
}

void PresentApi::SetResponse(const Json& answer) {
  const Json& box = answer["user"]["present_box"];
  // Emptied first, so that presents which have left the box do not linger.
  present_info().ClearInfo();
  present_info().UpdatePresent(box);
}

void PresentReceiveApi::SetResponse(const Json& answer) {
  // Looked up before `UpdatePresentInfo` changes the box, since the answer names the unopened
  // presents only by id.
  const std::vector<RewardInfo> unopened =
      RewardsInBox(answer.Get<std::vector<PresentId>>("unopened_presents"));
  const std::vector<RewardInfo> received = Gains::ReadRewards(answer["received_items"].Items());
  present_info().UpdatePresentInfo(answer.Get<std::vector<PresentId>>("opened_presents"));
  Gains::TakeItems(answer);
  if (Gains::TakeCards(answer)) my_card().UpdateCardAlbum();
  Gains::TakeCollectables(received);
  Gains::TakeUserParams(answer);
  receipt(received, unopened);
}

TaskPresentReceive::TaskPresentReceive(std::string_view unique_id, Receipt receipt)
    : Endpoint("game/taskPresentReceive"), receipt(std::move(receipt)) {
  if (unique_id.empty()) return;
  std::vector<std::string_view> parts = Split(unique_id, '#');
  // Makes sure that `parts[1]` exists. "12#3" gives task 12 and number 3; "12" alone leaves an
  // empty second part, and what cannot be parsed is sent as 0.
  parts.resize(2);
  senddata.Set("task_id", TryParseInt(parts[0]).value_or(0));
  senddata.Set("no", TryParseInt(parts[1]).value_or(0));
}

void TaskPresentReceive::SetResponse(const Json& answer) {
  const std::vector<RewardInfo> received = Gains::ReadRewards(answer["received_items"].Items());
  const std::vector<std::string> opened = OpenedTasks(answer);
  Gains::TakeItems(answer);
  if (Gains::TakeCards(answer)) my_card().UpdateCardAlbum();
  Gains::TakeUserParams(answer);
  irai_info().SetCompletedIrai(opened);
  // `TakeOverflow` has effects of its own and runs only if there is an overflow.
  const bool overflow = Gains::HasOverflow(answer) && Gains::TakeOverflow(answer);
  task_history_info().AddTaskReceiveHistories(TaskHistoryInfo(answer).GetTaskReceiveHistories());
  Gains::TakeCollectables(received);
  receipt(received, overflow);
}

void TaskPresentReceiveHistory::SetResponse(const Json& answer) {
  task_history_info() = TaskHistoryInfo(answer);
}

}  // namespace velumen

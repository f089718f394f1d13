/*
 * Shows rewards in a window, either one in the light or several in a list, and builds the text
 * line for a reward. Init and InitUnreceived each switch on their own note, fill the window and
 * present it. CloseWin dismisses it and then tells whoever opened it.
 */
#include "game/daily/presents/PresentGetWin.h"

#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/RewardDisplay.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardLight.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<PresentGetWin> registered;

constexpr float kRewardPitch = 120, kMostRewardsInView = 5.5f;

std::string NameOfReward(const RewardInfo& reward) {
  return reward.type == RewardType::title ? reward.GetName()
                                          : DataManager::GetRewardInfoNameDesc(reward).name;
}

}  // namespace

std::string RewardLine(const RewardInfo& reward) {
  return Format("{0} × {1:#,0}", NameOfReward(reward), reward.count);
}

void PresentGetWin::Init(const std::vector<RewardInfo>& rewards, Callback<> on_close) {
  callback = std::move(on_close);
  received_note->SetActive(true);
  // Exactly one reward gets the light. Two or more go to the list, and so does an empty vector,
  // whose list then has height 0.
  if (rewards.size() != 1) return ShowList(rewards);
  light->Node().SetActive(true);
  Present();
  light->Show(rewards[0]);
}

void PresentGetWin::InitUnreceived(const std::vector<RewardInfo>& rewards) {
  unreceived_note->SetActive(true);
  ShowList(rewards);
}

void PresentGetWin::ShowList(const std::vector<RewardInfo>& rewards) {
  list->Node().SetActive(true);
  // Three rewards give 3 × 120 = 360, while eight are held to 5.5 × 120 = 660.
  list->Node().place.SetHeight(kRewardPitch * std::min<float>(rewards.size(), kMostRewardsInView));
  Present();
  list->Show<Object>(rewards, [](Object& cell, const RewardInfo& reward) {
    cell.FindBelow<PresentItem>()->Show(reward);
    cell.Child("line")->Find<Label>()->SetText(RewardLine(reward));
  });
}

void PresentGetWin::CloseWin() {
  Dismiss();
  // The callback is moved out of the member before it runs, so the window no longer holds it if
  // the callee leads back here.
  std::exchange(callback, {})();
}

}  // namespace velumen

/*
 * Fills the reward dialog from one roll and then presents it. The main reward goes to a section of
 * its own, while the rewards of the completed lines are gathered into one flat list and laid out
 * in rows of four.
 */
#include "game/event/bingo/windows/BingoGetRewardWindow.h"

#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

const Registered<BingoGetRewardWindow> registered;

}  // namespace

void BingoGetRewardWindow::Init(const AcquiredBingoDataClass& roll, Callback<> closeCallBack) {
  constexpr std::size_t kInARow = 4;
  if (roll.WinsMainReward() || roll.lineRewardDic.size() > kInARow) {
    windowTransform->place.SetSize({625, 940});
    windowTransform->place.SetAnchored({0, 2});
  }
  featureRewardObj->SetActive(roll.WinsMainReward());
  DataManager::GetRewardItemList(DataManager::reward_group_table().GetInfo(roll.hitSpecialReward),
                                 featureRewardItemIconParent);
  // One line's group can hold several rewards, so they are flattened first and the rows are filled
  // without regard to lines.
  std::vector<RewardInfo> rewards;
  for (const auto& [line, group] : roll.lineRewardDic)
    std::ranges::copy(DataManager::reward_group_table().GetInfo(group).info, std::back_inserter(rewards));
  Ref<Object> row;
  for (std::size_t i = 0; i < rewards.size(); ++i) {
    // A new row starts at 0, 4, 8 and so on: six rewards give a row of four and a row of two.
    if (i % kInARow == 0) row = iconRow.Make(lineRewardItemIconParent);
    DataManager::GetSingleRewardItem(rewards[i], row);
  }
  OnDismiss.Add(std::move(closeCallBack));
  Present();
}

}  // namespace velumen

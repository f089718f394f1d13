/*
 * Fills one dialog about a title in three ways. Each public entry sets the plaque, switches on
 * either the tick or the reward, and ends in `Show`, which writes the state and the condition and
 * opens the window. Nothing here switches the tick or the reward off again, so a fresh instance
 * per view is what the code counts on.
 */
#include "game/home/profile/ShougouDetailWindow.h"

#include "engine/text/Label.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/rewards/ShouguoTable.h"
#include "game/home/profile/TitlePlaque.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {

const Registered<ShougouDetailWindow> registered;

void ShougouDetailWindow::SettingInit(ShougouId id) {
  plaque->ShowShougou(id);
  getTextImage->SetActive(true);
  Show(id, "HOME_GAME_MENU_TITLE_DETAIL_ACQUIRED");
}

void ShougouDetailWindow::NoSyougouInit(ShougouId id) {
  plaque->ShowBlank();
  ShowReward(id, /*with_count=*/true);
  Show(id, "HOME_GAME_MENU_TITLE_DETAIL_UNACQUIRED");
}

void ShougouDetailWindow::GetSyougouInit(ShougouId id) {
  plaque->ShowShougou(id);
  ShowReward(id, /*with_count=*/false);
  Show(id, "HOME_GAME_MENU_TITLE_DETAIL_GET");
}

void ShougouDetailWindow::Show(ShougouId id, const char* state_key) {
  getText->SetKey(state_key);
  getConditionText->SetText(DataManager::shougou_table().GetInfo(id).description);
  Open();
}

void ShougouDetailWindow::ShowReward(ShougouId id, bool with_count) {
  const RewardGroup group =
      DataManager::reward_group_table().GetInfo(DataManager::shougou_table().GetInfo(id).reward_group_id);
  // Without a reward the reward object stays as the template has it, and `front()` below needs at
  // least one entry. Of a larger group only the first is shown.
  if (group.info.empty()) return;
  const RewardInfo& reward = group.info.front();
  getRewardObject->SetActive(true);
  DataManager::GetSingleRewardItem(reward, itemParent);
  itemNameText->SetText(reward.GetName() + (with_count ? "×" + std::to_string(reward.count) : ""));
}

void ShougouDetailWindow::OnCancelButton() { Dismiss(); }

}  // namespace velumen

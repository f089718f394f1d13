/*
 * Fills the small views around the task list: a row of the reward history, the window for one such
 * entry, and the window that shows what a task asks for and gives. The history views work from the
 * entry they are handed. The reward window starts from the player's task and looks up its table
 * row and reward group.
 */
#include "game/daily/tasks/TaskDetails.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/Dates.h"
#include "game/daily/presents/PresentGetWin.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/resources/language/Localized.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardLight.h"

namespace velumen {
namespace {

const Registered<TaskHistory, TaskHistoryInfoWin, TaskRewardItemWindow> registered;

}  // namespace

std::string GetTabNameByIraiTab(IraiTab tab) {
  switch (tab) {
    case IraiTab::daily:
      return Localized("HOME_GAME_IRAI_TAB_DAILY_TEXT");
    case IraiTab::weekly:
      return Localized("HOME_GAME_IRAI_TAB_WEEKLY_TEXT");
    case IraiTab::achieve:
      return Localized("HOME_GAME_IRAI_TAB_ACHIVE_TEXT");
    case IraiTab::event_:
      return Localized("HOME_GAME_IRAI_TAB_EVENT_TEXT");
    case IraiTab::beginner:
      return Localized("HOME_GAME_IRAI_TAB_BEGINNER_TEXT");
  }
  // The switch has no default, so a compiler that checks enum switches can point out a new tab. A
  // value outside the enum ends here with an empty name.
  return {};
}

void TaskHistory::Show(const TaskHistoryInfo::Info& info) {
  item->Show(info.reward);
  // The row is headed by the reward, and the tab it came from stands below. The task's own title
  // appears only in TaskHistoryInfoWin.
  title->SetText(RewardLine(info.reward));
  description->SetText(Localized("HOME_GAME_IRAI_TASK_HISTORY_MESSAGE", GetTabNameByIraiTab(info.tab)));
}

void TaskHistoryInfoWin::OpenWindow(const TaskHistoryInfo::Info& info) {
  description->SetText(
      Localized("HOME_GAME_IRAI_TASK_HISTORY_INFO_MESSAGE", GetTabNameByIraiTab(info.tab), info.title));
  receiveTimeText->SetText(Util::ConvertQxDateTimeLong(info.receiveTime));
  Present();
  light->Show(info.reward);
}

void TaskRewardItemWindow::InitTaskRewardItemWindow(const IraiInfo::Info& info) {
  const IraiTable::Info& row = DataManager::irai_table().GetInfo(info.unique_id);
  const RewardGroup rewards = DataManager::reward_group_table().GetInfo(row.reward_group_id());
  descriptionText->SetText(row.description);
  // Only the first reward of the group is shown. For an empty group the light is switched off and
  // never filled, since there is no element 0 to read.
  light->Node().SetActive(!rewards.info.empty());
  Present();
  if (!rewards.info.empty()) light->Show(rewards.info[0]);
}

}  // namespace velumen

/*
 * Runs the task window: its tabs, the children of a parent task, the reward history, and the
 * receiving of rewards. Nearly every change goes through ShowView, which sets the current view and
 * refreshes texts, badges, mask and rows from the player's data. Rows report back to OnGoButton
 * and OpenRewardItemWindow. Receive posts the request, shows what came and ends in ShowView again,
 * so the window keeps no task list of its own that could grow stale.
 */
#include "game/daily/tasks/TaskWindow.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/lists/ScrollView.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/PresentEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/daily/presents/PresentGetWin.h"
#include "game/daily/tasks/TaskDestinations.h"
#include "game/daily/tasks/TaskDetails.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/home/HomeDialogs.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<TaskWindow> registered;

// The order must match that of the tab buttons, because ShowTabs pairs the two by index.
constexpr IraiTab kTaskTabs[] = {IraiTab::beginner, IraiTab::daily, IraiTab::weekly, IraiTab::achieve,
                                 IraiTab::event_};
// Both widths fill about the same row: 4 × 158 = 632 and 5 × 126 = 630.
constexpr float kTabOfFour = 158, kTabOfFive = 126;
constexpr std::size_t maxTaskHistoriesCount = 300;

const IraiTable::Info& TableRowOf(const IraiInfo::Info& task) {
  return DataManager::irai_table().GetInfo(task.unique_id);
}

void ShowNothingCame() {
  log::Error("TaskWindow OpenErrorWindow()");
  // The way to the title is bound to the scene manager and not to the task window.
  ErrorWinInfo dialog = HomeGoOn(
      Localized("HOME_GAME_IRAI_CONNECTION_ERROR_MESSAGE"),
      {SceneManager::Instance(), [] { SceneManager::Instance()->LoadScene("Title"); }}, BackKey::DoesNothing);
  dialog.titleText = LocalizeTextDic::ERROR_TITLE();
  dialog.Button1Text = Localized("HOME_GAME_IRAI_GO_TITLE_BUTTON");
  Show(dialog);
}

}  // namespace

// ---- Coming and going ----

void TaskWindow::Init() {
  // Also runs when the expired notice is confirmed, so it must cope with a window already in use.
  // A beginner starts on the beginner tab each time; anyone else keeps the last tab, unless it was
  // the beginner tab, whose button is now hidden.
  hasBeginnerTab = DataManager::irai_info().IsBeginner();
  isNewUser = hasBeginnerTab && DataManager::main_info().user_status == UserStatus::After1st;
  if (hasBeginnerTab) {
    activeTab = IraiTab::beginner;
  } else if (activeTab == IraiTab::beginner) {
    activeTab = IraiTab::daily;
  }
  // Makes the next visit to the history fetch it again.
  isFirstTaskHistory = true;
  ShowView(View::Tasks);
}

void TaskWindow::InnerClose() {
  // The tour is moved on only if it still exists and the tutorial stands at flag_home2; at any
  // other point closing the window leaves it alone.
  this_win()->Dismiss({this, [] {
                         const Ref<MiniTutorialController> tour = MiniTutorialController::Instance();
                         if (tour && TutorialUtil::TutorialValue() == TutorialUtil::flag_home2)
                           tour->SkipToNextPass();
                       }});
}

// Back leads from the children to the tabs, but from the history it closes the window.
void TaskWindow::OnBackButton() { view == View::Children ? ShowView(View::Tasks) : Close(); }

// ---- Views ----

void TaskWindow::OnTabButton(IraiTab tab) {
  // Pressing the open tab again changes nothing, so the list keeps its place. A new user cannot
  // leave the beginner tab.
  if (tab == activeTab || (isNewUser && tab != IraiTab::beginner)) return;
  activeTab = tab;
  ShowView(View::Tasks);
}

void TaskWindow::OnHistoryButton() {
  if (view == View::History) return ShowView(View::Tasks);
  if (!isFirstTaskHistory) return ShowView(View::History);
  Start(FetchHistory());
}

Routine TaskWindow::FetchHistory() {
  const TouchBlock block;
  if (!co_await Posted(TaskPresentReceiveHistory())) co_return;
  // Cleared only after the request has succeeded, so after a failure the next press tries again.
  isFirstTaskHistory = false;
  ShowView(View::History);
}

void TaskWindow::OpenChildTaskWin(const IraiInfo::Info& parent) {
  // Must be set before ShowView, because ShowRows uses it to pick the children.
  activeParentId = TableRowOf(parent).parent_id;
  parentChildTaskTitleText->SetText(TableRowOf(parent).title);
  ShowView(View::Children);
}

void TaskWindow::ShowView(View shown) {
  view = shown;
  const bool is_history = view == View::History;
  titleText->SetKey(is_history ? "HOME_GAME_IRAI_RECORD_TITLE" : "HOME_GAME_IRAI_IRAI_TITLE");
  historyButtonText->SetKey(is_history ? "HOME_GAME_IRAI_GO_IRAI_BUTTON" : "HOME_GAME_IRAI_GO_RECORD_BUTTON");
  tabRow->SetActive(view == View::Tasks);
  parentChildTaskTitleText->Node().SetActive(view == View::Children);
  taskList->Node().SetActive(!is_history);
  // Off by default in each view; ShowRows turns it on if no row was made, and the history leaves
  // it off.
  noTaskText->SetActive(false);
  historyList->Node().SetActive(is_history);
  getAllButton->SetActive(!is_history);
  // Looks at what can be received across the tabs, not just in the open one. OnGetAllButton later
  // reads this mask as its lock.
  buttonMaskObject->SetActive(Receivable().empty());
  ShowTabs();
  is_history ? ReloadTaskHistoryContents() : ShowRows();
}

IraiInfo::List TaskWindow::Receivable() const {
  const IraiInfo& tasks = DataManager::irai_info();
  return isNewUser ? tasks.GetCompleteBegginerTaskList() : tasks.GetCompleteTaskList();
}

void TaskWindow::ShowTabs() {
  const IraiInfo::List receivable = Receivable();
  for (std::size_t i = 0; i < tabs.size(); ++i) {
    const IraiTab tab = kTaskTabs[i];
    Object& button = tabs[i]->Node();
    button.SetActive(tab != IraiTab::beginner || hasBeginnerTab);
    button.place.SetWidth(hasBeginnerTab ? kTabOfFive : kTabOfFour);
    tabs[i]->SetTab(tab == activeTab);
    button.Child("lock")->SetActive(isNewUser && tab != IraiTab::beginner);
    button.Child("bikkuri")->SetActive(std::ranges::any_of(
        receivable, [&](const IraiInfo::Info& task) { return TableRowOf(task).tab == tab; }));
  }
}

void TaskWindow::ShowRows() {
  for (const Ref<Object>& row : controllerParent->Children()) row->Destroy();
  const IraiInfo& tasks = DataManager::irai_info();
  if (view == View::Children) {
    for (const IraiInfo::Info& child :
         IraiInfo::SortIraiStatus(tasks.GetChildTaskInfoList(activeParentId), true)) {
      Instantiate<TaskController>(controllerParent)
          ->InitTaskController(child, {this, &TaskWindow::OnGoButton},
                               {this, &TaskWindow::OpenRewardItemWindow});
    }
  } else {
    for (const IraiInfo::Info& task : IraiInfo::SortIraiStatus(tasks.GetTabIrai(activeTab), false))
      AddRowOfTab(task);
  }
  // The listing is read again because a tab can hold tasks and still show no rows. With one
  // received and one expired task AddRowOfTab adds neither, and the text becomes TASK_EXPIRED.
  const IraiInfo::List listed = tasks.GetTabIrai(activeTab);
  const bool frees_the_tabs = isNewUser && activeTab == IraiTab::beginner;  // as the window opens again
  noTaskText->FindBelow<Label>()->SetKey(frees_the_tabs                                ? "TASK_BEGINNER_DONE"
                                         : std::ranges::any_of(listed, IsPastDeadline) ? "TASK_EXPIRED"
                                                                                       : "TASK_NONE");
  noTaskText->SetActive(controllerParent->ChildCount() == 0);
  // Stopped first, so that a list still gliding does not drift away from the position set next.
  taskList->StopMovement();
  taskList->SetVerticalPosition(1);
}

void TaskWindow::AddRowOfTab(const IraiInfo::Info& task) {
  const IraiTable::Info& row = TableRowOf(task);
  const bool is_parent = row.type == IraiType::parent_task;
  const bool leads_to_a_reward = is_parent && DataManager::irai_info().HasCompleteChildTask(row.parent_id);
  // A parent whose child has a reward waiting stays listed even if it is itself expired or
  // received; otherwise the player could not reach that child from here.
  if (!leads_to_a_reward && (IsPastDeadline(task) || task.status == IraiStatus::received)) return;

  const TaskAction go(this, &TaskWindow::OnGoButton), tapped(this, &TaskWindow::OpenRewardItemWindow);
  // A parent gets the banner row. An ordinary task gets a row only with parent_id 0; one with
  // parent_id 4 is left out here and appears when the children of parent 4 are opened.
  if (is_parent) {
    Instantiate<ParentTaskController>(controllerParent)
        ->Init(row.parent_id, task, go, tapped, {this, [this, task] { OpenChildTaskWin(task); }});
  } else if (row.parent_id == 0) {
    Instantiate<TaskController>(controllerParent)->InitTaskController(task, go, tapped);
  }
}

void TaskWindow::ReloadTaskHistoryContents() {
  std::vector<TaskHistoryInfo::Info> histories = DataManager::task_history_info().GetTaskReceiveHistories();
  // Keeps the first 300 entries: 450 become 300, while 20 stay 20, since the minimum prevents
  // resize from adding blank ones.
  histories.resize(std::min(histories.size(), maxTaskHistoriesCount));
  historyList->Show<TaskHistory>(std::move(histories),
                                 {this, [this](const TaskHistoryInfo::Info& entry) {
                                    Instantiate<TaskHistoryInfoWin>(&Node())->OpenWindow(entry);
                                  }});
}

// ---- What a row offers ----

void TaskWindow::OpenRewardItemWindow(const IraiInfo::Info& task) {
  // Same condition as the mask in TaskController::ShowState, so a row that looks finished does not
  // open.
  if (task.status == IraiStatus::received || (task.status == IraiStatus::doing && IsPastDeadline(task)))
    return;
  Instantiate<TaskRewardItemWindow>(&Node())->InitTaskRewardItemWindow(task);
}

void TaskWindow::OnGoButton(const IraiInfo::Info& task) {
  // The go and get buttons both arrive here, and the status tells them apart.
  if (task.status != IraiStatus::complete) {
    // Leading the player away may destroy this window, so the reference is tested before Close. If
    // the destination refuses, the window stays open.
    const Ref<TaskWindow> self = this;
    if (GoToTaskDestination(TableRowOf(task)) && self) Close();
  } else if (IsPastDeadline(task)) {
    ShowErrorWindow();
  } else {
    Start(Receive(task.unique_id, 0));
  }
}

void TaskWindow::OnGetAllButton() {
  if (buttonMaskObject->IsSwitchedOn()) return;
  // Counted before the request, as the number of rewards that Receive should expect.
  const std::size_t count = Receivable().size();
  if (count == 0) return ShowErrorWindow();  // they ran out while the window was open
  Start(Receive("", count));
}

// The player is told of the limit if fewer than `rewards_due` came, or none at all.
Routine TaskWindow::Receive(std::string unique_id, std::size_t rewards_due) {
  // Shared with the handler below, so the result has a place to live independent of this routine's
  // frame.
  const auto receipt = std::make_shared<std::pair<Rewards, bool>>();
  {
    // The inner scope lifts the touch block before any window opens that the player has to close.
    const TouchBlock block;
    const TaskPresentReceive::Receipt note(
        this, [receipt](const Rewards& rewards, bool overflowed) { *receipt = {rewards, overflowed}; });
    if (!co_await Posted(TaskPresentReceive(unique_id, note))) co_return;
  }
  const Rewards& rewards = receipt->first;
  // No rewards and no overflow means the answer brought nothing at all, which is treated as an
  // error that leads to the title.
  if (rewards.empty() && !receipt->second) {
    ShowNothingCame();
    co_return;
  }
  if (!rewards.empty())
    co_await Called([&](Callback<> closed) { Instantiate<PresentGetWin>(&Node())->Init(rewards, closed); });
  // With 5 due and 3 received, the rewards are shown first and the limit message follows once that
  // window closes. A single task passes 0 as due, so it gets the message only if nothing came.
  if (rewards.empty() || rewards.size() < rewards_due) {
    co_await Called([](Callback<> ok) {
      Show(HomeGoOn(Localized("HOME_GAME_IRAI_TASK_ITEM_LIMIT_MESSAGE"), ok, BackKey::DoesNothing));
    });
  }
  // Shows the same view again, so rows, badges and mask follow the new state.
  ShowView(view);
}

void TaskWindow::ShowErrorWindow() {
  ErrorWinInfo dialog = HomeNotice(Localized("HOME_GAME_IRAI_EXPIRED_IRAI_EXIST_MESSAGE"));
  // Confirming starts the window over from the current data, which drops expired rows and returns
  // to the tabs.
  dialog.func1 = {this, [this] { Init(); }};
  Show(dialog);
}

}  // namespace velumen

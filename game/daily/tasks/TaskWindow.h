#pragma once

#include <optional>
#include <vector>

#include "game/daily/tasks/TaskController.h"
#include "game/home/Features.h"

namespace velumen {

class CellList;
class QxTabButton;
class ScrollView;

/// The player's tasks (irai) tab by tab, the children of a chain, and the rewards that were received.
class TaskWindow : public HomeTaskWindow {
 public:
  Ref<Object> backButtonPos() const override { return closeButton; }

 private:
  enum class View { Tasks, History, Children };
  using Rewards = std::vector<RewardInfo>;

  void Init() override;
  void InnerClose() override;
  void OnBackButton();

  void OnTabButton(IraiTab tab);
  void OnHistoryButton();
  void OpenChildTaskWin(const IraiInfo::Info& parent);
  /// Shows that view, built from the records as they stand now.
  void ShowView(View shown);
  void ShowTabs();
  void ShowRows();
  void AddRowOfTab(const IraiInfo::Info& task);
  void ReloadTaskHistoryContents();
  IraiInfo::List Receivable() const;

  void OpenRewardItemWindow(const IraiInfo::Info& task);
  void OnGoButton(const IraiInfo::Info& task);
  void OnGetAllButton();
  Routine Receive(std::string unique_id, std::size_t rewards_due);
  Routine FetchHistory();
  void ShowErrorWindow();

  Link<Object> closeButton{this, "backButton"};
  Link<Label> titleText{this, "header/titlePlate/title"};
  Link<Object> tabRow{this, "tabs"};
  /// Beginner, daily, weekly, achievements, events.
  Links<QxTabButton> tabs{this, "tab"};
  Link<Label> parentChildTaskTitleText{this, "viewTitle"};
  Link<ScrollView> taskList{this, "taskList"};
  Link<Object> controllerParent{this, "taskList/viewport/content"};
  Link<Object> noTaskText{this, "noTask"};
  Link<CellList> historyList{this, "historyList"};
  Link<Label> historyButtonText{this, "historyButton/label"};
  Link<Object> getAllButton{this, "getAllButton"};
  Link<Object> buttonMaskObject{this, "getAllMask"};
  Operation back{this, "OnBackButton", &TaskWindow::OnBackButton};
  Operation tab_button{this, "OnTabButton", &TaskWindow::OnTabButton};
  Operation history_button{this, "OnHistoryButton", &TaskWindow::OnHistoryButton};
  Operation get_all{this, "OnGetAllButton", &TaskWindow::OnGetAllButton};

  View view = View::Tasks;
  IraiTab activeTab = IraiTab::daily;
  int activeParentId = 0;
  /// A beginner who is new to the game sees the beginners' tab alone.
  bool isNewUser = false;
  bool hasBeginnerTab = false;
  bool isFirstTaskHistory = true;
};

}  // namespace velumen

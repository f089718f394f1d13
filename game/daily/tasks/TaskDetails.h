#pragma once

#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/daily/TaskHistoryInfo.h"
#include "game/ui/dialogs/QxWindow.h"

// The small views that serve the task window.
namespace velumen {

class Label;
class PresentItem;
class RewardLight;

/// Empty for a tab that does not exist.
std::string GetTabNameByIraiTab(IraiTab tab);

/// A row of the rewards that were received.
class TaskHistory : public Component {
 public:
  void Show(const TaskHistoryInfo::Info& info);

 private:
  Link<PresentItem> item{this, "item"};
  Link<Label> title{this, "rewardLine"};
  Link<Label> description{this, "origin"};
};

/// One of those, with its task and time.
class TaskHistoryInfoWin : public QxWindow {
 public:
  void OpenWindow(const TaskHistoryInfo::Info& info);

 private:
  Link<RewardLight> light{this, "light"};
  Link<Label> description{this, "origin"};
  Link<Label> receiveTimeText{this, "date"};
};

/// What a task asks for, and what it gives.
class TaskRewardItemWindow : public QxWindow {
 public:
  void InitTaskRewardItemWindow(const IraiInfo::Info& info);

 private:
  Link<Label> descriptionText{this, "description"};
  Link<RewardLight> light{this, "light"};
};

}  // namespace velumen

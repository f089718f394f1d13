#pragma once

#include "engine/templates/Link.h"
#include "game/data/player/daily/IraiInfo.h"

namespace velumen {

class Image;
class Label;
class PresentItem;
class QxButton;

using TaskAction = Callback<const IraiInfo::Info&>;

/// The row of one task (irai). It shows the task as it stands when it is made; only the time counts down.
class TaskController : public Component {
 public:
  /// `go` hears both the button that leads to the task and the one that receives its reward.
  void InitTaskController(const IraiInfo::Info& info, TaskAction go, TaskAction tapped);

 private:
  void ShowState(const IraiInfo::Info& info, const IraiTable::Info& row);
  Task CalcMinuteCount(DateTime deadline);

  Link<QxButton> taskButton{this, "rowButton"};
  Link<Image> backgroundImage{this, "rowButton"};
  Link<PresentItem> item{this, "item"};
  Link<Label> titleText{this, "taskTitle"};
  Link<Label> descriptionText{this, "taskDescription"};
  Link<Image> barImage{this, "bar/fill"};
  Link<Label> countText{this, "taskCount"};
  Link<Label> limitDateObject{this, "timeLeft"};
  Link<Object> completeObject{this, "completeMark"};
  Link<QxButton> getButton{this, "getButton"};
  Link<Object> receivedText{this, "receivedText"};
  Link<QxButton> goButton{this, "goButton"};
  Link<Object> goButtonMask{this, "goMask"};
  Link<Image> taskMask{this, "taskMask"};
  Setting<Color> litInk{this, "litInk"};
  Setting<Color> litSoftInk{this, "litSoftInk"};
  Setting<Color> litWarningInk{this, "litWarningInk"};
};

/// Heads a chain of tasks: a banner that leads to its children, and its own row below.
class ParentTaskController : public Component {
 public:
  void Init(int parent_id, const IraiInfo::Info& info, TaskAction go, TaskAction tapped, Callback<> define);

 private:
  Link<QxButton> defineButton{this, "defineButton"};
  Link<Image> bannerImg{this, "banner"};
  Link<Object> bikkuriObj{this, "bikkuri"};
  Link<TaskController> task{this, "task"};
};

/// Its deadline, if it has one, is behind us.
bool IsPastDeadline(const IraiInfo::Info& task);
/// "剩 3 天"
std::string TaskTimeLeftText(TimeSpan left);
/// From 0 to 1; a task without a goal is full.
float TaskShareDone(const IraiInfo::Info& task, const IraiTable::Info& row);

}  // namespace velumen

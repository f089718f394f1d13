/*
 * Shows a banner over the current screen when a task has moved, then removes it. A listener on
 * ShowTaskNotice creates one TaskNotice on the overlay for each call. The notice reads the task's
 * state once, slides in, asks for the next notice and destroys itself after sliding out, so a
 * group of notices is passed along by the banners themselves.
 */
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/daily/tasks/TaskController.h"
#include "game/data/Overlay.h"
#include "game/data/SharedWindows.h"

namespace velumen {

/// The banner that comes down over any screen when a task has moved. It takes no touches.
class TaskNotice : public Component {
 public:
  /// `index`: how many of its group are still to come, itself included.
  void InitTaskNotice(const std::string& unique_id, int index) {
    const IraiTable::Info& row = DataManager::irai_table().GetInfo(unique_id);
    const IraiInfo::Info task = DataManager::irai_info().GetInfo(unique_id);
    const bool is_done = task.status != IraiStatus::doing;
    descriptionText->SetText(row.description);
    // A finished task is written with its full count, such as 10/10, whatever progress is stored,
    // which agrees with the full bar from TaskShareDone.
    completeCountText->SetText(
        Format("{0}/{1}", is_done ? row.complete_count : task.progress, row.complete_count));
    barImage->SetFillAmount(TaskShareDone(task, row));
    // The badge shows from two upwards: an index of 3 shows 3, and the last of a group shows none.
    batchObject->SetActive(index > 1);
    batchCountText->SetText(std::to_string(index));
    if (is_done) ShowDone();

    const bool is_tall = Service<Screen>().IsTall();
    // The hidden position is the higher one, so the banner comes down from 870 to 655 on a tall
    // screen and from 740 to 570 on others.
    const float hidden_y = is_tall ? 870 : 740, shown_y = is_tall ? 655 : 570;
    const Ref<Object> banner = &backgroundImage->Node();
    banner->place.SetAnchoredY(hidden_y);
    // The next notice is asked for after 1 + 1.5 = 2.5 seconds, while this banner still has its
    // one second of sliding out ahead. Destroying the node has to stay last, as the sequence
    // belongs to this component.
    Sequence(this)
        .Append(MoveToY(banner, shown_y, kSlideTime))
        .Wait(kHoldTime)
        .Call({this, [] { DataManager::irai_info().ShowNextTaskNotice(); }})
        .Append(MoveToY(banner, hidden_y, kSlideTime))
        .Then({this, [this] { Node().Destroy(); }});
  }

 private:
  static constexpr float kSlideTime = 1, kHoldTime = 1.5f;

  void ShowDone() {
    backgroundImage->SetSprite("toast_done");
    barImage->SetSprite("gauge_good");
    DataManager::irai_info().UpdateIsNew();
  }

  Link<Image> backgroundImage{this, "banner"};
  Link<Label> descriptionText{this, "description"};
  Link<Image> barImage{this, "bar/fill"};
  Link<Label> completeCountText{this, "progress"};
  Link<Object> batchObject{this, "batch"};
  Link<Label> batchCountText{this, "batch/count"};
};

namespace {

const Registered<TaskNotice> registered;

// The class is declared in this source file, so this event is the way for other code to reach it.
const SharedWindows::Listener notice_listener([](SharedWindows& all) {
  all.ShowTaskNotice.Add(&all, [](const std::string& unique_id, int index) {
    Instantiate<TaskNotice>(DataManager::Overlay())->InitTaskNotice(unique_id, index);
  });
});

}  // namespace
}  // namespace velumen

#pragma once

#include "engine/time/Routine.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// Takes a test account past the forced (kyousei) tutorial and the individual (kobetsu) ones, with the
/// requests that those send themselves. A skip first does all those that it rests on. It ends at the first
/// request that fails, and what was done until then stays.
class TutorialSkipWindow : public QxWindow {
 private:
  enum class Skip {
    ToGacha,
    ToTraining,
    Forced,
    Grow,
    Ikusei,
    Mission,
    House,
    Cooking,
    Workshop,
    Individual,
    Tasks
  };

  void Click(Skip skip);
  Task Run(Skip skip);
  Task SkipKyouseiTutorial(Skip how_far);
  Task SkipWizardsHouse();
  Task SkipCooking();
  Task SkipWorkshop();
  Task ClearNewComerTasks();
  template <class Api>
  Task Send(Api api);

  Link<Label> newcomer_tasks_result_text{this, "tasksResult"};
  Operation click{this, "Skip", &TutorialSkipWindow::Click};
  Running skipping;
};

}  // namespace velumen

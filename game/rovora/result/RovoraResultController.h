#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/climb/Climb.h"
#include "game/rovora/requests/DungeonEndpoints.h"

namespace velumen {

class CanvasGroup;
class QxTabButton;
class RovoraResultBattleResultWindow;
class RovoraResultEventResultWindow;

/// What the server is told of a climb that has reached the top.
RovoraDungeonResult::Report ReportOf(const Climb& climb);

/// The end of a climb that is won: the report to the server, its answer on two pages, and the windows of
/// whatever else it has brought.
class RovoraResultController : public Component {
 public:
  /// First this, behind a black cover.
  Task ApiWait(const Climb* won);
  bool IsReported() const { return is_reported; }
  /// Then this. It ends when the last window has closed; the screen stays.
  Task OpenResult();

 private:
  Task LoadAssets();
  Task OpenLeagueClassUpWindow();
  Task OpenEventPointRewardWindows();
  Task OpenReturnKeyCount();
  void SetTab(int isEventTab);
  void Leave();

  Link<CanvasGroup> blackCanvasGroup{this, "black"}, sceneChangeWindowButton{this, "leave"};
  Link<QxTabButton> eventTabButton{this, "eventTab"}, battleTabButton{this, "battleTab"};
  Link<RovoraResultEventResultWindow> eventTabObj{this, "eventPage"};
  Link<RovoraResultBattleResultWindow> battelTabObj{this, "battlePage"};
  Link<Object> windows{this, "windows"};
  Operation set_tab{this, "SetTab", &RovoraResultController::SetTab},
      leave{this, "Leave", &RovoraResultController::Leave};

  const Climb* climb = nullptr;
  int beforeEventPoint = 0, nextLeagueScoreBefore = 0;
  bool is_reported = false;
};

}  // namespace velumen

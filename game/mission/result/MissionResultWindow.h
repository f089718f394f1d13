#pragma once

#include <functional>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/training/windows/DisasterAppearView.h"

namespace velumen {

class EventPointGetWindow;
class LeagueClassUpWindow;
class QxWindow;
class ResultPanel;

/// The windows that follow a battle's result, one after the other: a new class, an event's points and the
/// rungs that they reach, the end of a re-run, the next Disaster.
class MissionResultWindow : public Component {
 public:
  void Open(std::function<bool()> is_voice_playing = {});
  /// For the guide, who goes on when it has closed.
  void OpenLeagueJoinWindow();

  Link<QxWindow> leagueJoinWindow{this, "leagueJoin"};
  Link<Object> leagueJoinCloseButton{this, "joinedButton"};

 private:
  using Chain = std::vector<Ref<ResultPanel>>;

  void AddEventWindows(Chain& chain);
  Routine Show(Chain chain);
  void OpenDisasterAppear();
  void CloseLeagueJoinWindow();

  Link<LeagueClassUpWindow> leagueClassUpWindow{this, "classUp"};
  Link<EventPointGetWindow> eventPointGetWindow{this, "eventPoints"};
  Link<Ikusei::DisasterAppearView> disasterAppear{this, "nextDisaster"};
  Operation close_join{this, "CloseLeagueJoinWindow", &MissionResultWindow::CloseLeagueJoinWindow};
};

}  // namespace velumen

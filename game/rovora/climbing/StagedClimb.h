#pragma once

#include <functional>

#include "game/rovora/climb/Climb.h"

namespace velumen {

/// Puts a climb of the sample account wherever a showing, a test or a benchmark wants it: begun on the
/// server, saved on the device. Use it between frames.
///
///     StagedClimb(3).WalkTo(7).Ahead({RoomType::heal}).Open();
class StagedClimb {
 public:
  /// Logs in, too.
  explicit StagedClimb(int floor);

  /// Up to that phase, if need be in mid-move. The rooms on the way get their records, and hurt nobody.
  StagedClimb& WalkTo(int phase);
  /// Sets out for the next goal, with rooms of these kinds first on the way and rests after them.
  StagedClimb& Ahead(const std::vector<RoomType>& kinds);
  /// Saves it and opens the scene on it. Plays until the curtain is open.
  void Open();

  DungeonSaveData data;

 private:
  RoomRoute NextRoute() const;
};

/// These play frames, and throw if it takes a minute of game time.
void PlayClimbUntil(const std::function<bool()>& condition);
void PlayClimbUntilTouchable(const std::string& object);
/// Asks the server how things stand, as the tower's screens do, and loads the scene.
void OpenClimbScene(int floor);

/// "room4-2": a goal that the open scene offers.
std::string FirstGoalOnTheMap();

}  // namespace velumen

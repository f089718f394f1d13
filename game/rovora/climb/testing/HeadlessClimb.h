#pragma once

#include <functional>

#include "game/rovora/climb/ClimbSteps.h"

namespace velumen {

/// The three of the sample account, with the beast, in the tower that is on stage.
ClimbSetting SampleClimbers();

/// Plays a climb by its rules alone.
struct HeadlessClimb {
  Climb& climb;
  RandomSource& choices;  ///< picks the goals
  /// Asked when all three are down: the server's count of continues after paying, or none to give up.
  std::function<std::optional<int>()> pay;
  /// Comes between any two steps. It may throw, as the program may end there.
  std::function<void()> between_steps = [] {};

  /// Whether the Disaster at the top was beaten.
  bool Play();
  /// False if the climb is over, one way or the other.
  bool Move(const RoomRoute& route);
  RoomRoute ChooseRoute();

  /// These too, if nobody pays.
  bool Take(ClimbStep step);
  bool Continue();

  bool won = false;
};

}  // namespace velumen

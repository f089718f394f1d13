#pragma once

#include <deque>
#include <optional>

#include "game/rovora/climb/Climb.h"

namespace velumen {

/// What happens on the way up. Most are deeds of `Climb`.
enum class ClimbDeed {
  Enter,  ///< the party walks there first
  Fight,
  Pay,      ///< all three are down, and it goes on for a price
  FightOn,  ///< the rest of a battle that was lost
  TakeSpoils,
  BeastFindsChest,
  BeastRecovery,
  HealParty,
  PlayRevivalCircle,
  MeetBeast,
  OpenChest,
  TakeBlessing,
  UpgradeSkill,
  LeaveRoom,
  Arrive,
  TakeFinalSpoils,  ///< the climb is won
};

struct ClimbStep {
  ClimbDeed deed;
  RoomPlace place;
};

/// The steps of one move, in their order. A climb is played by taking each of them, with a show or without:
///
///     for (ClimbSteps steps(climb, climb.Decide(goal)); const auto step = steps.Next();) Take(*step);
class ClimbSteps {
 public:
  ClimbSteps(const Climb& climb, const RoomRoute& route);

  /// What follows from how the last step went. None if the move is over.
  std::optional<ClimbStep> Next();

 private:
  void Add(RoomPlace place, const std::vector<ClimbDeed>& deeds);

  const Climb* climb;
  std::deque<ClimbStep> ahead;
  std::optional<ClimbStep> last;
};

}  // namespace velumen

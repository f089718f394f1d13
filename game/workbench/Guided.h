#pragma once

// The guides that follow the forced tutorial, in the order in which a player meets them. Each is played by
// taps in the …Walk.cpp of its feature, for that feature's own stretch and for the first evening.
namespace velumen {

class Visit;

/// From home's party button until the next guide points at the training button.
void FollowGrowthGuide(Visit& visit);
/// From there through the first free run, until its mini character stands.
void FollowTrainingGuide(Visit& visit);
/// From home through the first battle to the list of stages.
void FollowMissionGuide(Visit& visit);
/// From home through a wizard's room to the house's top.
void FollowHouseGuide(Visit& visit);
/// From the kitchen's door until the first dish is on the table.
void FollowKitchenGuide(Visit& visit);
/// From that table to the slides that sum it up.
void FollowMealGuide(Visit& visit);

}  // namespace velumen

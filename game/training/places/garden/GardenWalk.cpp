/*
 * Plays a garden turn unaided: lessons are taken until at least 16 herbs stand there, then one row
 * is pruned and the other three are harvested, each by a drag from its first plot to its last. The
 * guide clears the beds by itself when they are open without a way back.
 */
#include "game/training/places/garden/GardenDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void Plant(GardenDataManager& run) {
  LearnUntil(run, [&] { return run.GetHerbNumInGarden() >= 16; });
}

void Swipe(int from, int to) {
  const auto point = [](int slot) { return player::PointOf(player::Find("plot" + std::to_string(slot))); };
  player::Drag(point(from), point(to), 0.5);
}

void UseGarden(Visit& visit, GardenDataManager& run) {
  visit.Tap("specialSlot");
  visit.See("garden");
  visit.Tap("placeSecondButton");
  Swipe(0, 4);
  visit.Tap("pruningFinishButton");
  visit.Expect(run.GrowthRateValue() > 0, "the pruning has filled the gauge");
  visit.WaitUntil("the garden's buttons", [] {
    // The condition taps before it looks, so the wait itself moves the screen on.
    player::TapAt({0, 300});
    return player::CanTouch("placeMainButton");
  });
  visit.Tap("placeMainButton");
  // The pruning took plots 0 to 4, so the harvest runs from plot 5 to plot 19.
  for (const int first : {5, 10, 15}) Swipe(first, first + 4);
  visit.Pause(1.5);
  visit.See("harvest");
  visit.Expect(run.GetHerbNumInGarden() == 0, "all is harvested");
}

/// There is no way back from the beds: all is swiped.
const Visit::Guide through_the_beds([](Visit&) {
  if (!Visit::IsIn("Ikusei") || !player::CanTouch("plot7") || player::CanTouch("placeBackButton"))
    return false;
  for (const int first : {0, 5, 10, 15}) Swipe(first, first + 4);
  return true;
});

const PlaceTurn registered(SpecialCommandId::Garden, Plant, UseGarden);

}  // namespace
}  // namespace velumen::Ikusei

#include "game/training/places/garden/GardenDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void Plant(GardenDataManager& run) {
  LearnUntil(run, [&] { return run.GetHerbNumInGarden() >= 16; });
}

void UseGarden(Visit& visit, GardenDataManager& run) {
  const auto swipe = [](int from, int to) {
    const auto point = [](int slot) { return player::PointOf(player::Find("plot" + std::to_string(slot))); };
    player::Drag(point(from), point(to), 0.5);
  };
  visit.Tap("specialSlot");
  visit.See("garden");
  visit.Tap("placeSecondButton");
  swipe(0, 4);
  visit.Tap("pruningFinishButton");
  visit.Expect(run.GrowthRateValue() > 0, "the pruning has filled the gauge");
  visit.WaitUntil("the garden's buttons", [] {
    player::TapAt({0, 300});
    return player::CanTouch("placeMainButton");
  });
  visit.Tap("placeMainButton");
  for (const int first : {5, 10, 15}) swipe(first, first + 4);
  visit.Pause(1.5);
  visit.See("harvest");
  visit.Expect(run.GetHerbNumInGarden() == 0, "all is harvested");
}

const PlaceTurn registered(SpecialCommandId::Garden, Plant, UseGarden);

}  // namespace
}  // namespace velumen::Ikusei

/*
 * Walks through one haul by the taps a player would make: the special button, the first way, then
 * the main button. Any tide above 0 is enough, and exactly one drop, normal or rare, must be
 * counted afterwards.
 */
#include "game/training/places/ship/ShipDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void RaiseTide(ShipDataManager& run) {
  LearnUntil(run, [&] { return run.SpecialCommandGauge() > 0; });
}

void Haul(Visit& visit, ShipDataManager& run) {
  visit.Tap("specialSlot");
  visit.Tap("way0");
  visit.See("ship");
  visit.Tap("placeMainButton");
  visit.Expect(run.ShipDropNumN() + run.ShipDropNumR() == 1, "a drop is hauled in");
}

const PlaceTurn registered(SpecialCommandId::Ship, RaiseTide, Haul);

}  // namespace
}  // namespace velumen::Ikusei

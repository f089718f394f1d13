/*
 * Fills the gauge with lessons, opens the dance panel from the special slot, starts the dance and
 * expects the run to be dancing after that one tap.
 */
#include "game/training/places/dance/DanceDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void FillGauge(DanceDataManager& run) {
  LearnUntil(run, [&] { return run.PassionPoint() == run.kMaxPassion; });
}

void UseDance(Visit& visit, DanceDataManager& run) {
  visit.Tap("specialSlot");
  visit.See("dance");
  visit.Tap("placeMainButton");
  visit.Expect(run.IsDancing(), "the dance has begun");
}

const PlaceTurn registered(SpecialCommandId::Dance, FillGauge, UseDance);

}  // namespace
}  // namespace velumen::Ikusei

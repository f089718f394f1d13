/*
 * Registers a walk for the Dreaming command: it learns until the gauge equals its maximum, then
 * taps the special slot and expects the gauge to read zero.
 */
#include "game/training/places/dreaming/DreamingDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void FillGauge(DreamingDataManager& run) {
  LearnUntil(run, [&] { return run.DreamingPoint() == run.kMaxPoint; });
}

void UseDreaming(Visit& visit, DreamingDataManager& run) {
  visit.Tap("specialSlot");
  visit.Pause(2);
  visit.See("dream");
  visit.Expect(run.DreamingPoint() == 0, "the dream has spent the gauge");
}

const PlaceTurn registered(SpecialCommandId::Dreaming, FillGauge, UseDreaming);

}  // namespace
}  // namespace velumen::Ikusei

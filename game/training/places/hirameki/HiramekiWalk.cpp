/*
 * Plays an inspiration from start to end: lessons fill the gauge to 120, one tap gives the
 * command, and the gauge must be empty afterwards.
 */
#include "game/training/places/hirameki/HiramekiDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void FillGauge(HiramekiDataManager& run) {
  LearnUntil(run, [&] { return run.HiramekiPoint() == run.GreatSuccessBorder; });
}

void UseHirameki(Visit& visit, HiramekiDataManager& run) {
  visit.Tap("specialSlot");
  visit.Pause(2);
  visit.See("inspiration");
  visit.Expect(run.HiramekiPoint() == 0, "the inspiration has spent the gauge");
}

const PlaceTurn registered(SpecialCommandId::Hirameki, FillGauge, UseHirameki);

}  // namespace
}  // namespace velumen::Ikusei

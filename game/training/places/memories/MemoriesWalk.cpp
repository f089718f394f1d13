/*
 * Walks through one memory as a player would: the gauge is filled, a lesson is held in the turn
 * before, and the tap must show the memory and empty the gauge.
 */
#include "game/training/places/memories/MemoriesDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void LearnYesterday(MemoriesDataManager& run) {
  LearnUntil(run, [&] { return run.MemoryGauge() == run.GetBorderNum(); });
  TurnFlow(run).Lesson(ParamType::Happy);
  run.PlusTurn();
}

void Remember(Visit& visit, MemoriesDataManager& run) {
  visit.Tap("specialSlot");
  visit.See("memory");
  visit.Expect(run.MemoryGauge() == 0, "the memory has spent the gauge");
}

const PlaceTurn registered(SpecialCommandId::Memories, LearnYesterday, Remember);

}  // namespace
}  // namespace velumen::Ikusei

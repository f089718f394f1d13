/*
 * Walks through one completion: lessons fill the book in slot 0, then taps choose and complete it,
 * and the effect of the first hundred has to be running afterwards.
 */
#include "game/training/places/adventure/AdventureDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void FillSmallBook(AdventureDataManager& run) {
  LearnUntil(run, [&] { return run.IsFull(0); });
}

void CompleteIt(Visit& visit, AdventureDataManager& run) {
  visit.Tap("specialSlot");
  visit.Tap("book0");
  visit.See("books");
  visit.Tap("placeMainButton");
  visit.Expect(run.IsEffectRunning(1), "a full book starts the first effect");
}

const PlaceTurn registered(SpecialCommandId::Adventure, FillSmallBook, CompleteIt);

}  // namespace
}  // namespace velumen::Ikusei

/*
 * Walks through the book as a player would: takes a target, backs out of striking out a trait,
 * then writes one, comparing the ink after each.
 */
#include "game/training/places/instruct/InstructDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void Learn(InstructDataManager& run) {
  // The walk taps a held trait later, so the run must have at least one.
  LearnUntil(run, [&] {
    return run.GetCurrentParam().GetTotalVal() > 1000 && !run.GetPossessCharacteristicIdList().empty();
  });
}

void AimAndWrite(Visit& visit, InstructDataManager& run) {
  // The second tap on form2 opens the window whose okDetailButton sets the target.
  for (const char* control :
       {"specialSlot", "form2", "form2", "okDetailButton", "placeSecondButton", "heldTrait"})
    visit.Tap(control);
  const int ink = run.InkCount();
  visit.Back();
  visit.Tap("placeSecondButton");
  visit.Tap("deleteCharacteristicButton");
  visit.Expect(run.InkCount() == ink, "a choice that was cancelled strikes nothing out");
  visit.Back();
  visit.See("guide");
  visit.Tap("placeMainButton");
  visit.Expect(run.InkCount() == ink - 1, "writing takes a drop of ink");
}

const PlaceTurn registered(SpecialCommandId::InstructBook, Learn, AimAndWrite);

}  // namespace
}  // namespace velumen::Ikusei

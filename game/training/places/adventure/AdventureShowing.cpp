/*
 * Registers four staged views of the Adventure place: books chosen, books completed, the replace
 * window, and the replacement confirmed, where later stages build on the taps of earlier ones.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/adventure/AdventureDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void SelectBooks(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Adventure, [](IkuseiDataManager& run) {
    // Lessons go on until the book in slot 1 is full, so the selection holds a full book.
    LearnUntil(run, [&] { return dynamic_cast<AdventureDataManager&>(run).IsFull(1); });
  });
  TapInTurn({"specialSlot", "book0", "book1"});
}

const Showing books("PlaceAdventure", SelectBooks);

const Showing written("PlaceAdventureWritten", [](Object& stage) {
  SelectBooks(stage);
  TapInTurn({"placeMainButton"});
});

// No lessons come first, because only an empty book can be replaced.
void OpenReplaceWindow(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Adventure);
  TapInTurn({"specialSlot", "book0", "placeSecondButton", "newBook1"});
}

const Showing replace_window("PlaceAdventureReplace", OpenReplaceWindow);

const Showing fresh_book("PlaceAdventureCutIn", [](Object& stage) {
  OpenReplaceWindow(stage);
  TapInTurn({"replaceOKButton"});
});

}  // namespace
}  // namespace velumen::Ikusei

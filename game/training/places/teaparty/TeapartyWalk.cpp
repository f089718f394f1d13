// The place in the walk, and its showings, which begin from the same states.

#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/training/places/teaparty/TeapartyDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void FillTeaGauge(TeapartyDataManager& run) {
  LearnUntil(run, [&] { return run.JunnbiGauge() == TeapartyDataManager::kFullGauge; });
}

// The taps follow the player's path: the slot opens the panel, then a tea is chosen, then the main
// button starts the party. The empty gauge at the end proves that the party was really held, not
// just that the button was tapped.
void PourTea(Visit& visit, TeapartyDataManager& run) {
  visit.Tap("specialSlot");
  visit.Tap("tea0");
  visit.See("tea party");
  visit.Tap("placeMainButton");
  visit.Expect(run.JunnbiGauge() == 0, "the party has spent the gauge");
}

const PlaceTurn registered(SpecialCommandId::Teaparty, FillTeaGauge, PourTea);

/// At the highest level, with sweets in store.
void RiseToTopLevel(TeapartyDataManager& run) {
  for (int rests = 0; rests < 6; ++rests) run.ExecRest();
  // The condition changes the run on purpose. The tea party level is brought up to date as a
  // turn's choice begins, so each check saves that moment and steps through it before reading the
  // level.
  LearnUntil(run, [&] {
    run.SaveData(ComebackTimingType::OnStartActionSelect);
    TurnFlow(run).Step();
    return run.TeapartyLevel() == TeapartyDataManager::MaxTeapartyLv;
  });
  FillTeaGauge(run);
}

// Taps two teas with a sweet after each, which needs the second cup and so the top level. The cast
// throws if the sample run is of another place.
void ShowTeaRoom(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Teaparty, [](IkuseiDataManager& run) {
    RiseToTopLevel(dynamic_cast<TeapartyDataManager&>(run));
  });
  TapInTurn({"specialSlot", "tea0", "sweet0", "tea2", "sweet3"});
}

const Showing panel("PlaceTeaparty", ShowTeaRoom);
const Showing first("PlaceTeapartyFirst", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Teaparty);
  TapInTurn({"specialSlot"});
});
const Showing during("PlaceTeapartyDuring", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Teaparty, [](IkuseiDataManager& base) {
    auto& run = dynamic_cast<TeapartyDataManager&>(base);
    RiseToTopLevel(run);
    for (const TeaType tea : {TeaType::Herb, TeaType::Blended}) run.SelectTea(tea);
    run.SelectTeaItem(TeaItemType::MincePie);
    run.ExecTeaparty();
    // Stops before the next choice is stepped through, so the panel opens on that choice with the
    // teas still working.
    for (TurnFlow flow(run); flow.Next() != ComebackTimingType::OnTheWayActionSelect;) flow.Step();
  });
  TapInTurn({"specialSlot"});
});
const Showing detail("PlaceTeapartyDetail", [](Object& stage) {
  ShowTeaRoom(stage);
  // Held long enough to count as a long press, which opens the details instead of choosing the
  // tea.
  player::Hold("tea4", 1.2);
});
const Showing cut_in("PlaceTeapartyCutIn", [](Object& stage) {
  ShowTeaRoom(stage);
  player::Tap("placeMainButton");
});

}  // namespace
}  // namespace velumen::Ikusei

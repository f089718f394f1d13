/*
 * Sample scenes of the search place: the choice with partners lost, the cut-in of a find, the
 * earnings and the cut-in of a loss. Scenes that need lost partners replay the start of a turn
 * until chance has lost enough of them; after that, taps and scripted dice lead to the picture
 * wanted.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/sagasu/SagasuDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void ShowSagasuChoice(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Sagasu, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<SagasuDataManager&>(any);
    // The same turn begins again and again.
    while (run.GetLostCount() - run.IsLostMainCharacter() < 2 || run.IsLostMainCharacter()) {
      // The loop cannot end while the main character is lost, so that is the one case that calls
      // for a search; otherwise the lost partners are left as they are.
      if (run.IsLostMainCharacter()) run.Search();
      run.SaveData(ComebackTimingType::OnStartTurn);
      while (TurnFlow(run).Next() != ComebackTimingType::OnTheWayActionSelect) TurnFlow(run).Step();
    }
  });
}

const Showing lessons("PlaceSagasu", [](Object& stage) {
  ShowSagasuChoice(stage);
  TapInTurn({"commuButton"});
});

const Showing cut_in("PlaceSagasuCutIn", [](Object& stage) {
  ShowSagasuChoice(stage);
  // The script has to be set before the tap, which starts the search that draws from it.
  RunDice().Script({0, 0, 0, 0, 0, 0, 0, 0});  // both come back
  TapInTurn({"specialSlot"});
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->cutIn->Node().Child("SagasuFindCutIn/mask")->IsActive(); });
});

const Showing earnings("PlaceSagasuResult", [](Object& stage) {
  ShowEarnings(stage, SpecialCommandId::Sagasu, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<SagasuDataManager&>(any);
    while (run.GetLostCount() > 0) run.Search();
  });
});

const Showing lost("PlaceSagasuLost", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Sagasu);
  SampleRun::ReadOnUntil([] {
    // The condition also plays: on each check it taps whichever of the two commands can be
    // touched, until chance loses someone and the cut-in opens.
    for (const char* command : {"specialSlot", "restButton"}) {
      if (player::CanTouch(command)) player::Tap(command);
    }
    return SampleRun::Views()->cutIn->Node().Child("SagasuLostCutIn/mask")->IsActive();
  });
});

}  // namespace
}  // namespace velumen::Ikusei

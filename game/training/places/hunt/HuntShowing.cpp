/*
 * Registers showings of the hunt: the open stall, a find, the earnings, the closed stall and the
 * two cut-ins. Each prepares a sample run by hunting directly on its data, and those that need a
 * later moment then tap their way to it.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/hunt/HuntDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

// The cast to a reference throws if the run belongs to another place.
void HuntThrice(IkuseiDataManager& run) {
  for (int hunts = 0; hunts < 3; ++hunts) dynamic_cast<HuntDataManager&>(run).Hunt();
}

void OpenStall(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Hunt, HuntThrice);
  TapInTurn({"specialSlot"});
}

const Showing stall("PlaceHunt", OpenStall);

const Showing find("PlaceHuntFind", [](Object& stage) {
  OpenStall(stage);
  TapInTurn({"placeMainButton"});
});

const Showing earnings("PlaceHuntResult",
                       [](Object& stage) { ShowEarnings(stage, SpecialCommandId::Hunt, HuntThrice); });

// IsEnabledHunt is not asked here, and the stamina is set afresh once the finds are made. Ten
// finds have to reach the tuned maxHuntItemNum, or the next part would not be closed.
void EmptyTheStall(IkuseiDataManager& any) {
  auto& run = dynamic_cast<HuntDataManager&>(any);
  while (run.GetHuntItemNumCurrentPart() < 10) run.Hunt();
  run.SetStamina(60);
}

const Showing closed("PlaceHuntClosed", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Hunt, [](IkuseiDataManager& run) {
    EmptyTheStall(run);
    run.SetDebugStartPartNo(2);
  });
  TapInTurn({"specialSlot"});
});

/// The stall is emptied in the first part.
void ShowCutInAfterPart(Object& stage, int part) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Hunt, [=](IkuseiDataManager& run) {
    EmptyTheStall(run);
    run.SetDebugStartPartNo(part);
    // Starts on the last turn, so that the rest ends the part: 1 leads into the closed part 2, and
    // 2 into part 3, where the hunt reopens.
    run.SetTurnNo(run.GetTurnCount());
  });
  TapInTurn({"restButton"});
  SampleRun::ReadOnUntil([] {
    if (player::CanTouch("nextButton")) player::Tap("nextButton");
    return SampleRun::Views()->cutIn->Node().Child("HuntCutIn/mask")->IsActive();
  });
}

const Showing closing("PlaceHuntClosedCutIn", [](Object& stage) { ShowCutInAfterPart(stage, 1); });
const Showing reopening("PlaceHuntReopenedCutIn", [](Object& stage) { ShowCutInAfterPart(stage, 2); });

}  // namespace
}  // namespace velumen::Ikusei

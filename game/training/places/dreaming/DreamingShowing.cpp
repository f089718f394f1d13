/*
 * Shows the special button with a full gauge, and the cut-in that follows a tap on it; the 100
 * points make that dream a success.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/dreaming/DreamingDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void ShowDreamingChoice(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Dreaming, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<DreamingDataManager&>(any);
    LearnUntil(run, [&] { return run.DreamingPoint() == run.kMaxPoint; });
  });
}

const Showing button("PlaceDreaming", ShowDreamingChoice);

const Showing cut_in("PlaceDreamingCutIn", [](Object& stage) {
  ShowDreamingChoice(stage);
  TapInTurn({"specialSlot"});
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->basicInfo->Node().Child("DreamingCutIn/cutInPlate")->IsActive(); });
  // The plate has only just become active, so its animation gets some time to move on.
  Engine::Get().Play(1);
});

}  // namespace
}  // namespace velumen::Ikusei

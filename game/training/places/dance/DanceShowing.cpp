#include "engine/templates/Showing.h"
#include "game/training/places/dance/DanceDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void ShowDanceChoice(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Dance, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<DanceDataManager&>(any);
    LearnUntil(run, [&] { return run.PassionPoint() == run.kMaxPassion; });
  });
}

const Showing panel("PlaceDance", [](Object& stage) {
  ShowDanceChoice(stage);
  TapInTurn({"specialSlot"});
});

const Showing cut_in("PlaceDanceCutIn", [](Object& stage) {
  ShowDanceChoice(stage);
  TapInTurn({"specialSlot", "placeMainButton"});
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->cutIn->Node().Child("DanceCutIn/mask")->IsActive(); });
});

const Showing keep_back("PlaceDanceKeepBack", [](Object& stage) {
  ShowDanceChoice(stage);
  TapInTurn({"specialSlot", "placeSecondButton"});
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->cutIn->Node().Child("DanceKeepBackCutIn/mask")->IsActive(); });
});

}  // namespace
}  // namespace velumen::Ikusei

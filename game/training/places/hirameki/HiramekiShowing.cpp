/*
 * Stages three views of the inspiration: the choice with a full gauge, the cut-in after a tap, and
 * the answer to a command given too early. The first two share ShowHiramekiChoice, which takes
 * lessons until the gauge is full.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/hirameki/HiramekiDataManager.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

void ShowHiramekiChoice(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Hirameki, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<HiramekiDataManager&>(any);
    // Equality is enough here because the gauge stops at 120, which is also the border.
    LearnUntil(run, [&] { return run.HiramekiPoint() == run.GreatSuccessBorder; });
  });
}

const Showing button("PlaceHirameki", ShowHiramekiChoice);

const Showing cut_in("PlaceHiramekiCutIn", [](Object& stage) {
  ShowHiramekiChoice(stage);
  TapInTurn({"specialSlot"});
  // The path relies on the name that the presenter gives its cut-in.
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->basicInfo->Node().Child("HiramekiCutIn/cutInPlate")->IsActive(); });
  Engine::Get().Play(1);
});

/// The button is grey then, so no tap leads here.
const Showing too_early("PlaceHiramekiNotYet", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Hirameki);
  stage.FindBelow<PlaceButton>()->button->OnClick.Fire();
  Engine::Get().Play(2);
});

}  // namespace
}  // namespace velumen::Ikusei

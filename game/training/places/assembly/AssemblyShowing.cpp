/*
 * Sets up the assembly machine in chosen states for the workbench, one Showing for each state. The
 * states are reached by playing: a sample run learns until it holds the parts needed, puts them in
 * through the data, and is then shown at the choice of action. From there the showings tap buttons
 * or fire the terminal's own event, so that the presenter reacts as it does to a player.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/assembly/AssemblyTerminal.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

using enum AssemblyDataManager::PartsType;

void FitThreeParts(IkuseiDataManager& any) {
  auto& run = dynamic_cast<AssemblyDataManager&>(any);
  // More than one of Lv1 and Lv3 are asked for, so that some are left in the drawers after one of
  // each goes in.
  LearnUntil(run, [&] { return run.Held(Lv1) > 1 && run.Held(Lv3) > 1 && run.Held(Lv5) > 0; });
  run.Place(Lv3, {-67, 52});
  run.Place(Lv1, {37, 66});
  run.Place(Lv5, {-3, -22});
}

void ShowAssembly(Object& stage) { SampleRun::ShowChoice(stage, SpecialCommandId::Assembly, FitThreeParts); }

const Showing machine("PlaceAssembly", ShowAssembly);

const Showing part("PlaceAssemblyPart", [](Object& stage) {
  ShowAssembly(stage);
  // The buttons count from 0, so this is the drawer of PartsType{3}. A tap without movement opens
  // its detail window.
  TapInTurn({"partsButton2"});
});

const Showing effects("PlaceAssemblyEffects", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Assembly, [](IkuseiDataManager& run) {
    FitThreeParts(run);
    // The machine has to be running, or the second button would ask about taking it apart instead
    // of opening the effects.
    dynamic_cast<AssemblyDataManager&>(run).Complete();
  });
  TapInTurn({"specialSlot", "placeSecondButton"});
});

/// Parts go in until the machine jams or falls apart.
const Showing failure("PlaceAssemblyFailure", [](Object& stage) {
  const Ref<IkuseiPresenter> presenter =
      SampleRun::ShowChoice(stage, SpecialCommandId::Assembly, [](IkuseiDataManager& any) {
        auto& run = dynamic_cast<AssemblyDataManager&>(any);
        LearnUntil(run, [&] { return run.Held(Lv5) > 11; });
        run.Place(Lv5, {-3, -22});
      });
  const auto& run = dynamic_cast<AssemblyDataManager&>(presenter->Run());
  while (run.IsAssembling() && run.CanPlace(Lv5)) {
    // The presenter drops the event unless it is choosing, so the wait comes before each part.
    SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
    stage.FindBelow<AssemblyTerminal>()->OnPartsAssembly.Fire(Lv5, Vec2{40, 40});
  }
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->cutIn->Node().Child("AssemblyCutIn/mask")->IsActive(); });
});

const Showing jam("PlaceAssemblyJam", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Assembly, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<AssemblyDataManager&>(any);
    LearnUntil(run, [&] {
      // The condition also acts: while it is being asked it puts in spare Lv3 parts to drive the
      // risk up. It keeps one back for the drop below.
      if (run.Held(Lv3) > 1) run.Place(Lv3, {-3, -22});
      return run.AccidentPercent() >= run.AccidentZone() && run.FavorableRemainingNum() == 0;
    });
  });
  // Scripted after the setup, so that the setup's own rolls cannot use it up.
  RunDice().Script({0});
  stage.FindBelow<AssemblyTerminal>()->OnPartsAssembly.Fire(Lv3, Vec2{40, 40});
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->cutIn->Node().Child("AssemblyCutIn/mask")->IsActive(); });
});

}  // namespace
}  // namespace velumen::Ikusei

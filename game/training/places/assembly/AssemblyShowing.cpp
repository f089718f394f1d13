#include "engine/templates/Showing.h"
#include "game/training/places/assembly/AssemblyDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

using enum AssemblyDataManager::PartsType;

void FitThreeParts(IkuseiDataManager& any) {
  auto& run = dynamic_cast<AssemblyDataManager&>(any);
  LearnUntil(run, [&] { return run.Held(Lv1) > 1 && run.Held(Lv3) > 1 && run.Held(Lv5) > 0; });
  run.Place(Lv3, {-67, 52});
  run.Place(Lv1, {37, 66});
  run.Place(Lv5, {-3, -22});
}

void ShowAssembly(Object& stage) { SampleRun::ShowChoice(stage, SpecialCommandId::Assembly, FitThreeParts); }

const Showing machine("PlaceAssembly", ShowAssembly);

const Showing part("PlaceAssemblyPart", [](Object& stage) {
  ShowAssembly(stage);
  TapInTurn({"partsButton2"});
});

const Showing effects("PlaceAssemblyEffects", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Assembly, [](IkuseiDataManager& run) {
    FitThreeParts(run);
    dynamic_cast<AssemblyDataManager&>(run).Complete();
  });
  TapInTurn({"specialSlot", "placeSecondButton"});
});

}  // namespace
}  // namespace velumen::Ikusei

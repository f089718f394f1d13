#include "engine/templates/Showing.h"
#include "game/training/places/garden/GardenDataManager.h"
#include "game/training/places/garden/GardenHarvestBonus.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void ShowGardenChoice(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Garden, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<GardenDataManager&>(any);
    LearnUntil(run, [&] { return run.GetHerbNumInGarden() >= 16; });
  });
}

const Showing panel("PlaceGarden", [](Object& stage) {
  ShowGardenChoice(stage);
  TapInTurn({"specialSlot"});
});

const Showing harvest("PlaceGardenHarvest", [](Object& stage) {
  ShowGardenChoice(stage);
  TapInTurn({"specialSlot", "placeMainButton", "plot6", "plot13"});
});

const Showing pruned("PlaceGardenPruned", [](Object& stage) {
  ShowGardenChoice(stage);
  TapInTurn({"specialSlot", "placeSecondButton", "plot6", "plot13", "pruningFinishButton"});
});

const Showing basket("PlaceGardenBasket", [](Object& stage) {
  ShowGardenChoice(stage);
  TapInTurn({"specialSlot", "showHarvestListButton"});
});

const Showing part_end("PlaceGardenPartEnd", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Garden, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<GardenDataManager&>(any);
    LearnUntil(run, [&] { return run.GetHerbNumInGarden() >= 16; });
    run.Harvest();
    run.SetTurnNo(run.GetTurnCount());
  });
  TapInTurn({"restButton"});
  SampleRun::ReadOnUntil([&] { return bool(stage.FindBelow<GardenHarvestBonus>()); });
});

}  // namespace
}  // namespace velumen::Ikusei

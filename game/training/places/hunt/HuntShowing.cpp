#include "engine/templates/Showing.h"
#include "game/training/places/hunt/HuntDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void OpenStall(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Hunt, [](IkuseiDataManager& run) {
    for (int hunts = 0; hunts < 3; ++hunts) dynamic_cast<HuntDataManager&>(run).Hunt();
  });
  TapInTurn({"specialSlot"});
}

const Showing stall("PlaceHunt", OpenStall);

const Showing find("PlaceHuntFind", [](Object& stage) {
  OpenStall(stage);
  TapInTurn({"placeMainButton"});
});

}  // namespace
}  // namespace velumen::Ikusei

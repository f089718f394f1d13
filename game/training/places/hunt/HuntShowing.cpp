#include "engine/templates/Showing.h"
#include "game/training/places/hunt/HuntDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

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

}  // namespace
}  // namespace velumen::Ikusei

/*
 * Prepares sample runs that show the ship at a high tide, with an item in use, at the result and
 * while waiting. Each one learns lessons until the tide has passed a mark, and the later ones then
 * give the run its commands directly. The setups are handed a general run and cast it to the
 * ship's, so they work only with the ship's id.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/ship/ShipDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void RaiseTide(IkuseiDataManager& run) {
  // At 30 to a rank and 120 at most, a gauge above 90 lies in the highest rank, whose items act in
  // the run.
  LearnUntil(run, [&] { return dynamic_cast<ShipDataManager&>(run).SpecialCommandGauge() > 90; });
}

const Showing deck("PlaceShip", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Ship, RaiseTide);
  TapInTurn({"specialSlot", "way0"});
});

const Showing in_use("PlaceShipInUse", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Ship, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<ShipDataManager&>(any);
    RaiseTide(run);
    // The wait has to come before the haul, because it is the next pick-up that it doubles.
    run.PickUp(ShipCommandParttern::PickWait);
    run.PickUp(ShipCommandParttern::CostStamina);
    LearnUntil(run, [&] { return run.SpecialCommandGauge() > 30; });
  });
  TapInTurn({"specialSlot"});
});

const Showing earnings("PlaceShipResult", [](Object& stage) {
  ShowEarnings(stage, SpecialCommandId::Ship, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<ShipDataManager&>(any);
    // The first haul needs a tide beyond the first rank, the other two go as soon as there is any
    // tide.
    for (const int tide : {30, 0, 0}) {
      LearnUntil(run, [&] { return run.SpecialCommandGauge() > tide; });
      run.PickUp(ShipCommandParttern::CostStamina);
    }
  });
});

const Showing waiting("PlaceShipWaiting", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Ship, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<ShipDataManager&>(any);
    LearnUntil(run, [&] { return run.SpecialCommandGauge() > 30; });
    run.PickUp(ShipCommandParttern::PickWait);
  });
});

}  // namespace
}  // namespace velumen::Ikusei

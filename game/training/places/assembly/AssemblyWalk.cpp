/*
 * Teaches the automatic walk through the game to use the assembly machine: a guide that finishes
 * an assembly it happens upon, and a turn of its own that gathers two parts, drags them in and
 * completes the machine.
 */
#include "game/training/places/assembly/AssemblyDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

/// From the first part on there is no way back.
const Visit::Guide guide([](Visit& visit) {
  // The tap comes last, so nothing is pressed unless the machine is open and the way back is
  // closed.
  return player::CanTouch("machineWhale") && !player::CanTouch("placeBackButton") &&
         visit.TapAny({"placeMainButton"});
});

void GatherParts(AssemblyDataManager& run) {
  LearnUntil(run, [&] { return run.Held(AssemblyDataManager::PartsType::Lv1) >= 2; });
}

void Assemble(Visit& visit, AssemblyDataManager& run) {
  visit.Tap("specialSlot");
  for (const float right : {200.0f, 300.0f}) {
    // The drawer has to be ready again after the first part before the second can be dragged.
    visit.WaitFor("partsButton0");
    player::Drag("partsButton0", {right, 260}, 0.25, 0.1);
    visit.Pause();
  }
  visit.See("machine");
  visit.Tap("placeMainButton");
  visit.Expect(run.OperationRemainingTurnNum() == 3, "a machine of two parts runs");
}

const PlaceTurn registered(SpecialCommandId::Assembly, GatherParts, Assemble);

}  // namespace
}  // namespace velumen::Ikusei

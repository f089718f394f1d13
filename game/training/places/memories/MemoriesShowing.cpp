/*
 * Sets up two showings of the memories place: one stops with the button on offer, the other also
 * taps it.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/memories/MemoriesDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void ShowFullGauge(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Memories, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<MemoriesDataManager&>(any);
    LearnUntil(run, [&] { return run.MemoryGauge() == run.GetBorderNum(); });
    // Only a lesson of the turn just before can be replayed, so one is held here and the turn then
    // moves on.
    TurnFlow(run).Lesson(ParamType::Cool);
    run.PlusTurn();
  });
}

const Showing button("PlaceMemories", ShowFullGauge);

const Showing cut_in("PlaceMemoriesCutIn", [](Object& stage) {
  ShowFullGauge(stage);
  TapInTurn({"specialSlot"});
});

}  // namespace
}  // namespace velumen::Ikusei

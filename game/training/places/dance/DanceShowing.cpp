/*
 * Sets up sample runs that show the dance panel and its cut-ins. Each one fills the gauge with
 * lessons, sets the stamina, and then taps the buttons that lead to the scene; those for cut-ins
 * read on until the mask is active.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/dance/DanceDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void ShowDanceChoice(Object& stage, int stamina = IkuseiDataManager::MaxStamina) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Dance, [=](IkuseiDataManager& any) {
    auto& run = dynamic_cast<DanceDataManager&>(any);
    LearnUntil(run, [&] { return run.PassionPoint() == run.kMaxPassion; });
    // Comes last, so that what the lessons do to the stamina does not count.
    run.SetStamina(stamina);
  });
}

const Showing panel("PlaceDance", [](Object& stage) {
  ShowDanceChoice(stage);
  TapInTurn({"specialSlot"});
});

const Showing tired("PlaceDanceTired", [](Object& stage) {
  ShowDanceChoice(stage, 30);
  TapInTurn({"specialSlot"});
});

void ShowDanceAt(Object& stage, int stamina) {
  ShowDanceChoice(stage, stamina);
  TapInTurn({"specialSlot", "placeMainButton"});
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->cutIn->Node().Child("DanceCutIn/mask")->IsActive(); });
}

// With bounds of 60 and 40, these three start a Big, a Middle and a Small dance; other bounds may
// need other numbers.
const Showing big_dance("PlaceDanceCutIn", [](Object& stage) { ShowDanceAt(stage, 100); });
const Showing middle_dance("PlaceDanceMiddleCutIn", [](Object& stage) { ShowDanceAt(stage, 50); });
const Showing small_dance("PlaceDanceSmallCutIn", [](Object& stage) { ShowDanceAt(stage, 30); });

const Showing keep_back("PlaceDanceKeepBack", [](Object& stage) {
  ShowDanceChoice(stage);
  TapInTurn({"specialSlot", "placeSecondButton"});
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->cutIn->Node().Child("DanceKeepBackCutIn/mask")->IsActive(); });
});

}  // namespace
}  // namespace velumen::Ikusei

/*
 * Stages the screens of the instruct book by tapping through a sample run. The first two start
 * without a target and so meet the list of forms; the next three share ShowWithTarget, which
 * prepares the run first. The last one begins at the earnings and reads on to the result.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/instruct/InstructDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

const Showing forms("PlaceInstructForms", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::InstructBook);
  TapInTurn({"specialSlot", "form1"});
});

const Showing form("PlaceInstructForm", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::InstructBook);
  // The first tap on the form chooses it, and the second opens its window.
  TapInTurn({"specialSlot", "form1", "form1"});
});

void ShowWithTarget(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::InstructBook, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<InstructDataManager&>(any);
    // Traits are learned first so that the delete window has some to list.
    LearnUntil(run, [&] { return run.GetPossessCharacteristicIdList().size() >= 5; });
    run.SetTargetMissionChara(run.GetMissionIdList().at(2));
  });
}

const Showing page("PlaceInstruct", [](Object& stage) {
  ShowWithTarget(stage);
  TapInTurn({"specialSlot"});
});

const Showing lessons("PlaceInstructLessons", [](Object& stage) {
  ShowWithTarget(stage);
  // The gauges on the lessons are active only when the run has a target.
  TapInTurn({"commuButton"});
});

const Showing strike_out("PlaceInstructDelete", [](Object& stage) {
  ShowWithTarget(stage);
  TapInTurn({"specialSlot", "placeSecondButton", "heldTrait"});
});

const Showing achieved("PlaceInstructResult", [](Object& stage) {
  ShowEarnings(stage, SpecialCommandId::InstructBook, [](IkuseiDataManager& run) {
    // Aims at the form that the run gives as its current one, so that the result can count as
    // achieved.
    dynamic_cast<InstructDataManager&>(run).SetTargetMissionChara(run.GetCurrentKakuseiId());
  });
  player::Tap("infoPanel/okButton");
  SampleRun::ReadOnUntil([] {
    if (player::CanTouch("okButton")) player::Tap("okButton");  // rewards for high scores
    return player::CanTouch("kakuseiCharaWindowOKButton");
  });
});

}  // namespace
}  // namespace velumen::Ikusei

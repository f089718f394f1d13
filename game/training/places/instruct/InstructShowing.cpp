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
  TapInTurn({"specialSlot", "form1", "form1"});
});

void ShowWithTarget(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::InstructBook, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<InstructDataManager&>(any);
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
  TapInTurn({"commuButton"});
});

const Showing strike_out("PlaceInstructDelete", [](Object& stage) {
  ShowWithTarget(stage);
  TapInTurn({"specialSlot", "placeSecondButton", "heldTrait"});
});

}  // namespace
}  // namespace velumen::Ikusei

#include "engine/templates/Showing.h"
#include "game/training/places/osasoi/OsasoiDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void WinCats(IkuseiDataManager& run) {
  LearnUntil(run, [&] { return dynamic_cast<OsasoiDataManager&>(run).HaveCats()[1].first != CatType::None; });
}

void ShowCats(Object& stage) { SampleRun::ShowChoice(stage, SpecialCommandId::Osasoi, WinCats); }

const Showing button("PlaceOsasoiButton", ShowCats);

const Showing cats("PlaceOsasoi", [](Object& stage) {
  ShowCats(stage);
  TapInTurn({"specialSlot"});
});

const Showing cut_in("PlaceOsasoiCutIn", [](Object& stage) {
  ShowCats(stage);
  TapInTurn({"specialSlot", "placeMainButton"});
});

void InviteForNextTurn(IkuseiDataManager& run) {
  WinCats(run);
  dynamic_cast<OsasoiDataManager&>(run).Invite();
  for (TurnFlow flow(run); flow.Next() != ComebackTimingType::OnTheWayActionSelect;) flow.Step();
}

const Showing earnings("PlaceOsasoiResult", [](Object& stage) {
  ShowEarnings(stage, SpecialCommandId::Osasoi, [](IkuseiDataManager& run) {
    InviteForNextTurn(run);
    run.ExecCommu(ParamType::Happy);
  });
});

const Showing holders("PlaceOsasoiLessons", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Osasoi, InviteForNextTurn);
  TapInTurn({"commuButton"});
});

}  // namespace
}  // namespace velumen::Ikusei

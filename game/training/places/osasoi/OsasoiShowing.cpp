/*
 * Registers sample screens of the cat place. Each one brings a run into the state that it needs by
 * playing it without views, then shows the choice of action and taps on to the view in question.
 * The helpers build on each other: cats are won first, then sent out, then the flow is stepped to
 * the turn in which they count.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/osasoi/OsasoiDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void WinCats(IkuseiDataManager& run) {
  // Slots fill from the front, so a cat in the second one means at least two in hand.
  LearnUntil(run, [&] { return dynamic_cast<OsasoiDataManager&>(run).HaveCats()[1].first != CatType::None; });
}

void ShowCats(Object& stage) { SampleRun::ShowChoice(stage, SpecialCommandId::Osasoi, WinCats); }

const Showing button("PlaceOsasoiButton", ShowCats);

const Showing cats("PlaceOsasoi", [](Object& stage) {
  ShowCats(stage);
  TapInTurn({"specialSlot"});
});

const Showing no_cats("PlaceOsasoiFirst", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Osasoi);
  TapInTurn({"specialSlot"});
});

const Showing cut_in("PlaceOsasoiCutIn", [](Object& stage) {
  ShowCats(stage);
  TapInTurn({"specialSlot", "placeMainButton"});
});

void InviteForNextTurn(IkuseiDataManager& run) {
  WinCats(run);
  dynamic_cast<OsasoiDataManager&>(run).Invite();
  // Stops with the next choice of action still ahead, because the invitation counts in the turn
  // after its own.
  for (TurnFlow flow(run); flow.Next() != ComebackTimingType::OnTheWayActionSelect;) flow.Step();
}

/// Who has earned all that he can changes between his rate and the word for it.
const Showing cap("PlaceOsasoiCap", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Osasoi, [](IkuseiDataManager& base) {
    const auto& run = dynamic_cast<OsasoiDataManager&>(base);
    while (!run.IsAtMaxBonus(PartnerType::Partner1)) {
      // Going back to the same turn in each round lets the loop go on until the cap, however many
      // invitations that takes.
      base.SetTurnNo(4);
      InviteForNextTurn(base);
      base.ExecCommu(ParamType::Happy);
    }
    // The last invitation has emptied the hand, so cats are won again for the panel.
    WinCats(base);
  });
  TapInTurn({"specialSlot"});
});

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

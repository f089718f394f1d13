// The place in the walk, and its showings, which begin from the same states.

#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/training/places/limitedspot/LimitedSpotDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

// Goes through lessons until the limit is reached, so it also refills what a departure has used
// and does nothing when the baskets are full.
void FillBaskets(LimitedSpotDataManager& run) {
  LearnUntil(run,
             [&] { return run.LimitedSpotItemCount() == LimitedSpotDataManager::MaxLimitedSpotItemCount; });
}

// The place is tapped before the partner, because he goes to the one selected, and the plus comes
// last, because it adds to a partner who is already planned. area2 is Happy; one basket plus one
// makes two, which leaves 3 of 5.
void SendPartner(Visit& visit, LimitedSpotDataManager& run) {
  for (const char* object : {"specialSlot", "area2", "gatherer0", "plusButton"}) visit.Tap(object);
  visit.See("gathering");
  visit.Tap("placeMainButton");
  visit.Expect(run.AwayAt(LimitedSpotParamPlace::Happy).remainTurn == 2 && run.LimitedSpotItemCount() == 3,
               "a partner has left with two baskets");
}

const PlaceTurn registered(SpecialCommandId::LimitedSpot, FillBaskets, SendPartner);

/// One partner is away, and the sixth place is there.
void ShowGatherers(Object& stage, std::initializer_list<const char*> taps) {
  SampleRun::ShowChoice(stage, SpecialCommandId::LimitedSpot, [](IkuseiDataManager& base) {
    auto& run = dynamic_cast<LimitedSpotDataManager&>(base);
    // Whether the sixth place opens is a matter of chance, so the start of the choice is repeated
    // until it does.
    while (run.AppearRandomAreaState() != RandomParamPlaceState::Appear) {
      run.SaveData(ComebackTimingType::OnStartActionSelect);
      TurnFlow(run).Step();
    }
    // The baskets have to be there before the reset, which selects no place without them.
    FillBaskets(run);
    run.ResetSelectPlaceInfo();
    run.SetSelectPartner(PartnerType::Partner1);
    run.SetSelectItem(3);
    run.DeparturePartner();
    // The departure used up baskets; the panel needs new ones for the plans that the taps make.
    FillBaskets(run);
  });
  TapInTurn(taps);
}

// The first of the two goes to the place that the panel selects by itself and takes two baskets;
// the second goes to area4 with one.
void PlanTwo(Object& stage) {
  ShowGatherers(stage, {"specialSlot", "gatherer1", "plusButton", "area4", "gatherer3"});
}

const Showing panel("PlaceLimitedSpot", PlanTwo);
const Showing turn("PlaceLimitedSpotTurn", [](Object& stage) { ShowGatherers(stage, {}); });
const Showing lessons("PlaceLimitedSpotLessons",
                      [](Object& stage) { ShowGatherers(stage, {"commuButton"}); });
// Sends off the plan of the panel showing, so both have to stay in step.
const Showing cut_in("PlaceLimitedSpotCutIn", [](Object& stage) {
  PlanTwo(stage);
  player::Tap("placeMainButton");
});
// Nobody is away at the start here, so five partners can leave with one basket each, which uses
// all five. It is also the longest list of names for the cut-in, which breaks it after the third
// when it is over 15 units.
const Showing all_leave("PlaceLimitedSpotAllLeave", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::LimitedSpot, [](IkuseiDataManager& run) {
    FillBaskets(dynamic_cast<LimitedSpotDataManager&>(run));
  });
  TapInTurn({"specialSlot", "gatherer0", "area2", "gatherer1", "area3", "gatherer2", "area4", "gatherer3",
             "area5", "gatherer4"});
  player::Tap("placeMainButton");
});

}  // namespace
}  // namespace velumen::Ikusei

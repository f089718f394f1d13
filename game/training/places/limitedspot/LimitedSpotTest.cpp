/*
 * Checks the rules of the limited spot without a screen, and registers a player that uses the
 * place in automatic runs. The fixture starts a run with fixed tuning, fills the baskets and opens
 * a fresh plan. The tests then plan, send partners off and start new choices, with the random
 * draws given in advance. A test has to supply its draws in the order in which the model asks for
 * them.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/limitedspot/LimitedSpotDataManager.h"

namespace velumen::Ikusei {
namespace {

/// Sends one partner with two baskets, to the sixth place if it is there.
std::optional<Display> PlayLimitedSpot(LimitedSpotDataManager& run) {
  if (run.LimitedSpotItemCount() < 2) return std::nullopt;
  run.ResetSelectPlaceInfo();
  // Does nothing while the sixth place is closed, and the place selected by the reset stays.
  run.SetSelectPlace(LimitedSpotParamPlace::Special);
  // Partners are offered without a check, since the setter ignores one who is not allowed.
  for (const PartnerType partner : run.GetPartnerTypeList()) run.SetSelectPartner(partner);
  run.SetSelectItem(1);
  return run.GetCanExecSpecialCommand() ? std::optional(run.DeparturePartner()) : std::nullopt;
}
const RegisterPlacePlayer<LimitedSpotDataManager> registered(SpecialCommandId::LimitedSpot, PlayLimitedSpot);

// Makes the protected steps and the storage public, so that tests can call single steps without
// playing whole turns.
struct OpenLimitedSpot : LimitedSpotDataManager {
  using LimitedSpotDataManager::BeforeStep,
      LimitedSpotDataManager::ExecSpecialCommandProcessOnStartActionSelect,
      LimitedSpotDataManager::IsForceOutCommuSpecialCommandData, LimitedSpotDataManager::storage,
      LimitedSpotDataManager::SuccessedCommu;
};

class LimitedSpotRules : public TunedPlace<OpenLimitedSpot> {
 protected:
  using Place = LimitedSpotParamPlace;

  LimitedSpotRules() {
    Begin(SpecialCommandId::LimitedSpot, "100 50  14 6 1.5  0 5 12 20 32  50 10  50 50 50 50 50  3");
    // One lesson more than the limit of five, so the count of 5 in the first test also shows that
    // it stops there.
    for (int i = 0; i < 6; ++i) place->SuccessedCommu(Cool);
    // Must follow the lessons, because without baskets no place is selected.
    place->ResetSelectPlaceInfo();
  }
  // A newly planned partner already has one basket, so only `baskets` - 1 are added. Asking for
  // too many is harmless: the setter stops at what is there.
  void Plan(Place where, PartnerType partner, int baskets) {
    place->SetSelectPlace(where);
    place->SetSelectPartner(partner);
    while (--baskets > 0) place->SetSelectItem(1);
  }
  Notices NewChoice(std::initializer_list<int> draws) {
    return With(draws, [&] { return place->ExecSpecialCommandProcessOnStartActionSelect(); });
  }
};

TEST_F(LimitedSpotRules, ThePlanNeverTakesMoreBasketsThanThereAre) {
  EXPECT_EQ(place->LimitedSpotItemCount(), 5);
  Plan(Place::Special, Partner1, 9);
  EXPECT_EQ(place->PlannedAt(Place::Passion).takeItemCount, 5) << "the sixth place is not there";
  Plan(Place::Cool, Partner2, 1);
  EXPECT_EQ(place->PlannedPlaceOf(Partner2), std::nullopt);
  // Cool is still the selected place, although Partner2 could not be put there with all five
  // baskets taken.
  place->SetSelectPartner(Partner1);
  EXPECT_EQ(place->PlannedAt(Place::Cool).takeItemCount, 5) << "he moves with his baskets";
  EXPECT_TRUE(place->PlannedAt(Place::Passion).IsEmpty());
  for (int i = 0; i < 9; ++i) place->SetSelectItem(-1);
  EXPECT_EQ(place->GetAmountSelectingItem(), 1);
  // Choosing him again at his own place takes him off it, which empties the plan.
  place->SetSelectPartner(Partner1);
  EXPECT_FALSE(place->GetCanExecSpecialCommand());
}

TEST_F(LimitedSpotRules, PartnersStayAwayForTheirBasketsAndComeBackTogether) {
  const ParamType own = place->GetPartnerParamType(Partner2);
  NewChoice({kWin});
  Plan(Place::Special, Partner1, 2);
  Plan(Place{ToInt(own)}, Partner2, 2);
  place->DeparturePartner();
  // Names follow kPlaces, where Special is last, so Partner2 comes first although Partner1 was
  // planned first.
  EXPECT_EQ(place->storage.remainingNoticeList.at(0).text1, "2#1");
  EXPECT_EQ(TurnFlow(*place).Next(), ComebackTimingType::OnTheWayActionSelect);
  EXPECT_EQ(place->LimitedSpotItemCount(), 1);
  EXPECT_TRUE(place->IsForceOutCommuSpecialCommandData(Partner1));
  EXPECT_TRUE(NewChoice({}).empty());
  // He is still away and returns only at the next choice; the flag covers just the turn in which
  // he left.
  EXPECT_FALSE(place->IsForceOutCommuSpecialCommandData(Partner1));

  // The values agree with the tuning: 6 + 5 = 11 for every attribute from the sixth place, and (14
  // + 5) × 1.5 = 28.5, cut to 28, for the matching one. The extra 10 is expected in the first
  // attribute other than his own.
  ParamValue expected = place->GetCurrentParam() + ParamValue{11, 11, 11, 11, 11};
  expected.AddVal(own, 28);
  expected.AddVal(own == Passion ? Happy : Passion, 10);
  const Notices notices = NewChoice({kWin, kWin, 0, kLose});
  EXPECT_EQ(notices.at(0).text1, "2#1");
  EXPECT_EQ(place->GetCurrentParam(), expected);
  EXPECT_EQ(place->AppearRandomAreaState(), RandomParamPlaceState::DisAppear);
}

TEST_F(LimitedSpotRules, APartnerWithNothingToTeachComesBackWithoutATrait) {
  Plan(Place::Cool, Partner1, 5);
  place->DeparturePartner();
  // Five baskets mean five turns: four choices pass here, and he returns at the fifth, below.
  for (int turn = 1; turn < 5; ++turn) NewChoice({kLose});
  NewChoice({kLose, kWin, kLose});
  EXPECT_FALSE(place->IsAway(Partner1));
  EXPECT_TRUE(place->GetPossessCharacteristicIdList().empty());
}

TEST_F(LimitedSpotRules, TheSixthPlaceIsGoneAtItsThirdTurnEnd) {
  NewChoice({kWin});
  // Only the third turn end gives a notice; the fourth shows that the closing is not told twice.
  for (const std::size_t told : {0, 0, 1, 0})
    EXPECT_EQ(place->BeforeStep(ComebackTimingType::OnEndTurn).size(), told);
  EXPECT_FALSE(place->CanSelectPlace(Place::Special));
}

}  // namespace
}  // namespace velumen::Ikusei

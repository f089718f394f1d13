/*
 * Tests the investigation's rules on a manager with fixed tuning and chosen draws, and the details
 * panel in the running game. It also registers a simple player that can play this place without a
 * screen.
 */
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/chousa/ChousaDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

/// Sends the first two who are at home to each candidate, and inspects every fifth turn.
std::optional<Display> PlayChousa(ChousaDataManager& run) {
  if (!run.Candidates().empty()) {
    ChousaSelection selection{run.Candidates().front().kuni};
    for (const PartnerType partner : run.GetPartnerTypeList()) {
      // The first toggle makes a leader and the second fills others, which stops the picking. If
      // only one partner is at home, that one goes alone; if nobody is, the player goes on to the
      // inspection below.
      if (!run.IsAway(partner) && selection.others.empty()) selection.Toggle(partner);
    }
    if (selection.leader != PartnerType::None) return run.Depart(selection);
  }
  // Turns 5, 10, 15 and so on qualify, but only if the stamina suffices and there is an episode
  // for the inspection to end in.
  if (run.CurrentTurnNo() % 5 != 0 || !run.CanShisatsu() || !run.ExistsCharaSubEpi()) return std::nullopt;
  return run.Inspect();
}
const RegisterPlacePlayer<ChousaDataManager> registered(SpecialCommandId::Chousa, PlayChousa);

// Makes protected members public so that the tests can call single steps of a turn directly.
struct OpenChousa : ChousaDataManager {
  using ChousaDataManager::CharaSubEpiProb, ChousaDataManager::Discover,
      ChousaDataManager::ExecSpecialCommandProcessOnStartActionSelect, ChousaDataManager::gifts,
      ChousaDataManager::IsForceOutCommuSpecialCommandData, ChousaDataManager::NextTurn;
};

class ChousaRules : public TunedPlace<OpenChousa> {
 protected:
  // All nine shapes as likely; 4 points a turn and partner; each partner adds 10 to the chance, a leader 20.
  ChousaRules() {
    Begin(SpecialCommandId::Chousa,
          "15 8 16 0 0 100 4 0 0  1 1 1 1 1 1 1 1 1  30 40 50 15 5  20 10 20 10  20 5 3 8");
  }
};

TEST_F(ChousaRules, NobodyFollowsALeaderWhoIsDropped) {
  ChousaSelection selection;
  // Partner2 leads and Partner1 follows; the second toggle of Partner2 leaves the party without a
  // leader. Partner1 stays picked but isn't promoted, so Partner3 leads when picked next.
  for (const PartnerType partner : {Partner2, Partner1, Partner2}) selection.Toggle(partner);
  EXPECT_EQ(selection.leader, PartnerType::None);
  EXPECT_TRUE(selection.Has(Partner1));
  selection.Toggle(PartnerType::Partner3);
  EXPECT_EQ(selection.leader, PartnerType::Partner3);
}

TEST_F(ChousaRules, PartnersStayAwayAndBringPointsEvenIfTheyFail) {
  constexpr int kNorth = 1, kTwoTurnsTwoParams = 4;
  for (const bool succeeds : {true, false}) {
    const int gauge = place->ChousaGauge();
    const ParamValue before = place->GetCurrentParam();
    // The first value picks from the countries not yet discovered. North is at index 1 at first,
    // and after its trip it is back as the last of five, at index 4.
    With({succeeds ? kNorth : 4, kTwoTurnsTwoParams},
         [&] { return place->Discover(); });  // it went to the end
    const ChousaSelection selection{KuniType::north, Partner2, {Partner1}};
    // The leader gives 20 and the other partner 10, so 35 of the 65 don't depend on the party.
    EXPECT_EQ(place->GetSuccessProb(selection), 65);
    place->gifts[Partner2] = {{.tokusei_id = CharacteristicId{3}}, {.tokusei_id = CharacteristicId{2}}};
    // The chance is 65, so a draw of 64 just succeeds and 65 just fails. Only the success needs a
    // second draw, for the trait.
    succeeds ? With({64, 0}, [&] { return place->Depart(selection); })
             : With({65}, [&] { return place->Depart(selection); });
    EXPECT_TRUE(ChoiceGoesOn());
    EXPECT_TRUE(place->IsForceOutCommuSpecialCommandData(Partner1));
    // The trip takes two turns. The first step brings no notice but already frees the partners for
    // lessons, and the second brings them home with the cut-in as its first notice.
    EXPECT_TRUE(place->NextTurn().empty());
    EXPECT_FALSE(place->IsForceOutCommuSpecialCommandData(Partner1)) << "back for the next turn's lessons";
    EXPECT_EQ(place->NextTurn().at(0).value1,
              succeeds ? OpenChousa::kSuccessCutIn : OpenChousa::kFailedCutIn);
    // 4 points for 2 turns and 2 partners make 16 for each of the two parameters, whether the trip
    // succeeds or not.
    EXPECT_EQ(place->GetCurrentParam() - before, (ParamValue{0, 0, 0, 16, 16}));
    // Success is worth 20 more than failure. Over both rounds the gauge gains 42, too little for
    // the upper limit of 300 to matter.
    EXPECT_EQ(place->ChousaGauge() - gauge, succeeds ? 31 : 11);
  }
  EXPECT_THAT(place->GetPossessCharacteristicIdList(), testing::ElementsAre(CharacteristicId{2}))
      << "rank 3 is too rare";
  // Both rounds have been played by now, so this also shows that the failure wasn't counted.
  EXPECT_EQ(place->GetPartResultInfo().specialCommandInfo.survey_success_count, 1);
}

TEST_F(ChousaRules, AnInspectionMakesTheCharactersEpisodeCertainForOneTurn) {
  place->SetStamina(50);
  // The start of the turn draws the parameter that the inspection will raise, so it must run
  // before Inspect.
  With({2}, [&] { return place->ExecSpecialCommandProcessOnStartActionSelect(); });
  With({8}, [&] { return place->Inspect(); });
  EXPECT_EQ(place->GetCurrentParam(Relax), 116);
  EXPECT_EQ(place->Stamina(), 35);
  EXPECT_EQ(place->CharaSubEpiProb(), 100);
  // The start of the next turn ends the effect, and the chance is no longer certain.
  place->ExecSpecialCommandProcessOnStartActionSelect();
  EXPECT_LT(place->CharaSubEpiProb(), 100);
}

using ChousaOnScreen = GameFixture;

TEST_F(ChousaOnScreen, AnInvestigationUnderWayShowsTheChanceThatItBeganWith) {
  std::string door, chance;
  SampleRun::ShowChoice(*scene, SpecialCommandId::Chousa, [&](IkuseiDataManager& any) {
    auto& run = dynamic_cast<ChousaDataManager&>(any);
    LearnUntil(run, [&] { return !run.Candidates().empty(); });
    const ChousaSelection party{
        run.Candidates().front().kuni, PartnerType::Partner4, {PartnerType::Partner1}};
    door = Format("country{0}", ToInt(party.kuni) - 1);
    // The chance is taken before the departure, while the country is still a candidate. The panel
    // later works it out again from the trip's partners, and both must agree.
    chance = Format("{0}%", run.GetSuccessProb(party));
    run.Depart(party);
  });
  TapInTurn({"specialSlot", door.c_str()});
  EXPECT_EQ(player::Find("successProbText")->Find<Label>()->Text(), chance);
}

}  // namespace
}  // namespace velumen::Ikusei

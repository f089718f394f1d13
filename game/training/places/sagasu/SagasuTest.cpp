/*
 * Checks who gets lost, who comes back and what it earns, first on the data manager with scripted
 * dice and then on the real screen with free dice. It also registers the player that makes the
 * search for headless runs. The rule tests depend on the order of their draws, since each call
 * takes the next ones from its list.
 */
#include "game/testing/GameFixture.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/places/kit/TunedPlaceFixture.h"
#include "game/training/places/sagasu/SagasuDataManager.h"
#include "game/training/workbench/SampleRun.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

// Searches whenever anybody is lost, and otherwise offers no command.
const RegisterPlacePlayer<SagasuDataManager> registered(SpecialCommandId::Sagasu, [](SagasuDataManager& run) {
  return run.GetLostCount() > 0 ? std::optional(run.Search()) : std::nullopt;
});

class SagasuRules : public TunedPlaceFixture<SagasuDataManager> {
 protected:
  // The draws that decide between a partner and the main character; with even weights of 1 and 1,
  // 0 falls on the first and 1 on the second.
  static constexpr int kPartnerSide = 0, kMainSide = 1;

  // Even chances for all; those who come back count double for two more turns.
  SagasuRules() { Tune(SpecialCommandId::Sagasu, {0, 10, 50, 50, 1, 1, 1, 1, 50, 0, 50, 2, 2, 15, 12}); }

  // A loss takes two calls: the first draws who it will be, and the second puts it into effect and
  // returns the notices.
  Notices StartTurn(std::initializer_list<int> draws) {
    return With(draws, [&] {
      place->ExecSpecialCommandProcessOnStartTurn();
      return place->BeforeStep(ComebackTimingType::OnStartActionSelect);
    });
  }
};

TEST_F(SagasuRules, TheFirstPartnerLostAlwaysComesBackAndCountsDoubleForAWhile) {
  const int bonus = place->GetPartnerCharacterCommuBonus(Cool, Partner2);
  // Partner2 is lost before Partner1. The order matters, as the first one lost is sure to come
  // back from the search below.
  StartTurn({kWin, kPartnerSide, 1});
  StartTurn({kWin, kPartnerSide, 0});
  EXPECT_TRUE(StartTurn({kWin, kPartnerSide}).empty()) << "nobody is left to lose";
  // The part ends with two still lost, so it earns no gather bonus.
  place->BeforeStep(ComebackTimingType::OnEndPart);
  EXPECT_EQ(place->GetPartResultInfo().specialCommandInfo.gather_bonus_count, 0);

  With({kWin, kLose, 35}, [&] { return place->Search(); });
  EXPECT_TRUE(place->IsLost(Partner1));
  EXPECT_FALSE(place->IsLost(Partner2));
  EXPECT_EQ(place->DropNumR(), 1);
  // Three turns begin without a new loss: the first two still count double, and the third is back
  // to the plain bonus.
  for (const int factor : {2, 2, 1}) {
    StartTurn({kLose});
    EXPECT_EQ(place->GetPartnerCharacterCommuBonus(Cool, Partner2), bonus * factor);
  }

  With({kLose, 0}, [&] { return place->Search(); });
  EXPECT_EQ(place->GetLostCount(), 0) << "without another card there is no one else to show up";
  // The same part ends twice but counts once, because the parts are kept in a set.
  for (int twice = 0; twice < 2; ++twice) place->BeforeStep(ComebackTimingType::OnEndPart);
  EXPECT_EQ(place->GetPartResultInfo().specialCommandInfo.gather_bonus_count, 1);
}

TEST_F(SagasuRules, TheMainCharacterIsFoundWithGainsAndOneSureGreatSuccess) {
  EXPECT_EQ(Types(StartTurn({kWin, kMainSide})), std::vector{NoticeType::Episode});
  EXPECT_FALSE(place->CanShowMainCharacter());
  // While the main character is lost, nobody else gets lost, even on a winning draw.
  EXPECT_TRUE(StartTurn({kWin, kMainSide}).empty());
  With({}, [&] { return place->Search(); });
  EXPECT_EQ(place->GetCurrentParam(), (ParamValue{112, 112, 112, 112, 112}));
  place->FailedCommu(Cool);
  // Asking for the chance is what uses up the sure success, so the second question must give less.
  // The failed lesson before it has not used it up.
  EXPECT_EQ(place->GetCommuGreatSuccessProb(Cool), 100);
  EXPECT_LT(place->GetCommuGreatSuccessProb(Cool), 100);
}

using SagasuOnScreen = GameFixture;

TEST_F(SagasuOnScreen, WithoutTheMainCharacterOnlyTheSearchIsLeftAndAnotherCardMayShowUp) {
  const Ref<IkuseiPresenter> presenter =
      SampleRun::ShowChoice(*scene, SpecialCommandId::Sagasu, [](IkuseiDataManager& run) {
        auto& sagasu = dynamic_cast<SagasuDataManager&>(run);
        // The main character counts as one of the two, so at least one partner is lost as well.
        for (TurnFlow flow(run); !sagasu.IsLostMainCharacter() || sagasu.GetLostCount() < 2;) {
          run.SaveData(ComebackTimingType::OnStartTurn);
          while (flow.Next() != ComebackTimingType::OnTheWayActionSelect) flow.Step();
        }
      });
  auto& run = dynamic_cast<SagasuDataManager&>(presenter->Run());
  for (const char* name : {"commuButton", "restButton"})
    EXPECT_FALSE(player::Find(name)->Find<QxButton>()->IsEnabled());
  run.debug.SkipEpisode = true;
  const std::size_t traits = run.GetPossessCharacteristicIdList().size();
  const int lost = run.GetLostCount();
  player::Tap("specialSlot");
  // The dice are free here, so both outcomes are allowed. If the count falls by just one, the main
  // character alone came back and another card showed up, which must have brought one trait.
  const bool has_guest = run.GetLostCount() == lost - 1;
  EXPECT_EQ(run.GetPossessCharacteristicIdList().size(), traits + has_guest);
  SampleRun::ReadOnUntil(
      [&] { return run.CurrentEpisodeId() == IkuEpiId{ToInt(UnusuallyEpiType::SagasuFindMainChara)}; });
  SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
  EXPECT_EQ(run.CurrentTurnNo(), 5);
}

}  // namespace
}  // namespace velumen::Ikusei

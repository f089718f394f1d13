/*
 * Checks the pasture rules with fixed draws and tuned settings, then plays the end of a part on
 * the real screen. It also registers a player for this place, made of a move and a way to take the
 * yield. The rule tests set the flock, feed and storage directly through OpenHouboku, and drive
 * the turns through Rest and NewChoice.
 */
#include "game/testing/GameFixture.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/houboku/HoubokuDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

// Moves to the first pasture held once the feed has fallen to band 2 or beyond. An empty result
// means that no move is made this turn.
std::optional<Display> PlayHouboku(HoubokuDataManager& run) {
  if (run.FeedBand() < 2 || run.HaveBokusoutiList().empty() || !run.CanExecSpecialCommand())
    return std::nullopt;
  return run.ExecMoveBokusouti(0);
}

void TakeYield(HoubokuDataManager& run, ComebackTimingType step) {
  if (step != ComebackTimingType::OnEndPart) return;
  run.InitWhiteBonus();
  run.ChangeSelectBonusCharacteristic(run.GetCharacteristicIds());
  // One action on the parameter selected at the time, so points beyond the first ten are left
  // unused.
  run.BonusCalcParamByAction(CalcAction::PlusTen);
}
const RegisterPlacePlayer<HoubokuDataManager> registered(SpecialCommandId::Houboku, PlayHouboku, TakeYield);

// The using declarations make these members public here, so that the tests can set up a state and
// call single steps of the turn.
struct OpenHouboku : HoubokuDataManager {
  using HoubokuDataManager::BeforeStep, HoubokuDataManager::blackSheepCount,
      HoubokuDataManager::ExecSpecialCommandProcessOnStartActionSelect, HoubokuDataManager::haveFeedPer,
      HoubokuDataManager::storage, HoubokuDataManager::whiteSheepCount;
};

class HoubokuRules : public TunedPlace<OpenHouboku> {
 protected:
  HoubokuRules() {
    Begin(SpecialCommandId::Houboku,
          "8  0.5 0.25 0.25 0.25 0  1 2  3 50 50  20 9 15  50 50 50 50 50 "
          "1 0.5 2 2 0.5  1 0.5 2 2 0.5  1 0.5 2 2 0.5  1 1 1  5 25 50 90 150  1 1  9 9 9  2 2 0  2 2 1  1 3 "
          "2  3");
  }
  /// With the draws for a pasture.
  void Rest(std::initializer_list<int> draws = {0, kLose}) {
    With(draws, [&] { return place->ExecRest(); });
  }
  // The first draw decides on the weather; the zeros serve the draws that follow it.
  void NewChoice(int weather_draw) {
    With({weather_draw, 0, 0, 0, 0, 0},
         [&] { return place->ExecSpecialCommandProcessOnStartActionSelect(); });
  }
  auto Flock() const {
    return std::tuple(place->whiteSheepCount, place->blackSheepCount, place->haveFeedPer);
  }
};

TEST_F(HoubokuRules, TheFlockGrowsByGrassPastureAndWeather) {
  Rest({0, kWin, kLose, 3});
  EXPECT_EQ(Flock(), std::tuple(2, 2, 100)) << "not in the run's first turn";
  EXPECT_EQ(place->HaveBokusoutiList(), std::vector{HoubokuPlace::HighHill});
  // From the second turn on a rest counts: the flock grows from 2 to 3 of each kind and the feed
  // falls by 20.
  place->SetTurnNo(2);
  Rest();
  EXPECT_EQ(Flock(), std::tuple(3, 3, 80));

  // The first choice announces a change and the second carries it out. Under the new sky the flock
  // gains 4 of each kind instead of 1.
  NewChoice(kWin);
  NewChoice(0);  // a clear sky
  Rest();
  EXPECT_EQ(Flock(), std::tuple(7, 7, 60));
  NewChoice(kWin);
  // A move takes back the announced change and fills the feed up again, so the rest after it ends
  // at 100 - 20 = 80.
  place->ExecMoveBokusouti(0);
  EXPECT_FALSE(place->NextChangeWeather());
  Rest();
  EXPECT_EQ(Flock(), std::tuple(9, 14, 80));
  // Less feed than a turn eats: it stops at 0 and does not go below.
  place->haveFeedPer = 5;
  Rest();
  EXPECT_EQ(place->haveFeedPer, 0);
}

TEST_F(HoubokuRules, ASeventhPastureDropsTheOldest) {
  // Six finds fill the list. The seventh puts Plain at its end, and the first one found has to
  // make room.
  for (const int drawn : {0, 1, 2, 3, 4, 5}) Rest({0, kWin, kLose, drawn});
  Rest({0, kWin, kWin, 2});
  using enum HoubokuPlace;
  EXPECT_EQ(place->HaveBokusoutiList(),
            (std::vector{LowMountain, WetLand, HighHill, HightMountain, HightLand, Plain}));
}

TEST_F(HoubokuRules, OnlyTheSheepThatStayBehindCount) {
  // Each row holds the sheep of either kind, those carried over, the white grade and the black
  // points. Of 50 sheep 20 go on and 30 stay, which gives 30 / 3 = 10 points; of 11 a single one
  // stays and still gives 1.
  for (const auto [sheep, carried, grade, points] : {std::array{9, 9, 0, 0},
                                                     {11, 10, 0, 1},
                                                     {20, 10, 1, 3},
                                                     {21, 20, 0, 1},
                                                     {50, 20, 2, 10},
                                                     {101, 50, 3, 17}}) {
    place->whiteSheepCount = place->blackSheepCount = sheep;
    EXPECT_EQ(place->NextPartOtomo(SheepType::White), carried);
    EXPECT_EQ(ToInt(place->CurrentWhiteHyouka()), grade) << sheep;
    EXPECT_EQ(place->CurrentBlackHyouka(), points) << sheep;
  }
  // In the last part there is no next one to carry sheep into.
  place->storage.currentPartNo = 4;
  EXPECT_EQ(place->NextPartOtomo(SheepType::Black), 0);
}

TEST_F(HoubokuRules, TheYieldIsGivenAsChosenWithThePartsEnd) {
  place->whiteSheepCount = 50;
  // Of 75 black sheep 30 go on, so 45 stay and give the 15 points shared out below.
  place->blackSheepCount = 75;
  place->storage.possessCharacteristicList = {CharacteristicId{1}};
  place->storage.currentParam.happyVal = IkuseiUtil::MaxParamValue() - 2;
  place->InitWhiteBonus();
  // A second call without draws has to leave the offers as they are. Trait 1 is already held and
  // is not among them.
  With({}, [&] { place->InitWhiteBonus(); });
  EXPECT_EQ(place->GetCharacteristicIds(),
            (std::vector{CharacteristicId{10}, CharacteristicId{2}, CharacteristicId{3}}));
  place->ChangeSelectBonusCharacteristic({CharacteristicId{3}});

  using enum CalcAction;
  // The last column is what remains of 15 points. Happy is 2 below its limit and takes 2 of the
  // ten; Pride has nothing to give back, then takes 10 and the remaining 3, which makes 113 at the
  // end.
  for (const auto& [type, action, left] : {std::tuple(Cool, PlusTen, 5),
                                           {Cool, Reset, 15},
                                           {Happy, PlusTen, 13},
                                           {Pride, MinusOne, 13},
                                           {Pride, PlusTen, 3},
                                           {Pride, PlusTen, 0}}) {
    place->selectParam = type;
    place->BonusCalcParamByAction(action);
    EXPECT_EQ(place->UnUsedBonus(), left);
  }
  // The step at the part's end is what adds the shared points and the chosen trait, and cuts the
  // flock to those carried over.
  place->BeforeStep(ComebackTimingType::OnEndPart);
  EXPECT_EQ(place->GetCurrentParam(), (ParamValue{100, IkuseiUtil::MaxParamValue(), 100, 100, 113}));
  EXPECT_EQ(place->GetPossessCharacteristicIdList(), (std::vector{CharacteristicId{1}, CharacteristicId{3}}));
  EXPECT_EQ(Flock(), std::tuple(20, 30, 100));
}

using HoubokuOnScreen = GameFixture;

TEST_F(HoubokuOnScreen, ThePartEndsOnlyAfterTraitsAndPointsWereChosen) {
  const Ref<IkuseiPresenter> presenter =
      SampleRun::ShowChoice(*scene, SpecialCommandId::Houboku, [](IkuseiDataManager& base) {
        auto& run = dynamic_cast<HoubokuDataManager&>(base);
        // The flock has to be large enough for two points, as the test spends two, and for two
        // offers, as it refuses one and keeps the other.
        LearnUntil(run, [&] {
          if (!run.HaveBokusoutiList().empty()) run.ExecMoveBokusouti(0);
          return run.CurrentWhiteHyouka() >= WhiteSheepHyouka::Rookie && run.CurrentBlackHyouka() > 1;
        });
        run.SetTurnNo(run.GetTurnCount());
      });
  auto& run = dynamic_cast<HoubokuDataManager&>(presenter->Run());
  player::Tap("restButton");
  SampleRun::ReadOnUntil([] { return player::CanTouch("whiteOKButton"); });
  Play(0.5);
  const std::vector<CharacteristicId> offers = run.GetCharacteristicIds();
  ASSERT_GE(offers.size(), 2u);
  // Takes the tick off the first offer, gives Cool one point, goes to the confirmation and back,
  // and gives it a second. The first point has to survive the way back.
  TapInTurn({"offer0", "whiteOKButton", "paramButton3", "plusButton", "decideButton", "blackCancelButton",
             "plusButton", "decideButton"});
  // With the confirmation still open the step is pending, so the value read next is the one before
  // the bonus.
  EXPECT_EQ(TurnFlow(run).Next(), ComebackTimingType::OnEndPart);
  const int cool = run.GetCurrentParam(ParamType::Cool);
  TapInTurn({"blackOKButton"});
  EXPECT_FALSE(run.HasCharacteristic(offers[0]));
  EXPECT_TRUE(run.HasCharacteristic(offers[1]));
  EXPECT_EQ(run.GetCurrentParam(ParamType::Cool), cool + 2);
}

}  // namespace
}  // namespace velumen::Ikusei

/*
 * Registers a simple player for whole runs and tests the fish's rules by themselves. Each test
 * lets a fish come at a chosen spot by scripting the draw, then acts and reads the place;
 * OpenFishing opens the protected methods this needs.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/fishing/FishingDataManager.h"

namespace velumen::Ikusei {
namespace {

/// Waits for the third turn of a fish, and feeds it if it can.
std::optional<Display> PlayFishing(FishingDataManager& run) {
  if (run.TurnNum() < 3 || !run.CanFishing()) return std::nullopt;
  if (run.GetFishingSuccessProb() < 100) run.UseFeed();
  return run.ExecFishing();
}
const RegisterPlacePlayer<FishingDataManager> registered(SpecialCommandId::Fishing, PlayFishing);

struct OpenFishing : FishingDataManager {
  using FishingDataManager::ExecSpecialCommandProcessOnStartActionSelect,
      FishingDataManager::GetCommuEffectParam, FishingDataManager::GetCommuLevelCoeff;
};

class FishingRules : public TunedPlace<OpenFishing> {
 protected:
  using Arrow = FishingDataManager::ArrowType;

  void BeginWithFishAt(ParamType spot) {
    // In the order of ReadTuning: cost 10, three size limits, ten chances, 15 more at the button,
    // ten bonuses and 1.5 for gold.
    Begin(SpecialCommandId::Fishing,
          "10  12 25 45  30 40 50 60 70 75 70 60 50 40  15  2 1 1 1 1 1 1 1 1 1  1.5");
    // Lessons count from 1 and draws from 0, so Relax, 3, needs a draw of 2.
    With({ToInt(spot) - 1}, [&] { return NewChoice(); });
  }
  Notices NewChoice() { return place->ExecSpecialCommandProcessOnStartActionSelect(); }
  /// Gives what it gained.
  int Cast(int draw) {
    const int before = place->GetCurrentParam().GetTotalVal();
    dice.Script({draw});
    place->ExecFishing();
    return place->GetCurrentParam().GetTotalVal() - before;
  }
};

TEST_F(FishingRules, TheFishFleesRoundTheRingAndKeepsStillOnceStartled) {
  struct Case {
    ParamType spot;
    std::vector<ParamType> lessons;
    Arrow arrow;  // for the first lesson
    ParamType end;
    std::vector<ParamType> components;
  };
  // In the fourth case the fish flees from Cool to the button, which gives no share, and Passion
  // drives it back to Pride for a second one.
  const Case cases[] = {{Relax, {Happy}, Arrow::Right, Cool, {Relax, Cool}},
                        {Relax, {Cool}, Arrow::Left, Happy, {Relax, Happy}},
                        {Pride, {Cool}, Arrow::Right, None, {Pride}},
                        {Pride, {Cool, Passion}, Arrow::Right, Pride, {Pride, Pride}},
                        {Passion, {Happy, Pride}, Arrow::Left, Passion, {Passion, Passion}},
                        {Relax, {Relax}, Arrow::None, Relax, {Relax}},
                        {Relax, {Relax, Happy}, Arrow::None, Relax, {Relax, Relax}}};
  for (const Case& c : cases) {
    BeginWithFishAt(c.spot);
    place->SelectedCommu = c.lessons[0];
    EXPECT_EQ(place->GetArrow(), c.arrow);
    for (const ParamType lesson : c.lessons) place->ExecCommu(lesson);
    EXPECT_EQ(place->VisitParam(), c.end);
    EXPECT_EQ(place->GetFishComponentList(), c.components);
    EXPECT_EQ(place->GetFishingSuccessProb(), 30 + 10 * std::ssize(c.lessons) + (c.end == None ? 15 : 0));
  }
  BeginWithFishAt(Passion);
  // Two spots back from 1 are (1 - 2 + 6) % 6 = 5, which is Pride.
  With({0, 0}, [&] { return place->ExecRest(); });
  EXPECT_EQ(place->VisitParam(), Pride);
}

TEST_F(FishingRules, EarlyCatchesEarnFeedAndTheFifthFishIsGold) {
  BeginWithFishAt(Passion);
  const int share = place->GetCommuEffectParam(Passion).GetVal(Passion) * place->GetCommuLevelCoeff(Passion);
  ASSERT_GT(share, 0);
  for (int caught = 1; caught <= 4; ++caught) {
    EXPECT_EQ(place->FishType(), FishingFishType::Normal);
    // 29 lies just below the 30 of the first turn, and so succeeds; the bonus there is 2.
    EXPECT_EQ(Cast(29), 2 * share);
    EXPECT_EQ(place->FeedNum(), caught);
    // The turn after a catch brings no fish; the next choice draws one.
    EXPECT_TRUE(NewChoice().empty());
    With({0}, [&] { return NewChoice(); });
  }
  EXPECT_EQ(place->FishType(), FishingFishType::Gold);
  for (int tries = 0; tries < 2; ++tries) place->UseFeed();
  // A losing draw still catches, as the feed makes the chance 100; the gain is 2 * 1.5 = 3 shares.
  EXPECT_EQ(Cast(kLose), 3 * share);
  // Of 4 feeds one is spent; the second UseFeed was refused, and a fed catch earns none.
  EXPECT_EQ(place->FeedNum(), 3);
  EXPECT_EQ(place->Stamina(), 50);
}

TEST_F(FishingRules, AFishThatWasMissedTenTimesLeaves) {
  BeginWithFishAt(Happy);
  for (int misses = 0; misses < 10; ++misses) {
    EXPECT_TRUE(NewChoice().empty());
    EXPECT_EQ(Cast(kLose), 0);
  }
  // Ten misses bring turnNum from 1 to 11, past the limit of 10.
  EXPECT_EQ(NewChoice(), Notices{NoticeInfo::Of(NoticeType::SpecialCommand, FishingNoticeType::Lost,
                                                FishingFishType::Normal)});
  EXPECT_TRUE(NewChoice().empty());
  EXPECT_FALSE(place->ExistFish());
}

}  // namespace
}  // namespace velumen::Ikusei

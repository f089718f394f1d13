/*
 * Runs the real gauge template against a small level table and checks the level, the bar and the
 * talks after a gain, a skip and a full gauge. The fixture records each call for talks as a pair
 * of levels and ends it at once, so talks take no time. Its Gain updates the player's record
 * before the gauge, as the presenter reads that record when it finishes.
 */
#include "engine/draw/Image.h"
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "game/data/tables/testing/Tables.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/sympathy/RovoraEventSympathyPresenter.h"
#include "game/rovora/tables/RovoraSympathyTable.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

/// Four levels of 100 each; the gauge begins half-way through the first.
class SympathyGaugeTest : public GameFixture {
 protected:
  SympathyGaugeTest() {
    // The rows must be in place before the data pack is made, since its constructor looks up the
    // level's need in them.
    SetRows<RovoraSympathyTable>(
        "1,1,0,0,1,0,0,0,0\n2,1,100,100,2,0,0,0,0\n3,1,100,200,3,0,0,0,0\n4,1,100,300,4,0,0,0,0");
    gauge->InjectDataPack({50, 1, {this, [this](int before, int now, Callback<> over) {
                                     talks.emplace_back(before, now);
                                     over();
                                   }}});
    gauge->Initialize();
  }

  Running Gain(int exp) {
    DataManager::rovora_info().ReflectCurrentSympathy(total += exp);
    return gauge->InjectExperience(exp);
  }
  static float Fill() { return player::Find("fill")->Find<Image>()->FillAmount(); }
  static std::string Level() { return player::Find("level")->Find<Label>()->Text(); }

  using Steps = std::vector<std::pair<int, int>>;
  const Ref<RovoraEventSympathyPresenter> gauge =
      Instantiate("SympathyGauge", scene)->Find<RovoraEventSympathyPresenter>();
  // The player's record, kept in step with the 50 points given to the gauge.
  int total = 50;
  Steps talks;
};

TEST_F(SympathyGaugeTest, EachLevelHasItsOwnStepAndTheRestIsCarriedOver) {
  // 50 + 175 = 225: two levels take 100 each, and 25 of 100 remain.
  const Running gain = Gain(175);
  ASSERT_TRUE(PlayUntil([&] { return gain.IsOver(); }));
  EXPECT_EQ(talks, (Steps{{1, 2}, {2, 3}}));
  EXPECT_EQ(Level(), "3");
  EXPECT_FLOAT_EQ(Fill(), 0.25f);
}

TEST_F(SympathyGaugeTest, ASkipDuringALevelUpLosesNoTalk) {
  const Running gain = Gain(175);
  // The bar fills for 0.2 s and the celebration lasts 1.2 s, so 0.6 s falls within the first
  // celebration, before any talk. Hence the single call from 1 to 3.
  Play(0.6);
  gauge->Skip();
  Play(0.3);
  EXPECT_TRUE(gain.IsOver());
  EXPECT_EQ(talks, (Steps{{1, 3}}));
  EXPECT_FLOAT_EQ(Fill(), 0.25f);
  EXPECT_THROW(player::Find("levelUp"), std::exception);
}

TEST_F(SympathyGaugeTest, TheHighestLevelStaysFull) {
  const Running gain = Gain(999);
  ASSERT_TRUE(PlayUntil([&] { return gain.IsOver(); }));
  // At the highest level there is nothing to play, so the gain is over without any time passing.
  EXPECT_TRUE(Gain(10).IsOver());
  EXPECT_EQ(Level(), "4");
  EXPECT_EQ(Fill(), 1);
  EXPECT_TRUE(player::Find("levelMax"));
}

}  // namespace

}  // namespace velumen

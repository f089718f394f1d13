/*
 * Checks the bars on an entered home screen: what a gauge draws, how it counts while hidden, which
 * of two fades wins and what a full gauge answers to a tap. SetTp writes the player's record and
 * then restarts the gauges, so a case starts from a known value and time.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

class HomeBarsTest : public HomeFixture {
 protected:
  HomeBarsTest() { EnterHome(); }

  static void SetTp(int value, int cap, double seconds_to_next) {
    PlayerMainInfo& player = DataManager::main_info();
    player.tp = value;
    player.tp_max_val = cap;
    // Measured from the server's clock, as the gauge does; a negative number puts the next point
    // in the past.
    player.tp_next_recover_time = DataManager::GetAcutalServerTime().AddSeconds(seconds_to_next);
    Home()->bars->TPMPGageControl();
  }
  static float Filled(const char* bar) { return Tp(bar)->Find<Image>()->FillAmount(); }
  static Ref<Object> Tp(std::string_view name) {
    for (const Ref<Object>& child : Part("tp")->Children()) {
      if (const Ref<Object> found = child->name == name ? child : child->Child(name)) return found;
    }
    return nullptr;
  }
};

TEST_F(HomeBarsTest, AGaugeShowsWhatIsBelowAndAboveItsCap) {
  // The table holds minutes, so this is one point's time in seconds.
  const double point = DataManager::global_info().recovery_time_tp * 60;
  const struct {
    int value, cap;
    double seconds_to_next;
    const char* text;
    float bar1, bar2;
    bool counts;
  } cases[] = {{150, 100, 60, "<color=#bdff20>150</color> / 100", 1, 0.5f, false},
               {100, 100, 60, "100 / 100", 1, 0, false},
               {25, 100, 60, "25 / 100", 0.25f, 0, true},
               {0, 0, 60, "0 / 0", 0, 0, false},
               {48, 100, -1.5 * point, "50 / 100", 0.5f, 0, true},
               {97, 100, -9 * point, "100 / 100", 1, 0, false}};
  // In the fifth case the next point is 1.5 intervals overdue: 48 gains one point for that time
  // and one for half an interval ago, then waits at 50. In the last, 97 gains three of the points
  // due and stops at the cap.
  for (const auto& row : cases) {
    SCOPED_TRACE(row.text);
    SetTp(row.value, row.cap, row.seconds_to_next);
    EXPECT_EQ(TextOf(Tp("actual_text")), row.text);
    EXPECT_FLOAT_EQ(Filled("bar1"), row.bar1);
    EXPECT_FLOAT_EQ(Filled("bar2"), row.bar2);
    EXPECT_EQ(Tp("time_text")->IsActive(), row.counts);
  }
}

TEST_F(HomeBarsTest, ItCountsOnWhileTheBarsAreHidden) {
  SetTp(99, 100, 65.5);
  EXPECT_EQ(Home()->bars->GetTpTimeText(), "01:05");
  Home()->bars->FadeMainUi(0, 0.25f);
  // After 64 of the 65.5 seconds the point is still to come; the three seconds below pass it,
  // though the bars are switched off by then.
  engine.Play(64, 0.1);
  EXPECT_FALSE(IsShown("bars"));
  EXPECT_EQ(DataManager::main_info().tp, 99);
  engine.Play(3, 0.1);
  EXPECT_EQ(TextOf(Tp("actual_text")), "100 / 100");
}

TEST_F(HomeBarsTest, TheLatestFadeWinsAlsoWithinOneFrame) {
  Home()->bars->FadeMainUi(0, 0.25f);
  Home()->bars->FadeMainUi(1, 0.25f);
  Play(0.5);
  EXPECT_TRUE(IsShown("bars"));
  EXPECT_EQ(Part("bars")->Find<CanvasGroup>()->Alpha(), 1);
}

TEST_F(HomeBarsTest, AFullGaugeOffersNoRecovery) {
  SetTp(100, 100, 0);
  Tap("tp");
  EXPECT_EQ(Dialog().wintext, Localized("HOME_SCENE_TP_MAX_MESSAGE"));
}

}  // namespace
}  // namespace velumen

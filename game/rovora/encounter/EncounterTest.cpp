/*
 * Plays the encounter's windows and cut-ins as a player would, letting time pass, tapping buttons
 * by name and counting the callbacks that come back. Each test starts from a new SampleEncounter,
 * made in the fixture's constructor, and relies on its values. The counts show that a callback
 * comes once, at the right moment, or not at all.
 */
#include "engine/particles/Particles.h"
#include "engine/templates/Templates.h"
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "game/data/player/events/EventInfo.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/encounter/BattleEnemyCutIn.h"
#include "game/rovora/encounter/EncounterSamples.h"
#include "game/rovora/encounter/EnemyCameraman.h"
#include "game/rovora/encounter/EnemyConfirmWindow.h"
#include "game/rovora/encounter/RewardChains.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

class EncounterTest : public GameFixture {
 protected:
  EncounterTest() { disaster = SampleEncounter(); }
  // The count is held by reference, so it must live as long as the window or cut-in that may still
  // call back.
  Callback<> Counting(int& count) {
    return {this, [&count] { ++count; }};
  }

  BattleDisaster disaster;
};

TEST_F(EncounterTest, TheConfirmWindowTakesOneTapAndOnlyWhenItHasUnfolded) {
  int battles = 0, closed = 0;
  const auto window = Instantiate<EnemyConfirmWindow>(scene);
  window->Init(Counting(battles), Counting(closed));
  window->ShowWindow(Instantiate<EnemyCameraman>(scene), "", 1234, 5000);
  // Half a second is too early, so this cancel is lost. Of the three taps that follow, at 1.5, 2.5
  // and 3.5 s, only the first counts.
  Play(0.5);
  player::Tap("cancelButton");
  for (const char* button : {"toBattleButton", "toBattleButton", "cancelButton"}) {
    Play(1);
    player::Tap(button);
  }
  Play(1);
  EXPECT_EQ(battles, 1);
  EXPECT_EQ(closed, 0);
}

TEST_F(EncounterTest, ASkippedEntranceEndsOnceAndTakesTheClosingWithIt) {
  int entered = 0, closed = 0;
  const auto [cutIn, camera] = MakeEncounterCutIn(*scene, disaster, DisasterFormType::Third);
  cutIn->PlayStartAnimation(disaster.cutInData[0], Counting(entered));
  camera->PlayStartDisasterCutIn(cutIn);
  Play(1);
  player::Tap("skipButton");
  EXPECT_EQ(entered, 1);
  // The unskipped entrance would end at 2.4 s. Playing on to 3 s shows that its planned end was
  // cancelled with the rest.
  Play(2);
  cutIn->SetUpClosingCutIn(disaster.cutInData[0], disaster.cutInData[1], false);
  // No time is played after this call: the skip still holds, so the closing must report before it
  // returns.
  cutIn->PlayCloseAnimation(disaster.cutInData[0], DisasterFormType::First, DisasterFormType::Third,
                            Counting(closed));
  EXPECT_EQ(entered, 1);
  EXPECT_EQ(closed, 1);
}

TEST_F(EncounterTest, TheClosingsLateParticlesComeASecondEarlier) {
  // Defined before the closing is set up, because that is when the effect is made from its
  // template.
  Service<Templates>().Define(
      "MagicMoths",
      R"(<Object><Particles name="early" delay="0.6"/><Particles name="late" delay="1.5"/></Object>)");
  const auto [cutIn, camera] = MakeEncounterCutIn(*scene, disaster, DisasterFormType::Third);
  cutIn->SetUpClosingCutIn(disaster.cutInData[0], disaster.cutInData[1], false);
  cutIn->PlayCloseAnimation(disaster.cutInData[0], DisasterFormType::First, DisasterFormType::Third, {});
  // The delays change within PlayCloseAnimation itself, so they can be read at once: 0.6 is under
  // a second and stays, 1.5 becomes 0.5.
  EXPECT_FLOAT_EQ(player::Find("early")->Find<Particles>()->settings.delay, 0.6f);
  EXPECT_FLOAT_EQ(player::Find("late")->Find<Particles>()->settings.delay, 0.5f);
}

TEST_F(EncounterTest, EachRungThatWasPassedHasItsWindowAlsoTheLast) {
  EventTopInfo& ladder = DataManager::event_info_list().list.front().actualTopInfo;
  const int total = EventTopInfo::actual_point();
  // The sample fight brought 1800 points, so the first rung is where the player stood before it
  // and gets no window. The rungs at total - 5 and at the total itself were passed, which makes
  // two.
  ladder = {.reward = std::vector(3, RewardGroupId{2002}),
            .event_scenario_id = {0, 0, 0},
            .rovora_scenario_id = {0, 0, 0},
            .reward_point = {total - 1800, total - 5, total}};
  int closed = 0;
  Instantiate<BattleResultRewardWindow>(scene)->Initialize(Counting(closed));
  for (const int points : {total - 5, total}) {
    Play(0.5);
    // The callback waits for the last window, so the count is still 0 while either one is open.
    EXPECT_EQ(closed, 0);
    EXPECT_EQ(player::Find("rewardText")->Find<Label>()->Text(),
              Localized("ENCOUNTER_POINT_REWARD_TEXT", points));
    player::Tap("okButton");
  }
  Play(0.5);
  EXPECT_EQ(closed, 1);
}

}  // namespace
}  // namespace velumen

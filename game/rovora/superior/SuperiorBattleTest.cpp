/*
 * Plays whole battles through the player's own controls and checks their length in game time,
 * their sounds, who takes part and what becomes of the fast speed. Begin starts a battle and waits
 * until it can be skipped; SecondsUntilTheTap then measures from there to the closing tap. The
 * times expected here therefore leave out whatever runs before the skip button appears.
 */
#include "engine/sound/Mixer.h"
#include "engine/testing/Player.h"
#include "game/rovora/superior/RovoraSuperiorDisasterBattle.h"
#include "game/rovora/superior/SuperiorSamples.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

class SuperiorBattleTest : public GameFixture {
 protected:
  SuperiorBattleTest() { LogIn(); }

  void Begin(const SampleLastBattle& fought) {
    // A test may begin several battles, and the controls are looked up by name, so the former
    // battle has to go first.
    if (battle) battle->Node().Destroy();
    battle = Instantiate<RovoraSuperiorDisasterBattle>(scene);
    battle->Battle(fought.info, fought.result, fought.info.charaRowIdList, {this, [this] { ++handed_back; }});
    ASSERT_TRUE(PlayUntil([] { return player::CanTouch("skipButton"); }));
  }

  double SecondsUntilTheTap() {
    const double from = engine.time.game;
    while (!player::CanTouch("touchScreen") && engine.time.game < from + 40) engine.Play(0.1, 0.1);
    return engine.time.game - from;
  }

  Ref<RovoraSuperiorDisasterBattle> battle;
  int handed_back = 0;
};

TEST_F(SuperiorBattleTest, LastsAsLongAsWhatBecomesOfTheDisaster) {
  // 70,000 leaves 30,000 of 100,000, while one point more leaves 29,999 and adds 4.7 s for the
  // change of form. 20,000 from 20,000 leaves 0, which is a win.
  const struct {
    int hp, damage;
    double seconds;
    const char* shown;
  } cases[] = {{100'000, 70'000, 18.23, "loseDot2"},  // exactly 30 % is still its first form
               {100'000, 70'001, 22.93, "loseDot2"},
               {20'000, 20'000, 21.23, "winChar2"}};
  for (int done = 0; const auto& each : cases) {
    Begin({each.hp, each.damage});
    EXPECT_NEAR(SecondsUntilTheTap(), each.seconds, 0.15) << each.damage;
    EXPECT_TRUE(player::Find(each.shown));
    player::Tap("touchScreen");
    Play(0.4);
    EXPECT_EQ(handed_back, ++done);
  }
}

TEST_F(SuperiorBattleTest, TheNumberOfTheDamageIsHeardBesideTheBlow) {
  Begin({100, 100});
  const auto is_heard = [](const char* sound) {
    return std::ranges::count(Service<Mixer>().Playing(), sound) > 0;
  };
  EXPECT_TRUE(PlayUntil([&] { return is_heard("disaster_damage_se") && is_heard("mission_hit_se"); }));
}

TEST_F(SuperiorBattleTest, OnlyThoseWhoStandCastAndTheFirstOfThemLeads) {
  SampleLastBattle fought(100'000, 100);
  // With 0 HP the first member is not among the living, so index 1 leads and two cut-ins remain.
  fought.info.remainCharaHpDict[0] = 0;
  Begin(fought);
  EXPECT_EQ(battle->GetLeaderInfo().position, PositionType::Land);
  EXPECT_EQ(battle->Node().Child("show/memberSkillCutInParent")->ChildCount(), 2u);

  // Nobody stands now, so the leader falls back to the only member of the party, and the battle
  // still has to run its full course.
  fought.info.remainCharaHpDict.clear();
  fought.info.charaRowIdList = {404};
  Begin(fought);
  EXPECT_NEAR(SecondsUntilTheTap(), 18.23, 0.15);
}

TEST_F(SuperiorBattleTest, TheFastSpeedEndsWithASkipAndWithTheBattle) {
  Begin({100, 100});
  player::Tap("speedButton");
  Play(7);
  player::Tap("skipButton");
  EXPECT_EQ(engine.time.scale, 1);
  EXPECT_NEAR(SecondsUntilTheTap(), 2.7, 0.15);
  EXPECT_TRUE(player::Find("winChar2"));

  Begin({100, 100});
  player::Tap("speedButton");
  // The time scale belongs to the engine and outlives the battle, so a battle destroyed at fast
  // speed has to set it back.
  battle->Node().Destroy();
  EXPECT_EQ(engine.time.scale, 1);
}

}  // namespace
}  // namespace velumen

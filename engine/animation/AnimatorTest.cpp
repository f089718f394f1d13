/*
 * Checks tracks by a table, then fades, transitions, layers and restarts on an animator with a
 * single channel. Its states give numbers that are easy to tell apart: idle 0, walk 10, jump from
 * 100 to 200 within a second, with rest at 1. So one value shows which states are mixed, and how
 * far.
 */
#include "engine/animation/Animator.h"
#include "engine/testing/EngineFixture.h"

namespace velumen {
namespace {

using When = Transition::When;

TEST(Track, KeepsItsPace) {
  using enum Track::Pace;
  struct Case {
    Track::Pace pace;
    bool loops;
    float ahead, second, value;
  };
  // The keys rise from 0 to 10 within 2 s. At 0.5 s, a quarter of the way, even gives 2.5 and soft
  // (1 - cos 45°) / 2 * 10 = 1.464. In the loop 7 s is 1 s, thus 5; 1 s with 1.5 ahead is 0.5 s,
  // thus 2.5; and -0.5 s is 1.5 s, thus 7.5.
  for (const auto& [pace, loops, ahead, second, value] : {Case{Even, false, 0, 0.5f, 2.5f},
                                                          {Soft, false, 0, 0.5f, 1.464f},
                                                          {Jumps, false, 0, 1.9f, 0},
                                                          {Even, false, 0, 7, 10},
                                                          {Even, true, 0, 7, 5},
                                                          {Even, true, 1.5f, 1, 2.5f},
                                                          {Even, true, 0, -0.5f, 7.5f}}) {
    EXPECT_NEAR((Track{0, {{0, 0}, {2, 10}}, pace, ahead}.At(second, loops)), value, 0.001) << second;
  }
}

class AnimatorTest : public EngineFixture {
 protected:
  AnimatorTest() {
    const auto state = [](const char* name, bool loops, float from, float to) {
      return AnimationState{name, loops, {{0, {{0, from}, {1, to}}, Track::Pace::Even}}};
    };
    animator->Use(
        std::make_shared<AnimationSet>(AnimationSet{
            {{.rest = 1}},
            {state("idle", true, 0, 0), state("walk", true, 10, 10), state("jump", false, 100, 200)}}),
        "idle");
  }
  float Value() { return animator->Values()[0]; }
  std::string_view Now() { return animator->Current().Name(); }

  Ref<Animator> animator = scene->AddChild("it")->Add<Animator>();
};

TEST_F(AnimatorTest, APlayedStateShowsAtOnceAlsoAtSpeedZero) {
  animator->AddTransition({.from = "jump", .to = "idle"});
  animator->SetSpeed(0);
  animator->Play("jump", 0, 0.62f);
  EXPECT_EQ(Now(), "jump");
  EXPECT_FLOAT_EQ(animator->Current().NormalizedTime(), 0.62f);
  Play(2);
  EXPECT_FLOAT_EQ(Value(), 162);

  // Neither the unknown state nor the missing layer may disturb the jump.
  animator->Play("no such state");
  animator->Play("idle", 3);
  animator->SetSpeed(2);
  Play(0.1);
  // 0.62 and 0.1 s at speed 2 make 0.82 of the jump, thus 182.
  EXPECT_NEAR(Value(), 182, 0.01);
}

TEST_F(AnimatorTest, ACrossFadeThatIsCutIntoDoesNotJump) {
  animator->CrossFade("walk", 1);
  Play(0.5);
  EXPECT_EQ(Now(), "idle");
  EXPECT_EQ(animator->Next().Name(), "walk");
  // Halfway through the fade the share is a half, between 0 and 10.
  EXPECT_NEAR(Value(), 5, 0.01);
  animator->CrossFade("idle", 0.2f);
  // The new fade begins with share 0 above the old mix, which therefore still shows.
  EXPECT_NEAR(Value(), 5, 0.01);
  Play(0.2);
  EXPECT_EQ(Value(), 0);
  EXPECT_FALSE(animator->Next());
}

TEST_F(AnimatorTest, TriggersAreTakenOnceAndFlagsHold) {
  animator->AddTransition({"", "jump", When::Trigger, "JUMP"});
  animator->AddTransition({.from = "jump", .to = "idle"});
  animator->AddTransition({"idle", "walk", When::FlagOn, "WALK"});
  animator->AddTransition({"walk", "idle", When::FlagOff, "WALK"});
  animator->SetTrigger("JUMP");
  animator->SetBool("WALK", true);
  Play(0.9);
  // Had the trigger stayed set, the jump would begin again in every frame and never end.
  EXPECT_EQ(Now(), "jump");
  Play(0.2);
  // The jump ends after 1 s and goes to idle; from there the flag, still on, leads to walk a frame
  // later.
  EXPECT_EQ(Now(), "walk");
  animator->SetBool("WALK", false);
  PlayFrames();
  EXPECT_EQ(Now(), "idle");
}

TEST_F(AnimatorTest, LayersOverrideOrAddByTheirWeight) {
  animator->AddLayer(AnimationLayer::Blend::Override, 0.5f);
  animator->AddLayer(AnimationLayer::Blend::Add);
  animator->Play("jump", 1);
  // Idle gives 0 below, and half the way to the jump's first value of 100 is 50.
  EXPECT_EQ(Value(), 50);
  animator->Play("walk", 2);
  // Walk is 10, which is 9 away from rest, and that comes on top of 50.
  EXPECT_EQ(Value(), 59);
  animator->SetLayerWeight(1, 0);
  EXPECT_EQ(Value(), 9);
}

TEST_F(AnimatorTest, StartsAfreshWhenSwitchedOnButKeepsWhatItWasToldMeanwhile) {
  animator->Play("jump");
  animator->SetBool("WALK", true);
  animator->Node().SetActive(false);
  animator->Node().SetActive(true);
  EXPECT_EQ(Now(), "idle");
  EXPECT_FALSE(animator->GetBool("WALK"));

  animator->Node().SetActive(false);
  // This call makes the restart that is due before it plays, so switching on does not undo it.
  animator->Play("jump");
  Play(1);
  animator->Node().SetActive(true);
  // The second spent switched off did not move the jump, which still stands at its start.
  EXPECT_EQ(Value(), 100);
}

}  // namespace
}  // namespace velumen

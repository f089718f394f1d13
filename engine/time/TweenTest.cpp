/*
 * Plans tweens on a box, lets simulated time pass and checks where the box stands and which words
 * the callbacks have left in `said`. `ToX` is linear, so positions follow directly from the time
 * passed, whereas a plain `MoveToX` or `MoveToY` has the default ease.
 */
#include <cmath>

#include "engine/objects/Moves.h"
#include "engine/testing/EngineFixture.h"
#include "engine/time/Scope.h"

namespace velumen {
namespace {

struct TweenTest : EngineFixture {
  Callback<> Say(std::string word) {
    return {this, [this, word] { said += word + " "; }};
  }
  Tween ToX(float x, float seconds) { return MoveToX(box, x, seconds).With(Ease::Linear); }
  float X() const { return box->place.Anchored().x; }

  Ref<Object> box = scene->AddChild("box");
  std::string said;
};

TEST_F(TweenTest, StandsWhereItShouldAfterSoManySeconds) {
  // Some of the sums: out-quad at half time is 0.75 of the way. The late start is read as 50 after
  // the delay, and half of the remaining 50 gives 75. At scale 1.5, 0.75 s of play are 0.5 s of
  // real time. The nested sequence starts at 1 + 1 = 2 s and is halfway at 2.5 s. In-quad over 2 s
  // puts the timeline at 0.5 s after 1 s, halfway to 50.
  const struct {
    const char* what;
    std::function<void()> plan;
    double after;
    float x;
  } cases[] = {
      {"out-quad by default", [&] { MoveToX(box, 100, 1); }, 0.5, 75},
      {"ease by number", [&] { MoveToX(box, 100, 1).With(EaseByNumber(5)); }, 0.5, 25},
      {"a curve ends where it likes", [&] { MoveToX(box, 100, 1).With(Curve{{{0, 0}, {1, 0.4f}}}); }, 2, 40},
      {"start read late", [&] { ToX(100, 1).Delayed(1), box->place.SetAnchoredX(50); }, 1.5, 75},
      {"x and y apart", [&] { ToX(100, 1), MoveToY(box, 100, 0.1f); }, 0.5, 50},
      {"while inactive", [&] { ToX(100, 1), box->SetActive(false); }, 0.5, 50},
      {"time scale", [&] { ToX(100, 1).InRealTime(), engine.time.scale = 1.5f; }, 0.75, 50},
      {"restart loops", [&] { ToX(100, 1).Looping(3); }, 1.25, 25},
      {"there and back", [&] { ToX(100, 1).Looping(-1, Loop::ThereAndBack); }, 1.25, 75},
      {"adding up", [&] { ToX(100, 1).Looping(3, Loop::AddingUp); }, 4, 300},
      {"append and wait", [&] { Sequence(box).Append(ToX(100, 1)).Wait(1).Append(ToX(0, 1)); }, 2.25, 75},
      {"join", [&] { Sequence(box).Wait(1).Append(MoveToY(box, 1, 5)).Join(ToX(100, 1)); }, 1.5, 50},
      {"a nested delay", [&] { Sequence(box).Insert(1, Sequence(box).Append(ToX(100, 1)).Delayed(1)); }, 2.5,
       50},
      {"one ease over all", [&] { Sequence(box).Append(ToX(50, 1)).Append(ToX(100, 1)).With(Ease::InQuad); },
       1, 25},
  };
  for (const auto& [what, plan, after, x] : cases) {
    // A new box for each case ends the tweens of the last one, even those without end. The plans
    // reach `box` through the fixture and so see the new one.
    box->Destroy();
    box = scene->AddChild("box");
    engine.time.scale = 1;
    plan();
    Play(after);
    EXPECT_NEAR(X(), x, 0.01) << what;
  }
}

TEST_F(TweenTest, NoTimeAppliesInTheSameFrameAndNoDistanceTakesItsTime) {
  // The tween is planned while a frame is under way and must still show its end within that frame.
  After(0, {this, [&] { ToX(100, 0); }});
  PlayFrames();
  EXPECT_EQ(X(), 100);
  ToX(100, 1).Then(Say("end"));
  Play(0.9);
  EXPECT_EQ(said, "");
  Play(0.1);
  EXPECT_EQ(said, "end ");
}

TEST_F(TweenTest, AnAngleGoesTheShortestWay) {
  box->place.SetAngle(350);
  TurnTo(box, 10, 1).With(Ease::Linear);
  Play(0.5);
  // The short way is 20 degrees, so halfway is 360; the long way round would be at 180.
  EXPECT_NEAR(std::remainder(box->place.Angle(), 360), 0, 0.01);
}

TEST_F(TweenTest, CompleteJumpsToTheEndAndRunsOnlyTheEndAction) {
  float counted = 0;
  const Tween all = Sequence(box)
                        .Append(ToX(100, 1))
                        .Call(Say("between"))
                        .Append(Count(0, 7, 1, {this, [&](float now) { counted = now; }}))
                        .Then(Say("end"));
  Play(0.5);
  all.Complete();
  // The second call finds the tween over and must not run the end action again.
  all.Complete();
  EXPECT_EQ(std::tuple(X(), counted, said), std::tuple(100, 7, "end "));
}

TEST_F(TweenTest, KilledDestroyedAndEndlessOnesEndInPlaceWithoutAWord) {
  ToX(100, 1).Then(Say("killed"));
  const Tween endless = MoveToY(box, 100, 1).Looping(-1).Then(Say("endless"));
  const Ref<Object> other = scene->AddChild("other");
  MoveToX(other, 100, 1).Then(Say("destroyed"));
  Play(0.5);
  endless.Complete();
  KillTweens(box);
  other->Destroy();
  Play(1);
  EXPECT_EQ(said, "");
  EXPECT_NEAR(X(), 50, 0.01);
  // This one has the default ease, so it stopped at 75 after half its time, not at 50.
  EXPECT_NEAR(box->place.Anchored().y, 75, 0.01);
}

TEST_F(TweenTest, AnEndActionMayReplaceItsOwnSequence) {
  Tween current;
  current = Sequence(box).Append(ToX(100, 1)).Then({this, [&] {
                                                      // Its own sequence counts as finished by now, so
                                                      // this does nothing. The assignment below then drops
                                                      // the handle while the action is still running.
                                                      current.Complete();
                                                      current =
                                                          Sequence(box).Append(ToX(0, 1)).Then(Say("second"));
                                                      said += "first ";
                                                    }});
  Play(2.1);
  EXPECT_EQ(std::tuple(X(), said), std::tuple(0, "first second "));
}

TEST_F(TweenTest, PausesAndRestarts) {
  const Tween move = Sequence(box).Call(Say("begin")).Append(ToX(100, 1));
  Play(0.25);
  move.Pause();
  Play(5);
  move.Resume();
  Play(0.25);
  EXPECT_NEAR(X(), 50, 0.01);
  move.Restart();
  Play(0.1);
  EXPECT_NEAR(X(), 10, 0.01);
  // The action at time 0 runs again after the restart, because the timeline goes back to before
  // its start.
  EXPECT_EQ(said, "begin begin ");
}

TEST_F(TweenTest, ACancelledScopeStopsSomeAndCompletesOthers) {
  const Scope scope;
  ToX(100, 1).In(scope);
  MoveToY(box, 100, 1).In(scope, OnCancel::Complete);
  // No frame has passed yet: x stays at 0, while completing y first reads its start and then jumps
  // to 100.
  scope.Cancel();
  Play(1);
  EXPECT_EQ(box->place.Anchored(), (Vec2{0, 100}));
}

TEST_F(TweenTest, DelayedCallsComeInTheOrderDueAndNeverInsideTheCall) {
  // Planned first but due last, so the order of planning alone would give the wrong result.
  After(0.01f, Say("late"));
  After(0, Say("a"));
  After(0, Say("b"));
  AfterFrames(0, Say("now"));
  EXPECT_EQ(said, "now ");
  PlayFrames();
  EXPECT_EQ(said, "now a b late ");
}

TEST_F(TweenTest, AFrameCountsATenthOfASecondAtMost) {
  ToX(100, 1);
  // Five seconds in one frame move the game's clock by 0.1 s, a tenth of the way.
  engine.Frame(5);
  EXPECT_NEAR(X(), 10, 0.01);
}

}  // namespace
}  // namespace velumen

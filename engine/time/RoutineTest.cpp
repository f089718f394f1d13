/*
 * Starts small routines on an actor and compares the words they leave behind, in exact order. The
 * actors append to one string held by a service, and the fixture reads it through a reference. The
 * string thus shows who went on first, who was ended and who never ran, while `Play` moves the
 * clock between the checks.
 */
#include <gtest/gtest.h>

#include "engine/testing/EngineFixture.h"
#include "engine/time/Jobs.h"
#include "engine/time/Routine.h"
#include "engine/time/Scope.h"

namespace velumen {
namespace {

struct Heard {
  std::string said;
};

struct Actor : Component {
  void Say(const std::string& word) { Service<Heard>().said += word + " "; }

  Routine Line(std::string word, float after) {
    // `Seconds(0)` would still suspend until a later turn. Skipping it lets a line with 0 speak
    // inside the call to `Start`.
    if (after > 0) co_await Seconds(after);
    Say(word);
  }
  Routine Family() {
    co_await Line("quick", 0);
    Start(Line("started", 2));
    co_await Line("awaited", 1);
    Say("parent");
  }
  Routine Leave() {
    Node().SetActive(false);
    Say("left");
    co_await Line("not reached", 0);
  }
  template <class Subject>
  Routine Watch(Subject subject) {
    Say(co_await std::move(subject) ? "true" : "false");
  }
  Routine Race() {
    // `FirstOf` gives an index counted from 0: `Seconds(1)` has index 1 and beats the 2 s line,
    // which is never heard. The next two start at 1 s, so b comes at 2 s and a at 3 s.
    Say("first=" + std::to_string(co_await FirstOf(Line("slow", 2), Seconds(1))));
    co_await AllOf(Line("a", 2), Line("b", 1));
    Say("all");
  }
  Routine Throw() {
    co_await NextFrame();
    throw std::runtime_error("slipped");
  }
  Task Chore() {
    // Lives in the coroutine's frame, so it also runs when that frame is destroyed in the middle
    // of a wait.
    const Finally tidy([this] { Say("tidied"); });
    co_await Seconds(1);
    Say("half");
    co_await Seconds(1);
    Say("done");
  }
};

struct Leaver : Actor {
  std::function<void()> last_deed;
  void OnDestroy() override { last_deed(); }
};

struct RoutineTest : EngineFixture {
  Ref<Actor> NewActor() { return scene->AddChild("actor")->Add<Actor>(); }

  std::string& said = Service<Heard>().said;
  Ref<Actor> actor = NewActor();
};

TEST_F(RoutineTest, RunsAtOnceAndGoesOnInTheFrameInWhichItsChildEnds) {
  actor->Start(actor->Family());
  EXPECT_EQ(said, "quick ");
  Play(1);
  EXPECT_EQ(said, "quick awaited parent ");
}

TEST_F(RoutineTest, StoppingEndsWhatItWaitsForButNotWhatItStarted) {
  actor->Start(actor->Family()).Stop();
  Play(3);
  EXPECT_EQ(said, "quick started ");
}

TEST_F(RoutineTest, OneThatSwitchesOffItsHostRunsToItsNextWaitAndNoneResumes) {
  actor->Start(actor->Line("other", 1));
  actor->Start(actor->Leave());
  actor->Node().SetActive(true);
  Play(2);
  EXPECT_EQ(said, "left ");
}

TEST_F(RoutineTest, EveryWaitEnds) {
  const Ref<Actor> other = NewActor();
  const Tween killed = After(9, {this, [] {}});
  const Running stopped = actor->Start(actor->Line("", 9));
  // The watchers speak in the order they were started, so each word belongs to one subject:
  // killed, stopped, owner destroyed, component destroyed, and at last one that came to its end.
  actor->Start(actor->Watch(killed));
  actor->Start(actor->Watch(stopped));
  actor->Start(actor->Watch(After(9, {other, [] {}})));
  actor->Start(actor->Watch(other->Line("", 9)));
  actor->Start(actor->Watch(After(0, {this, [] {}})));
  killed.Kill();
  stopped.Stop();
  other->Node().Destroy();
  PlayFrames();
  EXPECT_EQ(said, "false false false false true ");
}

TEST_F(RoutineTest, AChildWhoseComponentIsJustBeingDestroyedEnds) {
  const Ref<Leaver> leaver = scene->AddChild("leaver")->Add<Leaver>();
  // The child is first awaited while its component is already going: it is marked as ending in
  // `ChildWait::Begin`, its body never starts, and the watcher hears false.
  leaver->last_deed = [&] { actor->Start(actor->Watch(leaver->Line("too late", 0.1f))); };
  leaver->Node().Destroy();
  Play(1);
  EXPECT_EQ(said, "false ");
}

TEST_F(RoutineTest, WaitsForTheFirstAndForAll) {
  actor->Start(actor->Race());
  Play(4);
  EXPECT_EQ(said, "first=1 b a all ");
}

TEST_F(RoutineTest, AnExceptionEndsItsOwnRoutineOnly) {
  actor->Start(actor->Watch(actor->Throw()));
  PlayFrames();
  EXPECT_EQ(said, "false ");
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("slipped"));
}

TEST_F(RoutineTest, ATaskGoesOnWhileInactiveAndTidiesUpWhenCancelled) {
  const Scope scope;
  actor->Start(actor->Chore(), scope);
  actor->Node().SetActive(false);
  Play(1.5);
  scope.Cancel();
  EXPECT_EQ(said, "half tidied ");
  Play(1);
  EXPECT_EQ(said, "half tidied ");
}

TEST_F(RoutineTest, TheTestClockStandsStillWhileAJobIsUnderWay) {
  actor->Start(actor->Line("time-out", 0.1f));
  RunJob([] { usleep(30'000); }, {this, [&] { said += "job "; }});
  Play(0.2);
  EXPECT_EQ(said, "job time-out ");
}

}  // namespace
}  // namespace velumen

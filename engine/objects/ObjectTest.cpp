/*
 * Plays small scenes on a test engine and checks how objects, components, events and frame steps
 * behave. In several tests hooks and callbacks append words to `said`, and the whole string is
 * compared, so a missing, repeated or misplaced call shows up. `PlayFrames` and `Play` move the
 * engine on; what is expected before them must happen inside the call under test.
 */
#include <gtest/gtest.h>

#include "engine/objects/SingletonComponent.h"
#include "engine/testing/EngineFixture.h"
#include "engine/time/Routine.h"

namespace velumen {
namespace {

using testing::HasSubstr;

struct Witness : Component {
  explicit Witness(std::string* said) : said(*said) {}
  void Build() override { said += "build "; }
  void OnEnable() override { said += "enable "; }
  void OnStart() override { said += "start "; }
  void OnFrame() override { said += "frame "; }
  void OnDisable() override { said += "disable "; }
  void OnDestroy() override { said += "destroy "; }
  std::string& said;
};

struct Said {
  std::string said;
};
// Bases are destroyed in reverse order, so `said` outlives the engine and a `Witness` still in the
// tree can write to it during the teardown.
struct ObjectTest : Said, EngineFixture {};

TEST_F(ObjectTest, HooksComeInOrderAndDestroyingTwiceIsHarmless) {
  const Ref<Object> object = scene->AddChild("a");
  object->Add<Witness>(&said);
  EXPECT_EQ(said, "build enable ");
  PlayFrames(2);
  // The handle reads as none after the first call, so the second goes through a plain reference.
  // That works because the memory is freed later and not inside `Destroy`.
  Object& raw = *object;
  raw.Destroy();
  raw.Destroy();
  EXPECT_EQ(said, "build enable start frame disable destroy ");
  EXPECT_FALSE(object);
  EXPECT_EQ(scene->ChildCount(), 0u);
}

TEST_F(ObjectTest, ADelayedEndLeavesItWholeUntilThen) {
  const Ref<Object> object = scene->AddChild("a");
  const Ref<Witness> witness = object->Add<Witness>(&said);
  witness->Destroy(1);
  object->Destroy(2);
  Play(0.9);
  EXPECT_TRUE(witness);
  Play(0.2);
  EXPECT_FALSE(witness);
  EXPECT_EQ(scene->Child("a"), object);
  Play(1);
  EXPECT_FALSE(object);
}

TEST_F(ObjectTest, AHandleThatIsNoneEndsItsOwnCallbackOnly) {
  const Ref<Object> object = scene->AddChild("a");
  object->Destroy();
  // The newcomer gets the slot just given back, with its round one higher. Only the round keeps
  // the old handle from reaching it.
  scene->AddChild("takes the same slot");
  Event<> event;
  event.Add(this, [&] { object->SetActive(false), said += "not reached "; });
  event.Add(this, [&] { said += "second "; });
  event.Fire();
  EXPECT_EQ(said, "second ");
  EXPECT_THAT(TakeErrors(), HasSubstr("ObjectTest.cpp"));
}

TEST_F(ObjectTest, AnEventFiresTheListAsItWasAndSkipsOwnersThatAreGone) {
  const Ref<Object> owner = scene->AddChild("a");
  Event<> event;
  event.Add(this, [&] {
    // `Replace` drops both callbacks of `this`. The first firing still says "old " from the list
    // it began with; the second says only "new ".
    event.Replace(this, [&] { said += "new "; });
    owner->Destroy();
  });
  event.Add(owner, [&] { said += "gone "; });
  event.Add(this, [&] { said += "old "; });
  event.Fire();
  event.Fire();
  EXPECT_EQ(said, "old new ");
}

TEST_F(ObjectTest, ASceneIsBuiltAfterTheStepThatAsksAndEndsTheOldOne) {
  scene->Add<Witness>(&said);
  const Ref<Object> kept = engine.Kept()->AddChild("kept");
  engine.scenes.Define("Next", [&](Object&) { said += "next "; });
  engine.time.scale = 1.5f;
  said.clear();
  engine.scenes.Load("Next");
  EXPECT_EQ(said, "");
  PlayFrames();
  EXPECT_EQ(said, "disable destroy next ");
  EXPECT_TRUE(kept);
  EXPECT_EQ(engine.time.scale, 1);
}

TEST_F(ObjectTest, MovingKeepsThePlaceOnScreenOrTheLocalValues) {
  const Ref<Object> far = scene->AddChild("far");
  far->place.SetAnchored({100, 0});
  far->place.SetScale(2);
  const Ref<Object> object = scene->AddChild("a");
  object->place.SetAnchored({20, 10});
  object->SetParent(far, Object::Keep::OnScreen);
  // The parent stands at 100 with scale 2, so (20, 10) on screen becomes ((20 - 100) / 2, 10 / 2),
  // and the scale is halved.
  EXPECT_EQ(object->place.Anchored(), (Vec2{-40, 5}));
  EXPECT_EQ(object->place.Scale(), (Vec2{0.5f, 0.5f}));
  object->SetParent(scene, Object::Keep::LocalValues, 0);
  EXPECT_EQ(object->place.World(), (Vec2{-40, 5}));
  EXPECT_EQ(object->SiblingIndex(), 0);
  EXPECT_THROW(scene->SetParent(far, Object::Keep::OnScreen), std::logic_error);
}

TEST_F(ObjectTest, ASecondSingletonTakesItsObjectAway) {
  struct Only : SingletonComponent<Only> {};
  const Ref<Only> first = scene->AddChild("first")->Add<Only>();
  // The second one ends its own object while it is being added, so `Add` returns none and one
  // child is left.
  EXPECT_FALSE(scene->AddChild("second")->Add<Only>());
  EXPECT_EQ(scene->ChildCount(), 1u);
  EXPECT_EQ(Only::Instance(), first);
  EXPECT_THAT(TakeErrors(), HasSubstr("no double instance"));
}

TEST_F(ObjectTest, TheStepsOfAFrameComeInTheirOrder) {
  struct Steps : Component {
    explicit Steps(std::string* said) : said(*said) {}
    void OnFrame() override { said += "frame "; }
    void OnAnimated() override { said += "animated "; }
    void OnFrameEnd() override { said += "end "; }
    Routine Wait() {
      co_await NextFrame();
      said += "routine ";
    }
    std::string& said;
  };
  const Ref<Steps> steps = scene->Add<Steps>(&said);
  PlayFrames();
  said.clear();
  steps->Start(steps->Wait());
  After(0, {this, [&] { said += "call "; }});
  // Added in the reverse of the expected order, so the result can only come from the steps
  // themselves.
  engine.At(Engine::Step::Drawing).Add(this, [&] { said += "drawing "; });
  engine.At(Engine::Step::Layout).Add(this, [&] { said += "layout "; });
  engine.At(Engine::Step::Input).Add(this, [&] { said += "input "; });
  engine.news.Post({this, [&] { said += "news "; }});
  PlayFrames();
  EXPECT_EQ(said, "news input frame call routine animated layout drawing end ");
}

}  // namespace
}  // namespace velumen

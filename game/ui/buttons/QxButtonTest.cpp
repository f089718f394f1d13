/*
 * Plays simulated presses on two buttons in one panel and checks how clicks, rests and the shared
 * ButtonUmpire behave. Later tests put windows and the gesture buttons on the same panel. The
 * waits are chosen around the button's own times, 0.1 s to spring back and then 0.2 s of rest:
 * 0.12 s lands in the rest, 0.35 s behind it.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Player.h"
#include "game/ui/buttons/ButtonUmpire.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/gestures/PressAndHoldButton.h"
#include "game/ui/gestures/QxButtonSlide.h"
#include "game/ui/gestures/QxDragButton.h"
#include "game/ui/gestures/SwipeMoveButton.h"

namespace velumen {
namespace {

constexpr Vec2 kA{-200, 0}, kB{200, 0};

class ButtonTest : public EngineFixture {
 protected:
  ButtonTest() {
    scene->Add<Canvas>();
    a->OnClick.Add(this, [this] { ++clicks; });
    a->OnLongClick.Add(this, [this] { ++long_clicks; });
    b->OnClick.Add(this, [this] { ++b_clicks; });
  }

  template <class Control>
  Ref<Control> Make(const char* name, Vec2 at) {
    const Ref<Object> object = panel->AddChild(name);
    object->Add<Image>();
    object->place.SetSize({180, 180});
    object->place.SetAnchored(at);
    return object->Add<Control>();
  }
  void Press(Vec2 at, int finger = 0) { input.Press(finger, at), PlayFrames(); }
  void Release(Vec2 at, int finger = 0) { input.Release(finger, at), PlayFrames(); }
  float ScaleOfA() const { return a->Node().place.Scale().x; }

  Input& input = Service<Input>();
  // Declared before `a` and `b`, because Make already uses it while they are initialized.
  Ref<Object> panel = scene->AddChild("panel");
  Ref<QxButton> a = Make<QxButton>("a", kA);
  Ref<QxButton> b = Make<QxButton>("b", kB);
  int clicks = 0, long_clicks = 0, b_clicks = 0;
};

TEST_F(ButtonTest, WhatAPressGivesDependsOnHowLongAndHowFar) {
  enum Kind { Plain, Long, Repeating };
  // The button reaches 90 from its middle: a way of 120 leaves it and gives up, while 50 and 70
  // stay on it, but only 50 is within the 60 a long press allows. Plain at 1.9 s was given up at
  // 1.8 s. Long at 3 s has fired by itself at 1 s, and the release adds nothing. The 121 of
  // Repeating include the click that the release adds.
  const struct {
    Kind kind;
    double seconds;
    float way;
    int clicks, long_clicks;
  } cases[] = {{Plain, 0.1, 0, 1, 0},      {Plain, 1.7, 0, 1, 0}, {Plain, 1.9, 0, 0, 0},
               {Plain, 0.2, 120, 0, 0},    {Long, 0.5, 0, 1, 0},  {Long, 0.95, 50, 0, 1},
               {Long, 0.95, 70, 0, 0},     {Long, 3, 0, 0, 1},    {Repeating, 0.4, 0, 1, 0},
               {Repeating, 2.5, 0, 121, 0}};
  for (const auto& test : cases) {
    SCOPED_TRACE(&test - cases);
    a->long_click = test.kind == Long;
    a->unlimited_click = test.kind == Repeating;
    clicks = long_clicks = 0;
    player::Drag(kA, kA + Vec2{test.way, 0}, test.seconds);
    // Longer than spring back and rest, so that the next case finds the button ready.
    Play(0.35);
    EXPECT_EQ(clicks, test.clicks);
    EXPECT_EQ(long_clicks, test.long_clicks);
    EXPECT_FLOAT_EQ(ScaleOfA(), 1);
    EXPECT_TRUE(ButtonUmpire::IsEnabled());
  }
}

TEST_F(ButtonTest, OnePressAtATimeAndARestAfterIt) {
  input.SetMultiTouch(true);
  // No frame is played between the two presses; the first to go down wins.
  input.Press(0, kA), Press(kB, 1);
  Play(0.2);
  EXPECT_FLOAT_EQ(ScaleOfA(), 0.95f);
  input.Release(0, kA), Release(kB, 1);
  EXPECT_EQ(std::pair(clicks, b_clicks), std::pair(1, 0));

  Play(0.12);
  player::Tap("a");
  EXPECT_EQ(clicks, 1) << "it still rests";
  Press(kB);
  // `a` is still is_pressed while it rests, so OnDisable does call GiveBack, with `b` as the
  // holder.
  a->Node().SetActive(false);
  EXPECT_FALSE(ButtonUmpire::IsEnabled()) << "the resting button has freed another's press";
  Release(kB);
  EXPECT_EQ(b_clicks, 1);
}

TEST_F(ButtonTest, OneThatIsHiddenUnderTheFingerFreesTheOthersAndWorksAgain) {
  Press(kA);
  a->Node().SetActive(false);
  EXPECT_TRUE(ButtonUmpire::IsEnabled());
  Release(kA);
  // Spring back and rest must go on while the button is inactive, or the tap below would be
  // refused.
  Play(0.35);
  a->Node().SetActive(true);
  player::Tap("a");
  EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonTest, AClickMayDestroyItsButtonOrFail) {
  // No spring back will free the umpire here, so OnDisable has to, or the tap on `b` would be
  // refused.
  a->OnClick.Add(this, [this] { a->Node().Destroy(); });
  b->OnClick.Add(this, [] { throw std::runtime_error("broken"); });
  player::Tap("a");
  player::Tap("b");
  // Just past the spring back of `b`, which must follow although its listener threw.
  Play(0.12);
  EXPECT_NE(TakeErrors(), "");
  EXPECT_EQ(b_clicks, 1);
  EXPECT_TRUE(ButtonUmpire::IsEnabled());
}

TEST_F(ButtonTest, AGroupInOneThatDoesNotAnswerLetsNoPressThrough) {
  panel->Add<CanvasGroup>()->SetInteractable(false);
  a->Node().Add<CanvasGroup>();
  player::TapAt(kA);
  EXPECT_EQ(clicks, 0);
}

TEST_F(ButtonTest, TheSkipButtonStillClicksJustAfterItGaveUp) {
  const Ref<QxButton> skip = Make<QxButtonGachaSkip>("skip", {0, 300});
  skip->OnClick.Add(this, [this] { ++clicks; });
  // It gives up at 1.8 s, is back at 1.9 s and would rest until 2.1 s, so the finger lifts during
  // the rest, when Click still accepts it.
  player::Hold("skip", 1.95);
  Play(0.5);
  EXPECT_EQ(clicks, 1);
  EXPECT_FLOAT_EQ(skip->Node().place.Scale().x, 1);
}

TEST_F(ButtonTest, AWindowTakesNoInputWhileItComesOrGoesAndCanBeUsedAgain) {
  const Ref<QxWindow> window = panel->Add<QxWindow>();
  std::string diary;
  a->OnClick.Add(this, [&] { window->Close({this, [&] { diary += "closed "; }}); });
  for (int round = 0; round < 2; ++round) {
    window->Open({this, [&] { diary += "open "; }});
    EXPECT_FALSE(player::CanTouch("a"));
    Play(0.11);
    player::Tap("a");
    EXPECT_FALSE(player::CanTouch("b"));
    Play(0.11);
    EXPECT_FALSE(panel->IsActive());
    EXPECT_EQ(panel->place.Scale(), (Vec2{1, 1}));
    EXPECT_EQ(window->WindowCanvasGroup()->Alpha(), 1);
    // Lets the rest of `a` end, since the next round taps it again.
    Play(0.25);
  }
  EXPECT_EQ(diary, "open closed open closed ");
}

TEST_F(ButtonTest, AWindowThatIsOpenedWhileItClosesStaysOpen) {
  const Ref<QxWindow> window = panel->Add<QxWindow>();
  window->Close({this, [this] { ++clicks; }});
  Play(0.05);
  window->Open();
  Play(1);
  // `clicks` counts the close callback here: it runs once even though Open came in between.
  EXPECT_EQ(clicks, 1);
  EXPECT_TRUE(player::CanTouch("a"));
  EXPECT_EQ(panel->place.Scale(), (Vec2{1, 1}));
}

TEST_F(ButtonTest, ASlideMustBeFarAndFastEnough) {
  const Ref<QxButtonSlide> slide = Make<QxButtonSlide>("slide", {0, 300});
  float seen = 0;
  slide->OnSlide.Add(this, [&](const PointerEvent& event) { seen = event.delta.x; });
  // 30 in 0.1 s is 300 a second and counts; in 0.2 s it is 150 and counts only when sensitive. 8
  // in 0.02 s is 400 a second and still tells nothing. 200 ends outside the button, which reaches
  // 90 from its middle.
  const struct {
    bool sensitive;
    float way;
    double seconds;
    float seen;
  } cases[] = {{false, -30, 0.1, 30},
               {false, -30, 0.2, 0},
               {true, -30, 0.2, 30},
               {false, 8, 0.02, 0},
               {false, 200, 0.1, 0}};
  for (const auto& test : cases) {
    seen = 0;
    slide->IsHighSensitivity = test.sensitive;
    player::Drag("slide", {test.way, 0}, test.seconds);
    Play(0.2);
    EXPECT_NEAR(seen, test.seen, 0.01) << &test - cases;
    EXPECT_FLOAT_EQ(slide->Node().place.Scale().x, 1);
  }
}

TEST_F(ButtonTest, AHoldEndsOnceWhereverTheFingerGoes) {
  Make<PressAndHoldButton>("hold", {0, 300})->OnRelease.Add(this, [this] { ++clicks; });
  player::Tap("hold");
  player::Drag("hold", {0, 200});
  EXPECT_EQ(clicks, 2);
}

TEST_F(ButtonTest, ADragButtonTellsItsDragAndStillClicks) {
  const Ref<QxDragButton> drag = Make<QxDragButton>("drag", {0, 300});
  float way = 0;
  drag->SetOnDrag({this, [&](const PointerEvent& event) { way += event.delta.x; }});
  drag->OnClick.Add(this, [this] { ++clicks; });
  // 60 stays within the 90 to the edge, so the press is not given up.
  player::Drag("drag", {60, 0}, 0.05);
  EXPECT_NEAR(way, 60, 0.01);
  EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonTest, APieceThatIsDroppedFromAFastFingerTellsWhereItLies) {
  std::vector<Vec2> told;
  const Callback<Vec2> tell{this, [&](Vec2 at) { told.push_back(at); }};
  Make<SwipeMoveButton>("piece", {0, 300})->Initialize(tell, tell);
  PlayFrames();
  Press({10, 300});
  Release({0, -400});
  // The finger is up already, so this must not carry the piece along.
  input.Move(0, {300, 300});
  EXPECT_EQ(told.size(), 1u);
  Play(1);
  ASSERT_EQ(told.size(), 2u);
  EXPECT_NEAR(told[0].x, 10, 0.01);
  EXPECT_NEAR(told[1].y, -400, 0.01);
}

}  // namespace
}  // namespace velumen

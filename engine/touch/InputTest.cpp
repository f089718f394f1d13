/*
 * Plays touches on a small tree of boxes and compares what the handlers noted with the calls
 * expected, in their order. Components write "name:what" into one shared diary, and reading it
 * through `Diary` empties it, so each check sees only what came since the last. The later tests
 * rely on game time passing between taps, measured against the limits in `StrayPresses.cpp`.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Player.h"
#include "engine/touch/Flight.h"
#include "engine/touch/Input.h"
#include "engine/touch/StrayPresses.h"

namespace velumen {
namespace {

struct Diarist : Component {
  explicit Diarist(std::string* diary) : diary(diary) {}
  void Note(const char* what) const { *diary += Node().name + ":" + what + " "; }
  std::string* diary;
};

struct Pressable : Diarist, PressHandler {
  using Diarist::Diarist;
  void OnPointerDown(const PointerEvent&) override { Note("down"); }
  void OnPointerClick(const PointerEvent&) override { Note("click"); }
  void OnPointerEnter(const PointerEvent&) override { Note("enter"); }
  void OnPointerExit(const PointerEvent&) override { Note("exit"); }
};

// Wants either the sideways drags or the others; a way as long in x as in y counts as not
// sideways.
struct Draggable : Diarist, DragHandler {
  Draggable(std::string* diary, bool sideways) : Diarist(diary), sideways(sideways) {}
  bool WantsDrag(Vec2 way) const override { return sideways == (std::abs(way.x) > std::abs(way.y)); }
  void OnBeginDrag(const PointerEvent&) override { Note("begin"); }
  void OnEndDrag(const PointerEvent&) override { Note("end"); }
  bool sideways;
};

class InputTest : public EngineFixture {
 protected:
  InputTest() {
    canvas->Add<Canvas>();
    Box(a, -100)->Add<Pressable>(&diary);
    Box(b, 100)->Add<Pressable>(&diary);
  }
  // 100 wide around `x`: `a` reaches from -150 to -50, `b` from 50 to 150, with a gap between
  // them.
  static Ref<Object> Box(Ref<Object> object, float x) {
    object->Add<Image>();
    object->place.SetSize({100, 100});
    object->place.SetAnchoredX(x);
    return object;
  }
  std::string Diary() { return std::exchange(diary, {}); }

  std::string diary;
  Input& input = Service<Input>();
  // The order matters: each of these is made from one declared above it.
  Ref<Object> canvas = scene->AddChild("canvas");
  Ref<Object> pages = canvas->AddChild("pages");
  Ref<Object> list = pages->AddChild("list");
  Ref<Object> a = list->AddChild("a");
  Ref<Object> b = list->AddChild("b");
};

TEST_F(InputTest, PressAndReleaseNeverShareAFrameAndEachPressEntersAgain) {
  // All four reports are queued at once, yet each frame below takes just one, since the next is
  // for the same finger.
  for (int tap = 0; tap < 2; ++tap) input.Press(0, {-100, 0}), input.Release(0, {-100, 0});
  for (int tap = 0; tap < 2; ++tap) {
    PlayFrames();
    EXPECT_EQ(Diary(), "a:enter a:down ");
    EXPECT_TRUE(input.WentDown() && input.IsHeld());
    PlayFrames();
    EXPECT_EQ(Diary(), "a:click a:exit ");
    EXPECT_TRUE(input.WentUp() && !input.IsHeld());
  }
}

TEST_F(InputTest, OnlyAFingerThatIsDownEnters) {
  input.Move(0, {100, 0});
  PlayFrames();
  // No click: the finger is lifted over `b`, but went down on `a`.
  player::Drag({-100, 0}, {100, 0});
  EXPECT_EQ(Diary(), "a:enter a:down a:exit b:enter b:exit ");
}

TEST_F(InputTest, ADragTakesThePressAwayAndGoesToWhoWantsItsDirection) {
  list->Add<Draggable>(&diary, false);
  pages->Add<Draggable>(&diary, true);
  // `list` and `pages` both lie above `a`. The nearer one declines a sideways way, which leaves it
  // to `pages`.
  player::Drag("a", {0, 30});
  EXPECT_EQ(Diary(), "a:enter a:down a:exit list:begin list:end ");
  player::Drag("a", {30, 0});
  EXPECT_EQ(Diary(), "a:enter a:down a:exit pages:begin pages:end ");
  // 8 is less than the default threshold of 10.
  player::Drag("a", {0, 8});
  EXPECT_EQ(Diary(), "a:enter a:down a:click a:exit ") << "a trembling finger still taps";
}

TEST_F(InputTest, TheNearestHandlerAboveTheTopGraphicGetsIt) {
  // The icon has a graphic but no handler, so the press climbs to `a`.
  Box(a->AddChild("icon"), 0);
  player::Tap("a/icon");
  EXPECT_EQ(Diary(), "a:enter a:down a:click a:exit ");
  // This one covers `a` and has no handler above it either: it swallows the touch.
  Box(canvas->AddChild("curtain"), -100);
  EXPECT_THROW(player::Tap("a"), std::runtime_error);
  player::TapAt({-100, 0});
  EXPECT_EQ(Diary(), "");
}

TEST_F(InputTest, ASecondFingerCountsOnlyWhereASceneAskedForIt) {
  const auto both = [&] {
    // One frame takes all three: the presses are of different fingers, and a cancel does not count
    // as a change. It lifts the second finger first, hence `b:exit` before `a:exit`, and no click.
    input.Press(0, {-100, 0}), input.Press(1, {100, 0}), input.CancelTouches();
    PlayFrames();
    return Diary();
  };
  EXPECT_EQ(both(), "a:enter a:down a:exit ");
  input.SetMultiTouch(true);
  EXPECT_EQ(both(), "a:enter a:down b:enter b:down b:exit a:exit ");
  engine.scenes.Load("Test");
  PlayFrames();
  EXPECT_FALSE(input.IsMultiTouch());
}

TEST_F(InputTest, AControlMayGoUnderTheFinger) {
  list->Add<Draggable>(&diary, false);
  input.Press(0, {-100, 0}), input.Move(0, {-100, 40});
  PlayFrames();
  Diary();
  // `a` goes with it, so the finger's references to what it hit and what it drags are empty, and
  // neither the movement nor the end of the drag finds anybody to tell.
  list->Destroy();
  input.Move(0, {-100, 60}), input.Release(0, {-100, 60});
  PlayFrames();
  EXPECT_EQ(Diary(), "");
}

TEST_F(InputTest, ATapMeantForWhatLayThereBeforePressesNothing) {
  const struct {
    double pause;
    float way;
    // The window has to lie there for 0.3 s before a finger that comes back within 48 may press
    // it. So 0.15 and 0.25 s are too soon, 0.4 s is enough, and a tap 90 away counts at once.
    bool presses;
  } cases[] = {{0.15, 0, false}, {0.25, 30, false}, {0.15, 90, true}, {0.4, 0, true}};
  for (const auto& test : cases) {
    SCOPED_TRACE(&test - cases);
    player::Tap("a");
    const Ref<Object> window = Box(canvas->AddChild("window"), 0);
    window->place.SetSize({600, 600});
    window->Add<Pressable>(&diary);
    Play(test.pause);
    Diary();
    player::TapAt({-100 + test.way, 0});
    EXPECT_EQ(Diary() != "", test.presses);

    Play(0.5);
    player::TapAt({-100, 0});
    EXPECT_NE(Diary(), "");
    window->Destroy();
    Play(0.15);
    player::TapAt({-100, 0});
    EXPECT_EQ(Diary(), "") << "two taps on what closes the window press what lay below it";
    Play(0.5);
  }
  player::Tap("a");
  // Longer than the 0.8 s after which a spot is forgotten, so 0.2 s in sight will do for the next
  // box.
  Play(1);
  Diary();
  Box(canvas->AddChild("expected"), -100)->Add<Pressable>(&diary);
  Play(0.2);
  player::TapAt({-100, 0});
  EXPECT_NE(Diary(), "") << "he has waited for it";

  Play(1);
  Box(canvas->AddChild("neighbour"), 0)->Add<Pressable>(&diary);
  // -60 still lies on the box around -100, and -40 on the neighbour. What was pressed first is
  // still in its place, so the second tap is no stray.
  player::TapAt({-60, 0});
  Diary();
  player::TapAt({-40, 0});
  EXPECT_NE(Diary(), "") << "it has been there all along";

  // It reaches from 230 to 330, and `next` from 130 to 230. The second tap is only 20 from the
  // first, whose own place is empty by now.
  const Ref<Object> closed = Box(canvas->AddChild("closed"), 280);
  closed->Add<Pressable>(&diary);
  player::TapAt({240, 0});
  closed->Destroy();
  Box(canvas->AddChild("next"), 180)->Add<Pressable>(&diary);
  Play(0.1);
  Diary();
  player::TapAt({220, 0});
  EXPECT_EQ(Diary(), "") << "nothing lies where he pressed, but this has only just come beside it";
}

TEST_F(InputTest, NobodyClosesAWindowThatHasOnlyJustCome) {
  const auto open = [this] {
    const Ref<Object> curtain = Box(canvas->AddChild("curtain"), 0);
    curtain->place.SetSize({600, 600});
    curtain->Add<Pressable>(&diary);
    curtain->Add<ClosesWindow>();
    return curtain;
  };
  const auto closes = [this](double after, float x) {
    Play(after);
    Diary();
    player::TapAt({x, 0});
    return Diary() != "";
  };
  const Ref<Object> first = open();
  // A window counts as unread for 0.7 s, wherever the tap falls. The next 0.2 s, with the frames
  // of this tap, take it past that.
  EXPECT_FALSE(closes(0.5, 100)) << "he meant what lies below it";
  EXPECT_TRUE(closes(0.2, 100));

  const Ref<Object> second = open();
  EXPECT_TRUE(closes(1, -100));
  second->Destroy();
  EXPECT_TRUE(closes(0.4, -100)) << "he had read the first before the second came";

  first->SetActive(false);
  // `shown_at` is set in `OnStart`, so hiding the window and showing it again does not make it
  // unread.
  Play(0.5);
  first->SetActive(true);
  EXPECT_TRUE(closes(0.1, 100));
}

TEST_F(InputTest, WhoTapsThroughAPageHasToLookUpBeforeHePressesWhatComesAfterIt) {
  const auto tap = [&](int times) {
    for (int i = 0; i < times; ++i) player::TapAt({-100, 0}), Play(0.3);
    return Diary();
  };
  const std::string pressed = "a:enter a:down a:click a:exit ";
  const auto read = [&] {
    const Ref<Object> page = Box(a->AddChild("page"), 0);
    page->Add<Pressable>(&diary);
    page->Add<TakesEveryPress>();
    // `page` is a child of `a`, so a press on it enters both, the nearer first, but only `page` is
    // pressed.
    const std::string once = "page:enter a:enter page:down page:click page:exit a:exit ";
    EXPECT_EQ(tap(2), once + once);
    page->Destroy();
    PlayFrames();
  };
  read();
  EXPECT_EQ(tap(2), "");
  // With the 0.3 s that `tap` plays at its end, the finger has rested for more than the 0.5 s that
  // count as a pause; then 0.3 s in sight are enough.
  Play(0.3);
  EXPECT_EQ(tap(1), pressed) << "he has paused";
  read();
  // Taps some 0.3 s apart never let him pause, so `a` needs 1.5 s in sight. The fifth comes at
  // about 1.2 s, the sixth after the limit.
  EXPECT_EQ(tap(5), "");
  EXPECT_EQ(tap(1), pressed) << "he taps on, but must have seen it by now";
  read();
  a->SetActive(false);
  // Taps on nothing still keep the spot alive, and the time in sight starts anew once `a` is back.
  tap(2);
  a->SetActive(true);
  PlayFrames();
  EXPECT_EQ(tap(2), "") << "he has tapped on while something loaded";
}

TEST_F(InputTest, ADragThatEndsInFullFlightTellsHowFast) {
  struct Flicked : Component, DragHandler {
    void OnDrag(const PointerEvent& event) override { flight.Follow(event); }
    void OnEndDrag(const PointerEvent&) override { last = flight.AtEnd(); }
    Flight flight;
    Vec2 last;
  };
  const Ref<Flicked> flicked = list->Add<Flicked>();
  // 60 in 0.1 s is 10 for each of six frames, and `AtEnd` gives the last of these steps.
  player::Drag("a", {60, 0}, 0.1);
  EXPECT_NEAR(flicked->last.x, 10, 0.01);
  // 0.2 s of rest is far more than the two frames that `AtEnd` allows.
  player::Drag("a", {60, 0}, 0.1, 0.2);
  EXPECT_EQ(flicked->last.x, 0) << "the finger rested before it was lifted";
}

}  // namespace
}  // namespace velumen

/*
 * Plays guided and text tutorials over a small screen and checks them as a player would see them:
 * by taps, by what can be touched and by where the controls hang. Time moves on just through Play,
 * so the waits are chosen from the speeds and fades of the tutorial code. Callbacks write their
 * names into `noted`, which shows both that they ran and in which order. A tutorial's Ref reads as
 * false once it has gone, and the tests use this to see it close.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/text/Label.h"
#include "game/testing/GameFixture.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

using Status = TutorialOverlay::Status;
using testing::ElementsAre;

class TutorialTest : public GameFixture {
 protected:
  /// A player's tap on nothing in particular.
  void TapScreen() {
    player::TapAt({0, 600});
    // Longer than the closing fade of 0.3 s, so a tap that closes a tutorial without a guide has
    // taken full effect on return.
    Play(0.35);
  }
  Callback<> Note(std::string what) {
    return {this, [this, what] { noted.push_back(what); }};
  }

  Ref<Object> screen = Instantiate("TutorialsShowing", scene);
  Ref<Object> button = screen->Child("goOn");
  Ref<Object> other = screen->Child("other");
  std::vector<std::string> noted;
};

class GuidedTutorialTest : public TutorialTest {
 protected:
  // Gives an empty Ref if no tutorial came of the steps, as with an empty list.
  Ref<MiniTutorialController> Begin(std::vector<MiniTutorialController::Info> steps) {
    DataManager::InitTutorialController(MissionCharaId{24}, std::move(steps), scene);
    return MiniTutorialController::Instance();
  }
  static Vec2 Guide() { return player::Find("mission_chara_24")->place.Local(); }
};

TEST_F(GuidedTutorialTest, TheGuideWalksInSpeaksAndRunsOff) {
  const std::string line(60, 'a');
  const auto tutorial = Begin({{.serifu = line,
                                .show_curtain = false,
                                .mini_pos = {200, -450},
                                .close_callback = Note("closing"),
                                .destroy_callback = Note("gone")}});
  Play(1.15);
  // The guide waits 0.15 s and then walks for 1 s at 300 units a second, from -560 to about -260.
  // The tolerance of 25 units allows for some 0.08 s of loading and frames.
  EXPECT_NEAR(Guide().x, -560 + 300, 25);
  TapScreen();  // too early to count
  // The way of 760 units takes 2.53 s, and 2.68 s with the delay. With the tap's 0.35 s, 2.85 s
  // have passed after this.
  Play(1.35);
  EXPECT_EQ(Guide(), Vec2(200, -450));
  EXPECT_EQ(player::Find("bubble")->place.Anchored(), Vec2(65, -15));

  const Ref<Label> text = player::Find("serifu")->Find<Label>();
  // Sixty letters are enough for the line to be still typing here, so the next tap completes it
  // and does not end the step.
  EXPECT_LT(text->ShownCharacters(), 30);
  TapScreen();
  EXPECT_EQ(text->ShownCharacters(), 60);
  EXPECT_EQ(tutorial->GetStatus(), Status::Ready);

  TapScreen();
  // The tap has begun the closing already; calling it again must not note "closing" twice.
  tutorial->CloseWin();
  EXPECT_THAT(noted, ElementsAre("closing"));
  Play(0.4);
  // The second callback comes later than the first, when the guide has had time to run off.
  EXPECT_THAT(noted, ElementsAre("closing", "gone"));
  EXPECT_FALSE(tutorial);
  EXPECT_TRUE(player::CanTouch("other"));
}

TEST_F(GuidedTutorialTest, ARestrictedStepWaitsForItsControlAndPutsItBack) {
  // Kept to show that the control returns to its old place among its siblings, not just to its
  // parent.
  const int place = other->SiblingIndex();
  const auto tutorial = Begin({{.highlight_images = {other}, .restrict_tap_highlight = true},
                               {.highlight_images = {button}, .return_images = {other}}});
  // Stands in for a feature, which moves the tutorial on when its own button is used.
  other->Find<QxButton>()->OnClick.Add(tutorial, [&] { tutorial->SkipToNextPass(); });
  Play(1);
  TapScreen();
  // With the restriction, a tap beside the control leaves the step as it is.
  EXPECT_EQ(tutorial->Index(), 0);
  EXPECT_FALSE(player::CanTouch("goOn"));

  player::Tap("other");
  Play(0.5);
  EXPECT_EQ(other->Parent(), screen);
  EXPECT_EQ(other->SiblingIndex(), place);
  EXPECT_EQ(other->place.Scale(), Vec2(1, 1));  // it was put back while it was pressed
  EXPECT_EQ(button->Parent(), tutorial->GetHighLightParentTransform());
  EXPECT_FALSE(player::CanTouch("goOn"));  // only shown
  // This step is not restricted, so a tap anywhere ends it, and its control goes back as the
  // tutorial closes.
  TapScreen();
  EXPECT_EQ(button->Parent(), screen);
}

TEST_F(GuidedTutorialTest, FinalStepsComeBehindAllThatIsAdded) {
  const auto step = [&](std::string name) {
    // Such a step needs no tap, so the whole list runs through by itself.
    return MiniTutorialController::Info{.end_auto_next_pass = true, .pass_start_callback = Note(name)};
  };
  const auto tutorial = Begin({step("first")});
  tutorial->AddFinalInfo({step("final")});
  // Added after the final step and yet played before it.
  tutorial->AddInfo({step("added")});
  Play(1.5);
  EXPECT_THAT(noted, ElementsAre("first", "added", "final"));
  EXPECT_FALSE(tutorial);
}

TEST_F(GuidedTutorialTest, AStepThatIsLeftEarlyDoesNotDisturbTheNext) {
  const auto tutorial = Begin({{.mini_pos = {0, -450}, .highlight_images = {other}},
                               {.highlight_images = {button}, .restrict_tap_highlight = true}});
  // The walk to x = 0 takes about 2 s, so the step is left in the middle of its set-up. The 3 s
  // that follow are long enough for anything left over from it to show.
  Play(0.6);
  tutorial->SkipToNextPass();
  Play(3);
  EXPECT_EQ(tutorial->GetStatus(), Status::Doing);
  EXPECT_EQ(other->Parent(), screen);
  EXPECT_TRUE(player::CanTouch("goOn"));
}

TEST_F(GuidedTutorialTest, ANewOneTakesOverWhileTheOldGuideLeaves) {
  // The guide has just 60 units to walk and is in place after about 0.35 s. Running off from there
  // takes far longer: 1100 units at 640 a second, about 1.7 s.
  const auto old =
      Begin({{.mini_pos = {-500, 0}, .highlight_images = {button}, .destroy_callback = Note("gone")}});
  Play(1);
  const Ref<Object> old_object = &old->Node();
  // Both tutorials use the same button, so the old one must hand it back before the new one lifts
  // it.
  const auto next = Begin({{.highlight_images = {button}, .restrict_tap_highlight = true}});
  // The old controller is gone for its users at once, while its object lives on until the guide
  // has left.
  EXPECT_FALSE(old);
  Play(0.5);
  EXPECT_TRUE(player::CanTouch("goOn"));
  Play(2);
  EXPECT_FALSE(old_object);
  EXPECT_THAT(noted, ElementsAre("gone"));
  // The end of the old tutorial must not pull the button out of the new one's highlights.
  EXPECT_EQ(button->Parent(), next->GetHighLightParentTransform());
}

TEST_F(GuidedTutorialTest, GoesOnWithoutAGuideThatTheServerLacks) {
  // The failure lasts for the whole test, so trying again does not bring the guide either.
  server.Fail({.how = Failure::Http, .path = "mission_chara_24", .code = 404, .times = Failure::kAlways});
  const auto tutorial =
      Begin({{.serifu = "hello", .animation = MiniKyaraAnimation::win, .mini_pos = {0, -450}}});
  Play(1.5);
  // The bubble has faded in fully although no guide stands beside it.
  EXPECT_EQ(player::Find("bubble")->Find<CanvasGroup>()->Alpha(), 1);
  TapScreen();
  EXPECT_FALSE(tutorial);
}

TEST_F(GuidedTutorialTest, WithoutStepsNothingIsLoaded) {
  EXPECT_FALSE(Begin({}));
  Play(0.1);
  // The character's file must not be asked for when there is nothing to tell.
  EXPECT_TRUE(server.Requests("mission_chara_24").empty());
}

TEST_F(TutorialTest, TextsChangeWithEachTapAndTheLastStepCloses) {
  DataManager::InitTutorialController(
      {{.text = {"one", "", "three"}, .text_pos = {{0, 10}, {0, 20}, {0, 30}}, .highlight_images = {button}},
       {.point_pos = {{0, 0}}, .return_all_images = true},
       {.text = {"last"},
        .close_end = true,
        .click_callback = Note("stands"),
        .start_callback = Note("starts")}},
      scene);
  const auto tutorial = TextTutorialController::Instance();
  const Ref<Object> texts = player::Find("texts");
  Play(0.8);
  // The empty second text makes no child, but the third keeps its own place, (0, 30), and does not
  // move up to (0, 20).
  ASSERT_EQ(texts->ChildCount(), 2u);
  EXPECT_EQ(texts->Child(1)->FindBelow<Label>()->Text(), "three");
  EXPECT_EQ(texts->Child(1)->place.Anchored(), Vec2(0, 30));
  EXPECT_NE(button->Parent(), screen);

  TapScreen();
  // The second step has no images of its own; `return_all_images` brings back those of the first.
  EXPECT_EQ(button->Parent(), screen);
  EXPECT_EQ(texts->Find<CanvasGroup>()->Alpha(), 0);

  TapScreen();
  Play(0.5);
  // The start callback runs before the tap's, whatever their order in the list above.
  EXPECT_THAT(noted, ElementsAre("starts", "stands"));
  EXPECT_FALSE(tutorial);
}

TEST_F(TutorialTest, TextsMayFollowOthersThatStillFadeOut) {
  DataManager::InitTutorialController({{.text = {"old"}}}, scene);
  Play(1);
  TextTutorialController::Instance()->CloseWin();
  // The old texts need 0.3 s to fade out, so for a moment both tutorials exist. After 1 s a search
  // by name must find the new ones.
  DataManager::InitTutorialController({{.text = {"new"}}}, scene);
  Play(1);
  EXPECT_EQ(player::Find("texts")->FindBelow<Label>()->Text(), "new");
}

}  // namespace
}  // namespace velumen

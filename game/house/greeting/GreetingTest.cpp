/*
 * Checks the greeting's rules on their own with scripted draws, then plays whole greetings in the
 * house through taps on named controls. The played tests cover the three ways to the end: by
 * touch, by itself and by skipping. Each finishes with `Ends`, which asks that the house is usable
 * again.
 */
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/house/greeting/GreetingCommentController.h"
#include "game/house/greeting/GreetingRules.h"
#include "game/house/greeting/MagicalHouseMenuController.h"
#include "game/house/testing/HouseFixture.h"
#include "game/story/chat/LogBlockController.h"
#include "game/story/chat/StoryLogWindow.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

TEST(GreetingRules, TheDrawIsAsFineAsItsPercent) {
  Dice dice;
  // The draws lie on both sides of the limit: at 10 percent 9 greets and 10 doesn't, at 12.5
  // percent 124 and 125 do the same on the finer scale.
  for (const auto& [percent, draw, greets] : {std::tuple{10.f, 9, true},
                                              {10, 10, false},
                                              {12.5f, 124, true},
                                              {12.5f, 125, false},
                                              {100, 99, true}}) {
    dice.Script({draw});
    EXPECT_EQ(CheckShowGreeting(percent, dice), greets) << percent << " " << draw;
  }
}

// Takes the first and last hour of morning (71) and noon (72); 4 and 18 show that night (73) lies
// on both sides of the day.
TEST(GreetingRules, TheVoiceGoesByTheHour) {
  for (const auto& [hour, type] : {std::pair{4, 73}, {5, 71}, {10, 71}, {11, 72}, {17, 72}, {18, 73}})
    EXPECT_EQ(GreetingVoiceType(hour), VoiceType{type}) << hour;
}

class GreetingTest : public HouseFixture {
 protected:
  GreetingTest() { EnterHouse(100); }
  static Ref<GreetingCommentController> Greeting() { return GreetingCommentController::Instance(); }
  // The greeting must be gone within the time given, the house's button free to touch, and no
  // voice left playing.
  bool Ends() {
    return PlayUntil([] { return !Greeting(); }, 20) && player::CanTouch("cookingButton") && Voice().empty();
  }
};

TEST_F(GreetingTest, TouchesCompleteTheLineThenLeaveItsVoiceThenEndIt) {
  const Ref<Label> line = Greeting()->Node().Child("chat/canvasGroup/chat_box")->Find<Label>();
  // The line must still be typing, or the next tap would prove nothing.
  ASSERT_LT(line->ShownCharacters(), line->CharacterCount());
  // The prefix fits 71, 72 and 73 alike, so the test doesn't depend on the hour at which it runs.
  EXPECT_TRUE(Voice().starts_with("voice_22_7"));
  Tap("greetingTouch");
  EXPECT_EQ(line->ShownCharacters(), line->CharacterCount());
  // `PlayWaitChat` logs the line after the voice and its closing pause, so this time has to pass
  // before the log is counted below.
  Play(6);

  Tap("chatOffButton");
  Tap("greetingTouch");  // only brings the box back
  Tap("menuButton");
  Tap("logButton");
  EXPECT_EQ(Greeting()->menuController->logWindow->Lines().size(), 1u);
  EXPECT_TRUE(Greeting()->Node().FindBelow<LogBlockController>());
  Tap("closeButton");
  Tap("greetingTouch");
  EXPECT_TRUE(Ends());
}

TEST_F(GreetingTest, GoesOnByItselfUntilTheOptionsAreOpened) {
  Tap("menuButton");
  player::Tap("autoButton");
  Greeting()->Node().Child("menu/entries/optionButton")->Find<QxButton>()->OnClick.Fire();
  // Had the greeting still been going on by itself, it would end after its voice and a short
  // pause; that it is still there shows that opening the options stopped this.
  Play(10);
  Tap("cancelButton");
  ASSERT_TRUE(Greeting());
  Tap("menuButton");
  Tap("autoButton");
  EXPECT_TRUE(Ends());
}

// Skipping takes effect once the dialog is answered, and then neither the voice nor a touch is
// waited for.
TEST_F(GreetingTest, IsSkippedAfterAQuestion) {
  Tap("menuButton");
  Tap("skipButton");
  PressDialog(2);
  EXPECT_TRUE(Ends());
}

}  // namespace
}  // namespace velumen

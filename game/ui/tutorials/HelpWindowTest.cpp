/*
 * Plays the help slides as a player would: it opens a topic, taps, swipes or presses a key, lets
 * time run with `Play`, then reads the page text and the controls that can be touched. `ended`
 * counts the calls of the closing callback, so a missing or a doubled call shows up. The last two
 * tests fill the tables with rows and ask `HelpSlides` for the names as well.
 */
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/Overlay.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/home/HelpWindowTable.h"
#include "game/data/tables/testing/Tables.h"
#include "game/testing/GameFixture.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/SlideWinController.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Util::HelpType;

class HelpWindowTest : public GameFixture {
 protected:
  static bool IsOpen() { return DataManager::Overlay()->ChildCount() > 0; }
  static std::string Slide() { return std::string(player::Find("slide")->Find<Image>()->GetSprite().Name()); }
  static std::string Page() { return player::Find("pageCount")->Find<Label>()->Text(); }
  void Swipe(float by) {
    player::Drag("slide", {by, 0});
    Play(0.5);
  }
  void TapBeside() {
    player::TapAt({-340, -620});
    Play(0.4);
  }

  int ended = 0;
  Callback<> end{this, [this] { ++ended; }};
};

TEST_F(HelpWindowTest, FirstTimeHelpIsReadToTheLastSlide) {
  Util::OpenHelpWindow(HelpType::Tutorial, end, /*close_button_active=*/false);
  Play(0.3);
  Swipe(200);
  EXPECT_EQ(Page(), "1 / 3");
  EXPECT_FALSE(player::CanTouch("previous"));

  player::Tap("next");
  Play(0.5);
  EXPECT_EQ(Page(), "2 / 3");
  EXPECT_EQ(Slide(), "help_kyousei_2");
  EXPECT_FALSE(player::CanTouch("closeButton"));
  // The close button is still hidden on the second of three slides, and the curtain obeys the same
  // condition, so this tap must do nothing.
  TapBeside();
  ASSERT_TRUE(IsOpen());

  Swipe(-200);
  EXPECT_TRUE(player::CanTouch("closeButton"));
  EXPECT_FALSE(player::CanTouch("next"));
  Swipe(-200);
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(ended, 1);
}

TEST_F(HelpWindowTest, ASingleSlideIsNotSwipedAwayButClosesByKeyAndCurtain) {
  Util::OpenHelpWindow(HelpType::StampRally, end);
  Play(0.3);
  Swipe(-200);
  ASSERT_TRUE(IsOpen());
  player::PressKey(Key::Back);
  Play(0.3);
  EXPECT_EQ(ended, 1);

  Util::OpenHelpWindow(HelpType::StampRally, end);
  Play(1);
  TapBeside();
  EXPECT_EQ(ended, 2);
  EXPECT_FALSE(IsOpen());
}

TEST_F(HelpWindowTest, SlidesThatTheServerLacksCanBePagedPast) {
  server.Fail({.how = Failure::Http, .path = "help_phonograph", .code = 404, .times = Failure::kAlways});
  Util::OpenHelpWindow(HelpType::Phonograph, end, /*close_button_active=*/false);
  Play(0.3);
  player::Tap("next");
  Play(0.5);
  // The button appears only on the last slide here, so this tap also proves that paging got past
  // the failed pictures.
  player::Tap("closeButton");
  Play(0.3);
  EXPECT_EQ(ended, 1);
}

TEST_F(HelpWindowTest, WithNothingToShowTheCallerGoesOn) {
  Util::OpenHelpWindow(HelpWindowId{999}, end);
  // No time has been played yet: `end` ran inside the call.
  EXPECT_EQ(ended, 1);
  Util::OpenHelpWindow(HelpType::HomeLogin, end);
  EXPECT_FALSE(player::CanTouch("curtain"));
  Play(0.2);
  EXPECT_EQ(ended, 2);
  EXPECT_FALSE(IsOpen());
}

TEST_F(HelpWindowTest, TopicsOfTheTableGoByTheirNumbers) {
  // The rows are out of order and the third column sorts them. The last column marks the slides of
  // the forced help, so topic 7 has three slides in full and two with `only_help_kyousei`.
  SetRows<HelpWindowTable>("7,1,3,help_af_2,1\n7,1,1,help_af_1,1\n8,1,1,other,1\n7,1,2,help_story_1,0");
  EXPECT_THAT(Util::HelpSlides(HelpWindowId{7}, false),
              ElementsAre("help_af_1", "help_story_1", "help_af_2"));

  Util::OpenHelpWindow(HelpWindowId{7}, end, true, CommonSE::tap, CommonSE::cancel,
                       /*only_help_kyousei=*/true);
  Play(0.3);
  EXPECT_EQ(Page(), "1 / 2");
  // The forced help overrides the `true` passed for the close button.
  EXPECT_FALSE(player::CanTouch("closeButton"));
}

TEST_F(HelpWindowTest, EventTopicsFollowTheEvent) {
  // The 2 gives the names 1 to 2 for `Event`, while `5#2` lists the numbers for `EventTop` in that
  // order.
  SetRows<EventTable>("77,1,x,2026-01-01,2026-01-01,2026-01-02,,2,5#2");
  SetRows<MultipleReplayDataTable>("4,1,77,x,,,2#9#0");
  SetRows<MultipleReplayHelpTable>("4,1,,a\n4,1,,b\n5,1,,other");
  const Util::HelpEvent event{EventId{77}}, replay{EventId{80}, true, MultipleReplayEventId{4}};

  EXPECT_THAT(HelpSlides(HelpType::Event, event), ElementsAre("help_ev_77_1", "help_ev_77_2"));
  EXPECT_THAT(HelpSlides(HelpType::EventTop, event), ElementsAre("help_ev_77_5", "help_ev_77_2"));
  EXPECT_THAT(HelpSlides(HelpType::Event, replay), ElementsAre("a", "b"));
  // Of `2#9#0` only 2 has a row in replay 4, its second; 9 and 0 are passed over.
  EXPECT_THAT(HelpSlides(HelpType::EventTop, replay), ElementsAre("b"));
  EXPECT_THAT(HelpSlides(HelpType::Event, {}), IsEmpty());
}

}  // namespace
}  // namespace velumen

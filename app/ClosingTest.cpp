/*
 * Taps its way from home to a change, closes the program and checks that the change can still be
 * read. Each Change carries its path of buttons and a function that reads the state as a number,
 * so one parameterized test serves them all. Two further tests use the card's change to look at
 * the closing itself: what it sends once the server's day has moved on, and how long it takes when
 * the server is silent.
 */
#include "engine/window/SeeOff.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/player/daily/FriendInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/home/testing/HomeFixture.h"
#include "game/workbench/Visit.h"

namespace velumen {
namespace {

using namespace DataManager;

/// What a player changes on his way from home before he closes the program.
struct Change {
  const char* name;
  std::vector<const char*> taps;
  // Read before the taps and after the close. Only a difference counts, so a count, a flag or a
  // row id will do.
  std::function<int()> state;
};

// GoogleTest finds this by the namespace of Change and prints the name where it would otherwise
// print raw bytes.
void PrintTo(const Change& change, std::ostream* out) { *out << change.name; }

// Counts the locked cards of the whole collection, so it need not know which card the path opens.
const Change kLocked{"card", {"screenButton2", "allViewButton", "cardButton", "lock"}, [] {
                       return static_cast<int>(std::ranges::count_if(
                           my_card().GetAll(), [](const auto& card) { return card->lock_; }));
                     }};

class ClosingTest : public HomeFixture {
 protected:
  ClosingTest() {
    Prepare();
    answer = nullptr;
    EnterHome();
  }
  void Make(const Change& change) {
    for (const char* button : change.taps) {
      // A button out of reach ends only this function: the caller goes on, with the test already
      // marked as failed.
      ASSERT_TRUE(PlayUntil([&] { return player::CanTouch(button); }, 5)) << button << ButtonsInReach();
      Tap(button);
    }
  }
};

class EachChangeTest : public ClosingTest, public testing::WithParamInterface<Change> {};

TEST_P(EachChangeTest, IsThereAtTheNextStart) {
  const int before = GetParam().state();
  Make(GetParam());
  CloseProgram();
  EXPECT_NE(GetParam().state(), before);
}

// The numbers in a path and in its reader belong together: mini24 is tapped and card 24 is read.
// The names become part of the test names, so they must be unique and made of letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(
    Closing, EachChangeTest,
    testing::Values(kLocked,
                    Change{"mini",
                           {"screenButton2", "viewTab1", "allViewButton", "mini24", "lockButton"},
                           [] { return my_mini().GetCardInfo(24)->lock_; }},
                    Change{"trainingParty",
                           {"screenButton2", "henseiButton", "clearButton", "button2"},
                           [] { return my_card_parties().GetCardInfo(1).cards_row_ids[0]; }},
                    Change{"missionParty",
                           {"screenButton2", "viewTab1", "henseiButton", "clearButton", "button2"},
                           [] { return my_mini_parties().GetPartyRowId(1, 0); }},
                    Change{"friend",
                           {"screenButton4", "menuFriends", "unfollowButton"},
                           [] { return friend_info().GetCurrentFollowNum(); }},
                    Change{"story",
                           {"screenButton1", "mainStory", "part1", "entry2", "entry4", "entry5",
                            "episode62/heart"},
                           [] { return scenario_favorites_info().HasHeart(StoryType::MainStory, 62); }}),
    [](const auto& each) { return each.param.name; });

TEST_F(ClosingTest, ANewDayHoldsNothingBack) {
  Make(kLocked);
  SetServerTime(GetAcutalServerTime().AddDays(1));
  SeeOff();
  EXPECT_EQ(server.Requests("game/trainingPartyUpdate").size(), 1u);
}

TEST_F(ClosingTest, ASilentServerHoldsNobodyUp) {
  Make(kLocked);
  // Set after the taps, so that home is entered and the card locked with a server that answers.
  server.Fail({.how = Failure::Silence, .path = "game/trainingPartyUpdate"});
  const auto begin = std::chrono::steady_clock::now();
  SeeOff(0.1);
  EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(10));
}

}  // namespace
}  // namespace velumen

/*
 * Plays the tower event through the real screens in three scripted stretches: a sample account
 * that climbs to the top, a new player who is turned away at the doors, and the hour in which the
 * event closes. Each stretch binds a name, and where needed a start or a date, to one of the
 * walking functions. The walks tap buttons by name, mark stations with See, and compare the game's
 * state with the server's through BooksDisagree. Help that opens by itself lies over the buttons,
 * so a walk reads it to the end before it goes on.
 */
#include "game/core/preferences/Preferences.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/rovora/climbing/ClimbWalk.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/workbench/Books.h"
#include "game/workbench/SampleGame.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// Help that opens by itself has to be read to its last page.
bool ReadTowerHelp(Visit& visit) { return visit.TapAny({"next"}) || visit.TapAny({"closeButton"}); }

// The two conditions must stand before ReadTowerHelp, because that call already taps: "next" and
// "closeButton" are common names, and without the conditions the guide would press them on other
// screens too.
const Visit::Guide tower_help_guide([](Visit& visit) {
  return RovoraEventManager::Instance() && player::CanTouch("slide") && ReadTowerHelp(visit);
});

// A round that has turned a page counts as not ready, even if the button can be touched, so the
// wait ends only in a round that finds no help left. Without the pause, a button that is touchable
// at once could end the wait before the help has opened.
void ReadHelpUntil(Visit& visit, const char* button) {
  visit.Pause(2);
  visit.WaitUntil(button, [&] { return !ReadTowerHelp(visit) && player::CanTouch(button); });
}

/// From home into a climb, and back from its top.
void WalkIntoTower(Visit& visit) {
  visit.Tap("eventButton");
  ReadHelpUntil(visit, "ordealRoomButton");
  visit.See("top");
  visit.Tap("rewardListButton");
  visit.See("rewards");
  visit.Tap("tab0");
  visit.See("tasks");
  visit.Back();
  for (const char* button : {"keyExchangeButton", "plusButton", "goButton", "goButton"}) visit.Tap(button);
  visit.See("keys");
  visit.Tap("okButton");

  visit.Tap("ordealRoomButton");
  ReadHelpUntil(visit, "challengeButton");
  visit.Pause(6);  // two doors have opened
  visit.See("doors");
  for (const char* button : {"cursor0", "cursor0", "partySelectButton", "autoWindowButton", "goButton"})
    visit.Tap(button);
  visit.See("party");
  visit.Back();
  visit.Tap("challengeButton");
  visit.Tap("rateTab1");
  visit.See("entry");
  // The books are compared after the key exchange and before the climb starts, so a difference
  // found here comes from the exchange or the doors, not from the climb.
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
  visit.Tap("startButton");
  visit.Tap("goButton");
  // Read before WalkUpTower, while the climb still stands on its first floor.
  const RovoraInfo& tower = DataManager::rovora_info();
  visit.Expect(tower.playDungeonId == DungeonId{1} && tower.useKeyId == 2,
               "the first floor, with twice the keys");
  visit.Expect(WalkUpTower(visit), "the sample account gets to the top");
}

/// With one mini character and no key: every door tells him what he lacks.
void MeetTowerAsNewPlayer(Visit& visit) {
  Service<SampleGame>().SkipFirstVisits();  // events wait for the guides of training and missions
  // Deleted after SkipFirstVisits and before the event is opened, because this walk waits for the
  // prologue that belongs to a first entry.
  Util::Delete(PPKeys::EVENT_TOP_ENTER);
  visit.Tap("eventButton");
  visit.WaitUntil("the prologue", [] { return Visit::IsIn("Story"); });
  // Each round does one thing at most: it follows a guide, or else presses "button2", and only
  // when neither was there does it look for the tower's button.
  visit.WaitUntil("the tower", [&] {
    return !visit.FollowGuide() && !visit.TapAny({"button2"}) && player::CanTouch("ordealRoomButton");
  });
  ReadHelpUntil(visit, "ordealRoomButton");
  visit.See("top");
  visit.Expect(visit.Server().Requests("game/rovoraInfo").size() == 2, "the prologue has come once");
  visit.Tap("ordealRoomButton");
  ReadHelpUntil(visit, "challengeButton");
  visit.See("doors");
  visit.Tap("challengeButton");
  visit.See("entry");
  visit.Tap("startButton");
  visit.See("no-party");
  visit.Back();
  for (const char* button : {"member0", "autoWindowButton", "goButton"}) visit.Tap(button);
  visit.See("party");
  // Three steps back lead from the party window to the screen that holds "exploreTowerButton".
  for (int i = 0; i < 3; ++i) visit.Back();

  visit.Tap("exploreTowerButton");
  ReadHelpUntil(visit, "readyButton");
  visit.See("storeys");
  for (const char* button : {"slot1/free/readyButton", "member0"}) visit.Tap(button);
  visit.See("nobody-may-go");
  for (int i = 0; i < 3; ++i) visit.Back();

  // Counted before the beast is visited, since the prize is recognised only by the list having
  // grown.
  const std::size_t presents = DataManager::present_info().GetList().size();
  visit.Tap("contactButton");
  ReadHelpUntil(visit, "recoverButton");
  for (int round = 0; round < 2; ++round) {
    for (const char* button : {"command0", "command0"}) visit.Tap(button);
    // Windows that follow the two commands are tapped away one per round; the next pair of
    // commands may start only when none is left and "recoverButton" can be touched again.
    visit.WaitUntil("the beast", [&] {
      return !visit.TapAny({"okButton", "touchPanel"}) && player::CanTouch("recoverButton");
    });
  }
  visit.Expect(DataManager::present_info().GetList().size() > presents, "the day's task has sent its prize");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
}

/// The tower closes while he stands before it, with two parties out.
void SeeTowerClose(Visit& visit) {
  visit.Tap("eventButton");
  ReadHelpUntil(visit, "ordealRoomButton");
  // The clock jumps from the stretch's 12:00 to 15:00 only after the tower's screen is up, so the
  // closing falls between entering and collecting.
  visit.Server().SetNow(DateTime(2027, 5, 1, 15));
  visit.Tap("exploreTowerButton");
  ReadHelpUntil(visit, "collectButton");
  visit.Tap("collectButton");
  visit.See("too-late");
  visit.Back();

  visit.Restart();
  // Here the taps only push things along; the scene alone ends the wait. If there is neither a
  // guide nor a known button, a tap on the default point moves on whatever waits for a touch.
  visit.WaitUntil("the epilogue", [&] {
    if (!visit.FollowGuide() && !visit.TapAny({"button2", "okButton", "closeButton", "startButton"}))
      player::TapAt({});
    return Visit::IsIn("Story");
  });
  visit.Expect(DataManager::story_to_read().story_id == 706, "it is the tower's last story");
  visit.GoOnToHome();
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
  visit.Tap("eventButton");
  visit.Pause(2);
  visit.See("closed");
  visit.Expect(!player::CanTouch("ordealRoomButton"), "nobody climbs any more");
  visit.Tap("storyButton");
  visit.Pause(4);
}

const Stretch climbing({.name = "tower"}, WalkIntoTower);
const Stretch meeting({.name = "tower-new", .start = Stretch::Start::NewPlayer}, MeetTowerAsNewPlayer);
// The start has to stay before the 15:00 that SeeTowerClose sets, or the walk would find no open
// tower to enter.
const Stretch closing({.name = "tower-end", .date = DateTime(2027, 5, 1, 12)}, SeeTowerClose);

}  // namespace
}  // namespace velumen

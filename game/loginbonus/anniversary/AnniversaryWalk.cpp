/*
 * Walks through the anniversary days in the running game, from the start button to home, taking
 * pictures at named stations. `OnFeastDay` does what the days have in common and calls a function
 * for the taps that belong to one show. The pauses are matched to the animations, so a change to a
 * show's timing can shift what a picture holds.
 */
#include "game/data/player/daily/PresentInfo.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

const Visit::Guide feast_guide([](Visit& visit) {
  // A runner is tapped first where there is one, so that the race button finds a choice made.
  if (player::CanTouch("runner0")) visit.Tap("runner0");
  return visit.TapAny({"raceButton", "doorButton", "bookButton0"});
});

/// Starts the game on that day, plays what comes before home, and finds the presents in the box.
void OnFeastDay(Visit& visit, DateTime day, const std::function<void()>& play) {
  // The day must be set before the restart, so that the new login gets that day's offers.
  visit.Server().SetNow(day);
  visit.Restart();
  visit.Tap("startButton");
  play();
  visit.WaitFor("AnniversaryRewardWindow/closeButton");
  visit.See("rewards");
  visit.GoOnToHome();
  const auto& box = DataManager::present_info().GetList();
  visit.Expect(!box.empty() && box.front()->post_time.Date() == day.Date(),
               "the day's present is in the box");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
}

void SeeAfter(Visit& visit, double seconds, const char* station) {
  visit.Pause(seconds);
  visit.See(station);
}

const Stretch registered({.name = "anniversaries"}, [](Visit& visit) {
  OnFeastDay(visit, {2027, 7, 6, 12}, [&] {
    visit.Tap("runner2");
    visit.Tap("raceButton");
    SeeAfter(visit, 6, "race");
    SeeAfter(visit, 19.5, "goal");
  });
  OnFeastDay(visit, {2027, 8, 2, 12}, [&] {
    visit.WaitFor("skipButton");
    SeeAfter(visit, 1.5, "arrival");
    for (int door = 0; door < 4; ++door) {
      visit.WaitFor("skipButton");
      // The skip button shows from 2.5 seconds, long before the doors. After the 1.5 seconds
      // above, another 4 make 8, just past the 7.5 at which the doors wait. Later the button comes
      // back together with the doors, so half a second is enough.
      visit.Pause(door == 0 ? 4 : 0.5);
      visit.Tap("doorButton");
      // The knock, the opening and the jump take 1 + 0.4 + 0.5 = 1.9 seconds, so the wizard has
      // just landed.
      SeeAfter(visit, 2, "door");
    }
    SeeAfter(visit, 6, "line-up");
  });
  OnFeastDay(visit, {2027, 8, 7, 12}, [&] {
    visit.Tap("tapButton");
    visit.Tap("skipButton");
    SeeAfter(visit, 4, "curtain call");
  });
  OnFeastDay(visit, {2027, 9, 6, 12}, [&] {
    for (int tap = 0; tap < 2; ++tap) visit.Tap("tapButton");
    SeeAfter(visit, 3, "page");
    // The second and last page of that day: one tap for the book and one for each of two pages.
    visit.Tap("tapButton");
    SeeAfter(visit, 12, "magic");
  });
  OnFeastDay(visit, {2027, 10, 4, 12}, [&] {
    for (int tap = 0; tap < 5; ++tap) visit.Tap("tapButton");
    SeeAfter(visit, 1.5, "dive");
    SeeAfter(visit, 11, "sea floor");
  });
  OnFeastDay(visit, {2027, 11, 15, 12}, [&] { visit.Tap("bookButton1"); });
});

}  // namespace
}  // namespace velumen

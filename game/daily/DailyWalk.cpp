/*
 * Walks through the daily windows as a player would, on a sample server, and takes a look at each
 * stop. The stretch for a registered player visits all windows, then moves the clock by a day and
 * restarts for the login bonuses. Another does the deeds behind three tasks and collects their
 * rewards, and the last follows a new player through the tutorials. Where rewards were taken,
 * ExpectBooksToAgree compares client and server.
 */
#include "engine/testing/Player.h"
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/daily/FriendInfo.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/daily/NewsInfo.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

// The differences go into the message, so that a failure tells what they are.
void ExpectBooksToAgree(Visit& visit) {
  const std::string differences = BooksDisagree(visit.Server());
  visit.Expect(differences.empty(), "the books agree\n" + differences);
}

void WalkTasks(Visit& visit) {
  visit.Tap("taskButton");
  visit.See("tasks");
  visit.Tap("getAllButton");
  visit.WaitFor("okButton");
  visit.See("task rewards");
  visit.Tap("okButton");
  // The mask over the button tells that nothing is left to receive. This needs at least one
  // finished task at the start, or no "okButton" would come.
  visit.Expect(player::Find("getAllMask")->IsActive(), "no reward is left");
  ExpectBooksToAgree(visit);
  visit.Back();
}

void WalkPresents(Visit& visit) {
  visit.Tap("presentButton");
  visit.See("presents");
  visit.Tap("getAllButton");
  visit.Tap("okButton");
  visit.Expect(!DataManager::present_info().is_new, "the box is empty");
  ExpectBooksToAgree(visit);
  visit.Back();
}

void WalkNews(Visit& visit) {
  visit.Tap("newsButton");
  visit.Tap("readAllButton");
  visit.See("news");
  visit.Expect(DataManager::news_info().CountUnreadNews() == 0, "all news are read");
  visit.Back();
}

void WalkFriends(Visit& visit) {
  visit.Tap("screenButton4");
  visit.Tap("menuFriends");
  visit.Tap("tab1");
  visit.Type("nameField", "紙船");
  visit.Tap("nameSearchButton");
  // The whole path is given because other lists have a button of that name too; this is the one
  // among the results.
  visit.Tap("results/viewport/content/FriendSet/followButton");
  visit.Tap("tab0");
  visit.See("friends");
  visit.Expect(DataManager::friend_info().CheckIsMyFollow("782493061"), "the captain is followed");
  visit.Back();
}

/// From the splash: today's present and tomorrow's, the week's card, and what the pass gives.
void WalkLoginBonuses(Visit& visit) {
  visit.Tap("startButton");
  visit.WaitFor("DailyLoginBonus");
  visit.Pause(2.5);
  visit.See("daily bonus");
  visit.Tap("okButton");
  visit.Tap("okButton");
  visit.WaitFor("EventLoginBonus");
  visit.Pause(1);
  visit.See("stamp card");
  visit.Tap("okButton");
  visit.Tap("EventLoginBonus/closeButton");
  // An unknown number of dialogs may stand before the pass. Each round taps one away and returns
  // false to be asked again, until the pass can be touched.
  visit.WaitUntil("the pass's present", [&] {
    if (player::CanTouch("PassDailyLoginBonus")) return true;
    visit.TapAny({"okButton", "button1"});
    return false;
  });
  visit.See("pass");
  ExpectBooksToAgree(visit);
}

/// A new player's tour of home ends in the task window.
const Visit::Guide tour_guide([](Visit& visit) {
  return TutorialUtil::TutorialValue() == TutorialUtil::flag_home2 && visit.TapAny({"backButton"});
});

const Stretch registered({.name = "daily"}, [](Visit& visit) {
  WalkTasks(visit);
  WalkPresents(visit);
  WalkNews(visit);
  WalkFriends(visit);

  // The clock is moved before the restart, so that the new login falls on the next day. That
  // brings the bonuses and starts task 2#1 anew, which the second WalkTasks relies on.
  visit.Server().SetNow(DataManager::GetAcutalServerTime().AddDays(1));
  visit.Restart();
  WalkLoginBonuses(visit);
  visit.GoOnToHome();
  visit.Expect(DataManager::irai_info().GetInfo("2#1").status == IraiStatus::doing,
               "the day's tasks have begun anew");
  visit.See("next day");
  WalkTasks(visit);
});

/// The task that stands first in that tab.
void GoToTask(Visit& visit, const char* tab) {
  visit.Tap("taskButton");
  visit.Tap(tab);
  // Rows share their names, so the first one is taken by its place. The tab must hold a task, as
  // front() needs a child.
  player::Tap(player::Find("taskList/viewport/content")->Children().front()->Child("goButton"));
  visit.Pause();
}

/// Back at home, the task is done, and gives its reward.
void CollectTask(Visit& visit, const char* tab, const std::string& unique_id) {
  // The deeds end in different places, so any button that leads on is tapped until home's task
  // button can be touched. The catcher for taps anywhere is the last resort, tried when no named
  // button took the tap.
  visit.WaitUntil("home", [&] {
    if (player::CanTouch("taskButton")) return true;
    if (!visit.TapAny(
            {"screenButton0", "closeResult", "closeSteps", "closeButton", "okButton", "backButton"}))
      visit.TapAny({"tapCatcher"});
    return false;
  });
  // The mark must show before the window opens: home has to learn of the finished task by itself.
  visit.Expect(player::Find("taskButton")->Child("bikkuri")->IsActive(), "home tells of task " + unique_id);
  visit.Tap("taskButton");
  visit.Tap(tab);
  visit.See("task done");
  visit.Tap("getButton");
  visit.Tap("okButton");
  visit.Expect(DataManager::irai_info().GetInfo(unique_id).status == IraiStatus::received,
               "task " + unique_id + " is received");
  ExpectBooksToAgree(visit);
  visit.Back();
}

const Stretch deeds({.name = "daily-deeds"}, [](Visit& visit) {
  visit.Server().EditUser(Util::Uid(), [](Json& user) {
    // Task 102 starts at 23, so that one episode is enough to finish its third step. The other two
    // start at 0 and are done by a single deed.
    user.Set("tasks", Json::Parse(R"([{"task_id": 5, "no": 1, "status": 0, "progress": 0},
                                      {"task_id": 102, "no": 3, "status": 0, "progress": 23},
                                      {"task_id": 110, "no": 1, "status": 0, "progress": 0}])"));
  });
  // The restart makes the client load the edited tasks.
  visit.Restart();
  visit.GoOnToHome();

  GoToTask(visit, "tabs/tab1");
  for (const char* control : {"card1037", "card1002", "growButton", "okButton"}) visit.Tap(control);
  visit.WaitUntil("the grown card",
                  [&] { return visit.TapAny({"closeResult", "closeSteps", "tapCatcher"}); });
  CollectTask(visit, "tabs/tab1", "5#1");

  GoToTask(visit, "tabs/tab3");
  for (const char* control : {"mainStory", "part1", "entry2", "entry4", "entry5", "episode63", "withVoice"})
    visit.Tap(control);
  visit.WaitUntil("the story", [] { return Visit::IsIn("Story"); });
  // Taps through whatever the story offers, choices and rewards included, until the scene is home
  // again.
  visit.WaitUntil("its end", [&] {
    visit.TapAny({"rewardOkButton", "closeButton", "button2", "lantern1", "menu_button"});
    return Visit::IsIn("Home");
  });
  // Closing comes first: the list counts as reached when no close button took a tap and the
  // episode can be touched.
  visit.WaitUntil("the list",
                  [&] { return !visit.TapAny({"closeButton"}) && player::CanTouch("episode63"); });
  visit.See("story read");
  CollectTask(visit, "tabs/tab3", "102#3");

  GoToTask(visit, "tabs/tab3");
  visit.WaitFor("draw0");
  visit.See("point draw");
  visit.Tap("draw0");
  visit.Tap("okButton");
  visit.WaitUntil("the presentation", [] { return Visit::IsIn("GachaAnimation"); });
  // The guides go on while they find something to do, so the result counts as reached when they
  // rest and the scene is home.
  visit.WaitUntil("the result", [&] { return !visit.FollowGuide() && Visit::IsIn("Home"); });
  visit.WaitFor("okButton");
  visit.See("drawn");
  CollectTask(visit, "tabs/tab3", "110#1");
});

// Taps a point near the left edge to turn the tutorial's pages until the object can be touched. It
// looks before each tap, so that it does not tap once more after the last page.
void ReadOnUntil(Visit& visit, const char* object) {
  visit.Pause(2);
  visit.See("tutorial");
  visit.WaitUntil(object, [&] {
    if (player::CanTouch(object)) return true;
    player::TapAt({-340, 0});
    return false;
  });
}

const Stretch newcomer({.name = "daily-newcomer", .start = Stretch::Start::NewPlayer}, [](Visit& visit) {
  // The tour of home ends in the task window, so tasks come before the windows that have tutorials
  // of their own.
  WalkTasks(visit);
  visit.Tap("presentButton");
  ReadOnUntil(visit, "backButton");
  visit.Back();

  visit.Tap("screenButton4");
  visit.Tap("menuFriends");
  ReadOnUntil(visit, "tab1");
  visit.Tap("tab1");
  // The second tab has its own explanation, and the follow button is tapped after it has been
  // read.
  ReadOnUntil(visit, "backButton");
  visit.Tap("followButton");
  visit.Back();
  // Having been read to the end, neither tutorial may be asked for again.
  for (const KobetsuType tutorial : {KobetsuType::Present, KobetsuType::Friend})
    visit.Expect(!TutorialUtil::NeedKobetsuTutorial(tutorial), "each tutorial comes once");
});

}  // namespace
}  // namespace velumen

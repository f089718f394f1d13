/*
 * Defines named showings of the daily windows: tasks, presents, news and friends. Each hands over
 * a function that first logs in to the sample game and then opens its window, on the stage where
 * it is given one. Most go through WindowAfter, which also presses buttons to reach a tab or
 * dialog; the others need arguments that no button can pass.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "game/daily/tasks/TaskDetails.h"
#include "game/data/ServerClock.h"
#include "game/data/SharedWindows.h"
#include "game/home/Features.h"
#include "game/ui/buttons/QxButton.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

// The visits are skipped after the login, so that the windows open as for a player who has been
// there before.
void LogInAsARegular() {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
}

// Searches depth first, the object itself before its children, and gives the first match or null.
// Where rows share a name, the first row wins.
Ref<Object> Named(const Ref<Object>& object, std::string_view name) {
  if (object->name == name) return object;
  for (const Ref<Object>& child : object->Children()) {
    if (Ref<Object> found = Named(child, name)) return found;
  }
  return nullptr;
}

/// That window, after these of its buttons were pressed.
Showing::Open WindowAfter(const char* window, std::vector<const char*> buttons = {}) {
  // Everything is captured by copy, because the function runs after WindowAfter has returned.
  return [=](Object& stage) {
    LogInAsARegular();
    OpenHomeWindow(window, &stage);
    // A button is looked up just before its press, since an earlier press may have built it:
    // "defineButton" comes after "tab4". The name must exist, as the result is used without a
    // check.
    for (const char* button : buttons) Named(&stage, button)->Find<QxButton>()->OnClick.Fire();
  };
}

// Gives the window back so that a showing can go on from the list to a page, as NewsPage does.
Ref<HomeNewsWindow> OpenedNews(Object& stage) {
  LogInAsARegular();
  const Ref<HomeNewsWindow> news = Instantiate<HomeNewsWindow>(HomeNewsWindow::kTemplate, &stage);
  news->openWin(false);
  return news;
}

const Showing task_list("TaskList", WindowAfter("TaskWindow"));
const Showing task_chain("TaskChain", WindowAfter("TaskWindow", {"tab4"}));
const Showing task_children("TaskChildren", WindowAfter("TaskWindow", {"tab4", "defineButton"}));
const Showing task_histories("TaskHistories", WindowAfter("TaskWindow", {"historyButton"}));
const Showing task_reward("TaskReward", WindowAfter("TaskWindow", {"rowButton"}));

// The entry is made up here, so this showing does not depend on what the history holds.
const Showing task_history_entry("TaskHistoryEntry", [](Object& stage) {
  LogInAsARegular();
  Instantiate<TaskHistoryInfoWin>(&stage)->OpenWindow(
      {IraiTab::daily, "推開門", {RewardType::item, 1, 1000}, DataManager::GetAcutalServerTime()});
});

// The notice is called through the shared event and not built on the stage, which goes unused.
const Showing task_done("TaskDoneNotice", [](Object&) {
  LogInAsARegular();
  DataManager::shared_windows().ShowTaskNotice.Fire("11#1", 3);
});

const Showing present_box("PresentBox", WindowAfter("PresentController"));
const Showing present_history("PresentHistory", WindowAfter("PresentController", {"tab1"}));
const Showing present_details("PresentDetails", WindowAfter("PresentController", {"detailButton"}));
const Showing presents_received("PresentsReceived", WindowAfter("PresentController", {"getAllButton"}));

const Showing news_list("NewsList", [](Object& stage) { OpenedNews(stage); });
const Showing news_page("NewsPage", [](Object& stage) { OpenedNews(stage)->ShowNews(312); });

const Showing friend_list("FriendList", WindowAfter("FriendController"));
const Showing friend_search("FriendFinder", WindowAfter("FriendController", {"tab1"}));

}  // namespace
}  // namespace velumen

/*
 * Plays the daily windows against a test server: tasks, presents, news and friends. A test usually
 * edits the user on the server, enters home, taps objects by name and then compares rows, player
 * data and the server's books. Tests that call Prepare without entering home check rules directly
 * on the data. Many cases are about requests that are refused or break off, and about rewards
 * beyond a limit, where the client and the server must still agree.
 */
#include "engine/text/InputField.h"
#include "game/core/endpoints/TransferEndpoints.h"
#include "game/core/start/Identity.h"
#include "game/daily/friends/FollowSort.h"
#include "game/daily/presents/SinglePresent.h"
#include "game/daily/tasks/TaskController.h"
#include "game/data/Overlay.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/daily/NewsInfo.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/data/player/daily/ReadNews.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/events/EventEffectiveTables.h"
#include "game/data/tables/testing/Tables.h"
#include "game/home/main/HomeShortcuts.h"
#include "game/home/testing/HomeFixture.h"
#include "game/testing/Probes.h"
#include "game/ui/lists/CellList.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

using namespace DataManager;

// Adds the ways into the daily windows and counts of their rows. The counts look objects up by
// name, so the window must be open.
class DailyTest : public HomeFixture {
 protected:
  /// At home, with a server that answers by its rules.
  void Enter(const std::function<void(Json& user)>& edit = {}) {
    Prepare();
    answer = nullptr;
    // The edit comes before home is entered, so that the client loads the changed user.
    if (edit) server.EditUser(Util::Uid(), edit);
    EnterHome();
  }
  void OpenFriends() {
    GoTo("Menu");
    Play(1);
    Tap("menuFriends");
  }
  // Waits for a dialog, presses its button 1 and gives it half a second to go. Tests use it where
  // a dialog must come; without one, it fails.
  void CloseDialog() {
    ASSERT_TRUE(PlayUntil([&] { return DialogCount() > 0; }));
    PressDialog(1);
    Play(0.5);
  }
  static int RowsOf(const char* list) { return player::Find(list)->Find<CellList>()->Count(); }
  static std::size_t TaskRows() { return player::Find("taskList/viewport/content")->ChildCount(); }
};

// ---- Tasks ----

TEST_F(DailyTest, ATasksRewardComesOnceAlsoAfterARefusal) {
  Enter();
  Tap("taskButton");
  ASSERT_EQ(TaskRows(), 5u) << "the one that was received is left out";
  // The refused request must leave the task in the list, or the second tap on the same button
  // would find nothing to receive.
  RefuseOnce("taskPresentReceive");
  Tap("getButton");
  CloseDialog();

  Tap("getButton");
  Tap("okButton");
  EXPECT_EQ(TaskRows(), 4u);
  Tap("getAllButton");
  Tap("okButton");
  EXPECT_EQ(DialogCount(), 0);
  EXPECT_FALSE(irai_info().HasCompleteTask());
  // The refused try must not count: the money has grown by 1000 over all.
  EXPECT_EQ(my_item().GetitemCount(ItemID{1}), 186420 + 1000);
  // BooksDisagree tells the differences between client and server as text, so empty means that
  // they agree.
  EXPECT_EQ(BooksDisagree(server), "");

  // A refusal must not block the button: the second tap opens the history.
  RefuseOnce("History");
  Tap("historyButton");
  CloseDialog();
  Tap("historyButton");
  EXPECT_EQ(RowsOf("historyList"), 4 + 8);
}

TEST_F(DailyTest, ARewardThatDoesNotFitGoesToThePresentBox) {
  // Item 1 starts at 999,999,999, so the reward in money finds no room. It must turn up as one
  // more present, on both sides.
  Enter([](Json& user) { user["items"].Set("1", 999'999'999); });
  const std::size_t presents = present_info().GetList().size();
  Tap("taskButton");
  Tap("getAllButton");
  Tap("okButton");
  CloseDialog();
  EXPECT_EQ(present_info().GetList().size(), presents + 1);
  EXPECT_EQ(BooksDisagree(server), "");
}

// Taken alone, the reward that finds no room brings a dialog. The task still leaves the list, from
// 5 rows to 4, and the rows can be counted only because the window stays.
TEST_F(DailyTest, AnOnlyRewardThatDoesNotFitLeavesTheWindowOpen) {
  Enter([](Json& user) { user["items"].Set("1", 999'999'999); });
  Tap("taskButton");
  Tap("getButton");
  CloseDialog();
  EXPECT_EQ(TaskRows(), 4u);
}

TEST_F(DailyTest, AChainShowsItsChildrenAndBackLeadsToTheTabFirst) {
  Enter();
  Tap("taskButton");
  Tap("tabs/tab4");
  EXPECT_EQ(TaskRows(), 1u);
  Tap("defineButton");
  EXPECT_EQ(TaskRows(), 4u);
  // The first way back leads from the four children to the chain's single row; the second closes
  // the window, and home's button can be touched again.
  Tap("backButton");
  EXPECT_EQ(TaskRows(), 1u);
  Tap("backButton");
  EXPECT_TRUE(player::CanTouch("taskButton"));
}

TEST_F(DailyTest, ADeedIsToldByABannerThatGoesAgain) {
  Enter();
  // Setting the lantern is the deed that completes task 111#1. The banner stands in the overlay
  // and must be gone 3.6 seconds after it was seen.
  ASSERT_EQ(PostAndWait(TransferSetApi("lantern")), Outcome::Succeeded);
  ASSERT_TRUE(PlayUntil([] { return Overlay()->ChildCount() > 0; }));
  EXPECT_EQ(irai_info().GetInfo("111#1").status, IraiStatus::complete);
  Play(3.6);
  EXPECT_EQ(Overlay()->ChildCount(), 0u);
}

// The user has just two tasks, and the deed completes 111. For a player in the state After1st the
// banner still comes, but the mark on home's task button must stay off.
TEST_F(DailyTest, ANewcomerIsCalledOnlyToTheTasksThatHeSees) {
  Enter([](Json& user) {
    user.Set("tasks", Json::Parse(R"([{"task_id": 301, "no": 1, "status": 0, "progress": 0},
                                      {"task_id": 111, "no": 1, "status": 0, "progress": 0}])"));
  });
  main_info().user_status = UserStatus::After1st;
  ASSERT_EQ(PostAndWait(TransferSetApi("lantern")), Outcome::Succeeded);
  ASSERT_TRUE(PlayUntil([] { return Overlay()->ChildCount() > 0; }));
  EXPECT_EQ(irai_info().GetInfo("111#1").status, IraiStatus::complete);
  EXPECT_FALSE(Part("taskButton")->Child("bikkuri")->IsActive());
}

// Units are rounded down: 95 hours are 3 days and 23 hours, and give 3 days. At exactly 60 minutes
// the unit changes to hours, and 0 already counts as expired.
TEST_F(DailyTest, TimeLeftIsToldInItsLargestUnit) {
  Prepare();
  const std::pair<double, const char*> cases[] = {
      {95 * 60, "剩 3 天"}, {60, "剩 1 小時"}, {59, "剩 59 分"}, {0, "過期了"}};
  for (const auto& [minutes, text] : cases) EXPECT_EQ(TaskTimeLeftText(TimeSpan::FromMinutes(minutes)), text);
}

// ---- Presents ----

TEST_F(DailyTest, PresentsThatDoNotFitStayInTheBox) {
  // Item 5 stands at 9998 and holds 9999 at most, so a present of two has no room. Taking
  // everything leaves that one in the box, with a note, and the mask then covers the button
  // because nothing left can be received.
  Enter([](Json& user) { user["items"].Set("5", 9998); });
  Tap("presentButton");
  ASSERT_EQ(RowsOf("list"), 10);
  Tap("receiveButton");
  Tap("okButton");
  EXPECT_EQ(RowsOf("list"), 9);

  Tap("getAllButton");
  Tap("okButton");
  EXPECT_TRUE(IsShown("unreceivedNote"));
  Tap("okButton");
  EXPECT_EQ(RowsOf("list"), 1);
  EXPECT_TRUE(IsShown("getAllMask"));
  EXPECT_EQ(BooksDisagree(server), "");
  Tap("tab1");
  EXPECT_EQ(RowsOf("list"), 11);
}

// Tries the limit from both sides with a present of two. 9997 + 2 = 9999 just fits, 9998 + 2 does
// not. In the same way two cards fit while the maximum is two above the count, and no longer once
// it is lowered by one.
TEST_F(DailyTest, APresentThatJustFitsCanBeReceived) {
  Prepare();
  const auto fit = [](RewardType type, int id) {
    return FitOf({.rewardGroup = {.info = {{.type = type, .id = id, .count = 2}}}});
  };
  main_info().max_character_cards = my_card().GetCardCount() + 2;
  my_item().SetItemCount(ItemID{5}, 9997);
  EXPECT_EQ(fit(RewardType::item, 5), PresentFit::Fits);
  EXPECT_EQ(fit(RewardType::partnerKyara, 91), PresentFit::Fits);
  --main_info().max_character_cards;
  my_item().SetItemCount(ItemID{5}, 9998);
  EXPECT_EQ(fit(RewardType::item, 5), PresentFit::IsTooMuch);
  EXPECT_EQ(fit(RewardType::partnerKyara, 91), PresentFit::IsTooMuch);
}

TEST_F(DailyTest, ALetterCanBeReceivedBesideAnItemThatDoesNotFit) {
  Enter([](Json& user) {
    user["items"].Set("5", 9999);
    Json box = Json::Array();
    for (const Json& present : user["present_box"].Items()) {
      // Keeps two presents of the box: one that can be received although item 5 is full, and one
      // that cannot.
      if (const int id = present.Get<int>("id"); id == 5004 || id == 5011) box.Add(present);
    }
    user.Set("present_box", box);
  });
  Tap("presentButton");
  // One present that fits is enough to leave the button open; the mask comes when just the other
  // one remains.
  EXPECT_FALSE(IsShown("getAllMask"));
  Tap("getAllButton");
  Tap("okButton");
  EXPECT_EQ(RowsOf("list"), 1);
  EXPECT_TRUE(IsShown("getAllMask"));
}

TEST_F(DailyTest, WhatWasReceivedWithoutAnAnswerIsGoneAfterTheWayHome) {
  Enter();
  for (const char* window : {"presentButton", "taskButton"}) {
    Tap(window);
    // The path leaves out the first letter, so that it also fits "taskPresentReceive" with its
    // capital P and one string serves both windows.
    server.Fail({.how = Failure::BreakOff, .path = "resentReceive"});
    Tap("getAllButton");
    ASSERT_TRUE(PlayUntil([&] { return DialogCount() > 0; }));
    EXPECT_EQ(Dialog().errorNum, "1101");
    // The dialog leads back home, where the data are loaded anew. What the server had already
    // given must then show as received, though its answer never came.
    PressDialog(1);
    Play(1);
    WaitUntilReady();
  }
  TakeErrors();
  EXPECT_TRUE(present_info().GetInfoById(PresentId{5012})->received);
  EXPECT_FALSE(irai_info().HasCompleteTask());
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(DailyTest, TheBoxSaysOnceThatAPresentHasExpired) {
  Prepare();
  // The server's clock is moved on before home is entered, so that a present has run out by then.
  server.SetNow({2026, 12, 28, 12});
  server.EditUser(Util::Uid(), [](Json& user) { user.Set("tasks", Json::Array()); });
  Enter();
  Main()->shortcuts->CloseWindows();
  Main()->shortcuts->OpenPresent();
  Play(0.7);
  EXPECT_EQ(Dialog().wintext, "有禮物放得太久，\n已經收不到了。");
}

// ---- News ----

TEST_F(DailyTest, ANewsIsReadByOpeningIt) {
  Enter();
  Tap("newsButton");
  Tap("tab2");
  Tap("newsRow");
  EXPECT_TRUE(IsShown("pageView"));
  LoadReadNewsList();  // as after a start
  // Reading the stored list again shows that the news was saved as read when its page opened, and
  // not just marked in memory.
  EXPECT_TRUE(news_info().GetInfoById(303).IsRead());
  EXPECT_EQ(news_info().CountUnreadNews(), 8);

  Tap("tab0");
  EXPECT_FALSE(IsShown("pageView"));
  Tap("newsRow");
  // The back key closes the page but leaves the list, whose button is tapped next.
  player::PressKey(Key::Back);
  Play(0.5);
  EXPECT_FALSE(IsShown("pageView"));
  Tap("readAllButton");
  Tap("closeButton");
  EXPECT_FALSE(Part("newsList"));
  EXPECT_FALSE(Part("newsButton")->Child("bikkuri")->IsActive());
}

TEST_F(DailyTest, ADragTurnsTheBannersWithoutOpeningOne) {
  Enter();
  Tap("newsButton");
  // The drag starts on a banner, yet must not count as a tap on it. After the turn, the tap opens
  // news 311.
  player::Drag("bannerButton", {-200, 0});
  Play(0.6);
  ASSERT_FALSE(IsShown("pageView"));
  Tap("bannerButton");
  EXPECT_TRUE(news_info().GetInfoById(311).IsRead());
}

// ---- Friends ----

TEST_F(DailyTest, AFollowThatWasRefusedIsSentWhenTheWindowCloses) {
  Enter();
  OpenFriends();
  Tap("tab1");
  player::Find("idField")->Find<InputField>()->SetText("782493061");
  Tap("idSearchButton");
  ASSERT_EQ(RowsOf("results"), 1);
  Tap("followButton");
  // The count rises at once, before anything is sent.
  EXPECT_EQ(TextOf(Part("followCount")), "6/50");

  RefuseOnce("followUpdate");
  Tap("tab0");
  CloseDialog();
  // The server still has 5 after the refusal. The change stays pending on the client, and closing
  // the window sends it again, which makes 6.
  EXPECT_EQ(server.UserOf(Util::Uid())["friends"].Size(), 5u);
  Tap("backButton");
  EXPECT_EQ(server.UserOf(Util::Uid())["friends"].Size(), 6u);
}

TEST_F(DailyTest, ChangesThatUndoEachOtherLeaveNothingToSendAndTheLimitHolds) {
  Prepare();
  FriendInfo& friends = friend_info();
  const auto stranger = std::make_shared<FriendInfo::Info>(FriendInfo::Info{.uniqueId = "1"});
  const auto known = friends.follow[0];
  // The limit is set to the number already followed, so one more is turned down with a dialog.
  global_info().MAX_followee = 5;
  EXPECT_FALSE(friends.AddFollow(stranger));
  Play(0.4);
  player::PressKey(Key::Back);
  Play(0.4);
  // The back key must not have removed the dialog, as CloseDialog fails without one.
  CloseDialog();
  // Removing the known user makes room for the stranger under the limit of 5. Then both changes
  // are undone, and neither list may keep an entry to send.
  friends.RemoveFollow(known->uniqueId);
  EXPECT_TRUE(friends.AddFollow(stranger));
  friends.RemoveFollow("1");
  EXPECT_TRUE(friends.AddFollow(known));
  EXPECT_TRUE(friends.need_to_add_follow.empty() && friends.need_to_remove_follow.empty());
}

TEST_F(DailyTest, SortingLosesNobody) {
  Prepare();
  FriendInfo::List users = friend_info().follow;
  // The user with this card id must come last by level, but must not drop out of the list.
  users[0]->card_id = CardId{987654};
  users[1]->rank = 5000;
  EXPECT_EQ(SortFollows(users, FollowSort::KyaraLevel, false).back(), users[0]);
  // True puts the greatest first, so rank 5000 leads.
  EXPECT_EQ(SortFollows(users, FollowSort::UserRank, true).front(), users[1]);
  EXPECT_EQ(SortFollows(users, FollowSort::LastLogin, false).back(), users[4]);
}

TEST_F(DailyTest, AnEventThatHasNotBegunLiftsNobody) {
  Prepare();
  SetServerTime(DateTime(2027, 5, 10, 12));
  // Event 2 has the larger numbers, for card 24. It would put users[0] first if it counted
  // already.
  SetRows<EventEffectiveTable>("1,1,14,1,1,,,10,15\n2,1,24,1,1,,,30,45");
  Json events = Json::Array();
  for (int id = 1; id <= 2; ++id) {
    events.Add(Json::Object({{"event_id", id},
                             {"event_type", EventType::score},
                             {"rewards", Json::Array()},
                             {"event_spots", Json::Array()},
                             {"event_prepare_end_time", DateTime(2027, 5, id * 8).ToString()},
                             {"event_end_time", "2027-05-20 12:00:00"}}));
  }
  event_info_list() = EventInfo(Json::Object({{"events", events}}));
  FriendInfo::List users = friend_info().follow;
  users[0]->card_id = CardId{24};
  users[1]->card_id = CardId{14};
  EXPECT_EQ(SortFollows(users, FollowSort::Tokkou, true).front(), users[1]);
}

}  // namespace
}  // namespace velumen

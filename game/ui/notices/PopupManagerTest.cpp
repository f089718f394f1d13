/*
 * Feeds made-up answers to the notice queue, taps through its windows and compares their titles
 * with the expected order. The fixture logs in to a sample account and drops what that leaves
 * waiting, so a test starts with an empty queue. Front reads the window on top, Dismiss closes it,
 * and Titles repeats the two until nothing is left. Notices that belong to features are observed
 * through the events of FeatureNotices, while the home screen's routines and some windows are
 * started directly.
 */
#include "engine/device/Platform.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/daily/LoginBonusInfo.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/player/home/HomeNewsImageInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/ShougouInfo.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/stories/MainScenarioCompensationInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/home/BackgroundTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/rewards/ShouguoTable.h"
#include "game/data/tables/testing/Tables.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/notices/FeatureNotices.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/notices/ResultPanels.h"
#include "game/ui/notices/StoryOpenWindow.h"
#include "game/ui/tutorials/SlideWinController.h"

namespace velumen {
namespace {

using namespace DataManager;
using testing::ElementsAre;
using testing::HasSubstr;

// Ignores its own answer, so whatever a test sees after the request has come by way of the queue.
struct PlainApi : Endpoint {
  explicit PlainApi(std::string path) : Endpoint(std::move(path)) {}
  void SetResponse(const Json&) override {}
};

class NoticesTest : public GameFixture {
 protected:
  NoticesTest() {
    LogIn();
    popups->Forget();  // those of the sample account
    // Forget empties only the cache. A compensation is kept in a record of its own and would
    // otherwise add a window to the first round.
    main_cenario_compensation_info() = {};
  }

  void Answer(std::string_view json, bool show = true) { popups->SetPopup(Json::Parse(json), show); }

  /// Waits until the window on top takes a tap, and gives its title.
  std::string Front() {
    Play(0.5);
    // Dialogs are asked first, as they have a title field. Other notices are recognized by their
    // okButton, and the first label under their window is taken as the title.
    if (DialogCount() > 0) return Dialog().titleText;
    if (player::CanTouch("okButton")) {
      return player::Find("okButton")->FindAbove<QxWindow>()->Node().FindBelow<Label>()->Text();
    }
    if (!player::CanTouch("tapScreenObj")) return "";
    // Only the rank-up is tapped on the whole screen. It is given time to come to rest, and its
    // two ranks serve as its title, such as "27>28".
    Play(3);
    return TextOf("beforeLevelText") + ">" + TextOf("afterLevelText");
  }
  void Dismiss() {
    if (DialogCount() > 0) return PressDialog(1);
    player::CanTouch("okButton") ? player::Tap("okButton") : player::TapAt({0, -600});
    Play(0.2);
  }
  /// Taps through all that comes.
  std::vector<std::string> Titles() {
    std::vector<std::string> seen;
    // An empty title ends the loop. The limit of 20 keeps a window that refuses to close from
    // running the test forever.
    for (std::string title; !(title = Front()).empty() && seen.size() < 20; Dismiss()) seen.push_back(title);
    EXPECT_FALSE(popups->PopUpShowing());
    return seen;
  }

  const Ref<PopupManager> popups = PopupManager::Instance();
  FeatureNotices& features = Service<FeatureNotices>();
};

TEST_F(NoticesTest, AnAnswersNoticesComeOneAfterAnotherInTheirOrder) {
  // The keys stand in another order than the windows, since the queue's own order counts. Scores
  // 400 and "x" and the exchange that gives 0 must not appear: the first has no rewards, the
  // second is no number.
  server.Serve("game/notices", R"({"status": 0, "!title": [40], "story": {"main": [203]}, "spot": [2],
    "highscore_rewards": {"300": [{"type": 1, "id": 2, "count": 5}, {"type": 1, "id": 1, "count": 9}], "400": [], "x": [1]},
    "user": {"exchange_item_info": [
      {"before_item_count": 0, "after_item_count": 5, "before_item_id": 16, "after_item_id": 1},
      {"before_item_count": 1, "after_item_count": 5, "before_item_id": 16, "after_item_id": 1, "send_to_present_box": true}]}})");
  ++main_info().rank;
  main_cenario_compensation_info().free_mana_num = 50;
  // Makes sure that the sample account lacks the title, or the check after the round would prove
  // nothing.
  ASSERT_FALSE(shougou_info().HasTitle(ShougouId{40}));

  // Sent as a real request and not through Answer, so that the hand-over from ApiManager to the
  // queue is covered too.
  ASSERT_EQ(PostAndWait(PlainApi("game/notices")), Outcome::Succeeded);
  EXPECT_THAT(Titles(), ElementsAre("27>28", "評分獎勵", "新的修行地", "新的故事", "新的稱號", "道具兌換",
                                    "請確認", "補償"));
  EXPECT_TRUE(shougou_info().HasTitle(ShougouId{40}));
  EXPECT_TRUE(scenario_select_info().MainIsUnlock(203));

  popups->PushPopup();
  EXPECT_FALSE(popups->PopUpShowing()) << "nothing comes twice";
}

TEST_F(NoticesTest, NoticesWaitForTheirScreenAndForAChosenLoginBonus) {
  // Both answers are only stored. Each brings one spot, and the null story in the second must
  // neither open a window nor stop the round.
  Answer(R"({"spot": [2]})", false);
  Answer(R"({"spot": [3], "story": null})", false);
  EXPECT_EQ(Front(), "");
  login_offers().selection_login_bonus_info.loginBonusSelections = {{LoginBonusGroupId{1}, {}}};
  popups->PushPopup();
  EXPECT_FALSE(popups->PopUpShowing());

  login_offers().selection_login_bonus_info = {};
  // A push that is refused leaves the notices in the cache but is not repeated by itself, so the
  // queue has to be asked again once the gift is gone.
  popups->PushPopup();
  EXPECT_EQ(Titles().size(), 2);
}

TEST_F(NoticesTest, AGiftThatWasLeftUnchosenHoldsNothingBackAtHome) {
  login_offers().selection_login_bonus_info.loginBonusSelections = {{LoginBonusGroupId{1}, {}}};
  // The gift holds notices back only in the scenes before home; with this scene set, the same gift
  // makes no difference.
  SceneManager::Instance()->actualScene = "Home";
  Answer(R"({"!title": [3]})");
  EXPECT_THAT(Titles(), ElementsAre("新的稱號"));
}

TEST_F(NoticesTest, WhatArrivesDuringARoundGetsAnother) {
  ++main_info().rank;
  Answer(R"({"!title": [3]})");
  // By now the first round has its rank-up open and title 3 in its own list. The second answer
  // can't join that round, so its spot comes after title 3, although spots precede titles within a
  // round.
  Play(1);
  ++main_info().rank;
  Answer(R"({"spot": [2], "!title": [4]})");
  EXPECT_THAT(Titles(), ElementsAre("27>28", "新的稱號", "28>29", "新的修行地", "新的稱號"));
}

TEST_F(NoticesTest, WhatAScreenOpensByItselfWithTheAnswerIsReadFirst) {
  Answer(R"({"!title": [3]})");
  // The slides open in the same frame as the answer, before the queue has counted its two free
  // frames. Their callback opens a dialog, and the title has to wait for that as well.
  DataManager::InitSlideController({"help_mission_1"}, {this, [] { ShowNotice("open", {}, "released"); }});
  // Empty because Front knows neither slides nor their closeButton; it also shows that no notice
  // lies on top.
  EXPECT_EQ(Front(), "");
  player::Tap("closeButton");
  EXPECT_THAT(Titles(), ElementsAre("released", "新的稱號"));
}

TEST_F(NoticesTest, AWindowThatIsTakenAwayHoldsNothingUp) {
  UseEmptyScenes();
  ++main_info().rank;
  Answer(R"({"spot": [2], "!title": [3]})");
  // Long enough for the rank-up to open on the canvas that belongs to the scene. Loading another
  // scene destroys it, and the queue must go on to the spot without a callback.
  Play(0.1);
  engine.scenes.Load("Home");
  EXPECT_EQ(Front(), "新的修行地");
  ErrorManager::Instance()->CloseAllErrorWin();
  EXPECT_THAT(Titles(), ElementsAre("新的稱號"));
}

TEST_F(NoticesTest, AMalformedNoticeIsLoggedAndPassedOver) {
  // "two" is no list of ids, so ShowSpot throws before it opens anything. The title after it must
  // still come, and the error must be in the log.
  Answer(R"({"spot": "two", "!title": [3]})");
  EXPECT_THAT(Titles(), ElementsAre("新的稱號"));
  EXPECT_NE(TakeErrors(), "");
}

TEST_F(NoticesTest, ARaisedRankLimitIsCelebratedOnceAndExplained) {
  // The last rank shown is 26 and the present one 27, but the window starts from the 25 of the
  // raised limit. No "26>27" may follow; the second entry is the explaining dialog.
  main_info().limited_before_rank = 25;
  main_info().last_rank = 26;
  popups->PushPopup();
  EXPECT_THAT(Titles(), ElementsAre("25>27", "請確認"));
}

TEST_F(NoticesTest, TheRankUpPlaysToItsEndAndAsksForAReviewAtEleven) {
  int reviews = 0;
  Service<AppStore>().OnAskForReview.Add(this, [&] { ++reviews; });
  main_info().last_rank = 10;
  main_info().rank = 11;
  // 50 above a maximum of 100 fills the bar for the surplus by half. The mp bar beside it has no
  // surplus and stays at 0.
  main_info().tp = 150;
  main_info().tp_max_val = 100;
  popups->PushPopup();
  Play(1);
  // This tap comes while the ranks are still being played, and the window must survive it.
  player::TapAt({});
  Play(2);
  EXPECT_TRUE(popups->PopUpShowing());
  EXPECT_EQ(reviews, 1);
  EXPECT_EQ(TextOf("tp/value"), "<color=#bdff20>150</color> / 100");
  EXPECT_FLOAT_EQ(player::Find("tp/track/over")->Find<Image>()->FillAmount(), 0.5f);
  EXPECT_EQ(player::Find("mp/track/over")->Find<Image>()->FillAmount(), 0);

  ++main_info().rank;
  // The first window is still up, so this push only asks for another round. That round goes from
  // 11 to 12 and must not ask for a second review.
  popups->PushPopup();
  EXPECT_THAT(Titles(), ElementsAre("10>11", "11>12"));
  EXPECT_EQ(reviews, 1);
}

TEST_F(NoticesTest, StoriesArePagedByFiveAndByPart) {
  const auto pages = [](StoryType type, std::vector<int> ids) { return StoryOpenWindow::Pages(type, ids); };
  using Pages = std::vector<std::vector<int>>;
  // A page holds at most five stories: seven ids give five and two, and a page may span several
  // chapters.
  EXPECT_EQ(pages(StoryType::MainStory, {1, 2, 3, 21, 22, 23, 31}), (Pages{{1, 2, 3, 21, 22}, {23, 31}}));
  // Here the pages break before five are reached, because the stories belong to different parts.
  EXPECT_EQ(pages(StoryType::MainStory, {83, 91, 92, 111}), (Pages{{83}, {91, 92}, {111}}));
  // A card's story may have the id of a main story.
  EXPECT_EQ(pages(StoryType::Kyara, {131, 171}), (Pages{{131, 171}}));

  // Mixes a main story page with an empty list and a tower list that contains the prologue. Only
  // the main page may open; 702 is dropped together with 701.
  Answer(R"({"story": {"main": [3, 21], "card": [], "rovora": [701, 702]}})");
  Front();
  EXPECT_EQ(TextOf("informationText"), "第 1 章 第 3 折「接一寸」\n第 2 章 第 1 折「雪線外的信箱」");
  EXPECT_EQ(Titles().size(), 1) << "the tower's prologue is not announced";
}

TEST_F(NoticesTest, ATitlesRewardIsNamedByItsOwnKind) {
  SetRows<ShouguoTable>("1,1,,with,,1,,,1\n2,1,,without,,1,,,2");
  SetRows<RewardGroupTable>("1,1,1,7,,,,3,,1,,,");
  Answer(R"({"!title": [1, 2]})");
  Front();
  // The reward's id is 3, and the name must be looked up among the backgrounds, not among the
  // items that share such numbers.
  EXPECT_EQ(TextOf("itemNameText"),
            DataManager::background_table().GetInfo(BackgroundId{3}).background_name + " ×1");
  Dismiss();
  EXPECT_EQ(Front(), "新的稱號");
  // Find throws when there is no such object, so this checks that the second title shows no reward
  // line.
  EXPECT_ANY_THROW(player::Find("itemNameText"));
}

TEST_F(NoticesTest, FeaturesAreHandedTheirNoticesAndWaitedFor) {
  std::vector<std::string> handed;
  Callback<> close;
  const auto take = [&](const FeatureNotices::Turn& turn, std::string what) {
    handed.push_back(std::move(what));
    // Keeping the callback keeps the claim alive, and with it the queue's wait. Without this copy
    // the queue would move on as soon as the event has been fired.
    close = turn.closed;
  };
  using Turn = const FeatureNotices::Turn&;
  features.ShowRankPack.Add(
      this, [&](Turn turn, int id, bool more) { take(turn, std::to_string(id) + (more ? "…" : "")); });
  features.ShowRovoraTask.Add(
      this, [&](Turn turn, const Json& task) { take(turn, "tab " + task["tab"].ToText()); });
  features.ShowVoteResult.Add(this, [&](Turn turn, const auto& vote) { take(turn, vote.winner_name); });
  features.ShowWeeklyClassUp.Add(
      this, [&](Turn turn, int reached) { take(turn, "class " + std::to_string(reached)); });
  features.ShowPassDailyBonus.Add(this, [&](Turn turn, const std::string& name, int) { take(turn, name); });
  login_bonus_info().pass_daily_login_bonus_info = {{"a<br>b"}};
  // Stored first, with the higher tab. The next answer brings tab 1, and the two lists must be
  // joined and sorted before the first task is shown.
  Answer(R"({"!taskRovoraReceived": [{"tab": 2}], "user": {"sage_league_status": {"week_sage_class": 3}}})",
         false);
  // Pack 8 is listed second but ends a day earlier, and it is expected first. Team 2 has won, so
  // the name handed over must be "snow".
  Answer(R"({"!taskRovoraReceived": [{"tab": 1}], "rankup_packs": [
      {"shop_pack_id": 7, "end_time": "2027-01-02 00:00:00"}, {"shop_pack_id": 8, "end_time": "2027-01-01 00:00:00"}],
    "event_vote_result": {"vote_win_team_no": 2, "vote_teams": [{"team_no": 1, "team_name": "tea"}, {"team_no": 2, "team_name": "snow"}]}})");
  // Two packs, two tasks, the vote, the class and the pass make seven. Three frames cover the two
  // free frames that the queue waits for, and the size check proves that no notice comes before
  // the last one is closed.
  for (std::size_t count = 1; count <= 7; ++count) {
    PlayFrames(3);
    ASSERT_EQ(handed.size(), count);
    close();
  }
  EXPECT_THAT(handed, ElementsAre("8…", "7", "tab 1", "tab 2", "snow", "class 3", "a\nb"));
  PlayFrames(2);
  EXPECT_FALSE(popups->PopUpShowing());
  EXPECT_TRUE(login_bonus_info().pass_daily_login_bonus_info.empty());
}

TEST_F(NoticesTest, AtHomeThePacksAreLeftToTheMainScreen) {
  int shown = 0;
  // This listener takes no arguments and keeps no callback, so the queue does not wait for it.
  features.ShowRankPack.Add(this, [&] { ++shown; });
  SceneManager::Instance()->actualScene = "Home";
  Answer(R"({"rankup_packs": [{"shop_pack_id": 7}]})");
  EXPECT_EQ(shown, 0);
  // The first visit shows the pack and clears the record, so the second must add nothing to the
  // count.
  for (int visit = 0; visit < 2; ++visit) {
    popups->Start(popups->ShowRankUpNotification());
    Play(0.1);
  }
  EXPECT_EQ(shown, 1);
}

TEST_F(NoticesTest, TheLastTutorialTaskIsReportedOncePerAnswer) {
  int reports = 0;
  Service<Analytics>().OnEvent.Add(this, [&] { ++reports; });
  Answer(R"({"!task": [{"task_id": 62, "status": 0}]})", false);
  // Two matching tasks in one answer make one report, and the unfinished task before makes none.
  // Nothing is shown, as the report is sent when the answer is taken in.
  Answer(R"({"!task": [{"task_id": 62, "status": 1}, {"task_id": 62, "status": 1}]})", false);
  EXPECT_EQ(reports, 1);
}

TEST_F(NoticesTest, NewsPicturesAreShownByNumberAndOnce) {
  // Number 1 must come before 3 despite the order here. The entry without a name and the plain 5
  // are left out.
  const Json answer =
      Json::Parse(R"({"home_news_images": [{"no": 3, "name": "item_icon_exp"}, {"no": 1, "name": "a"},
      {"no": 2, "name": ""}, 5]})");
  EXPECT_THAT(HomeNewsImageInfo(answer).GetImageName(), ElementsAre("a", "item_icon_exp"));
  Util::SaveString(PPKeys::HOME_NEWS_IMAGE, "old#a");
  home_news_image_info() = HomeNewsImageInfo(answer);
  popups->PushPopup();
  Play(1);
  EXPECT_TRUE(popups->PopUpShowing());
  player::Tap("closeButton");
  Play(1);
  EXPECT_FALSE(popups->PopUpShowing());
  // Closing the window has replaced the saved list with the present names, joined by "#"; "old" is
  // no longer among them.
  EXPECT_EQ(Util::LoadString(PPKeys::HOME_NEWS_IMAGE, ""), "a#item_icon_exp");
}

TEST_F(NoticesTest, MoreRoomIsAnnouncedWithoutItsEmptyLines) {
  // Five years need no tens digit, and the second present is 0, so both of its lines must be
  // missing. The first leads from 300 to 350.
  main_info().max_chara_slot = {5, {50, 300, 350}, {0, 100, 100}, true};
  const Running announcing = popups->Start(popups->OpenHasCharaUpWin());
  EXPECT_EQ(Front(), "5 週年的禮物");
  EXPECT_THAT(TextOf("ikuseiUpText"), HasSubstr("300 → 350"));
  for (const char* hidden : {"tensPlaceNumberImg", "kakuseiPresentText", "kakuseiUpText"}) {
    EXPECT_ANY_THROW(player::Find(hidden)) << hidden;
  }
  Dismiss();
  EXPECT_TRUE(announcing.HasFinished());
  EXPECT_FALSE(main_info().max_chara_slot.is_show);
}

TEST_F(NoticesTest, TheEpilogueIsOfferedOnTheHomeScreenAlone) {
  UseEmptyScenes({"Story"});
  rovora_epilogue_id() = 705;
  homeScreenDisplayInfo().actual_screen_name = "Menu";
  // On another screen the routine ends at once and must leave the id alone, or the offer below
  // would have nothing to show.
  EXPECT_TRUE(popups->Start(popups->ShowRovoraEpilogueNotification()).HasFinished());

  homeScreenDisplayInfo().actual_screen_name = "Home";
  const Running offering = popups->Start(popups->ShowRovoraEpilogueNotification());
  Play(0.1);
  PressDialog(2);
  // Enough frames for the dialog to go, yet the routine must still be running while the scene
  // changes.
  PlayFrames(3);
  EXPECT_FALSE(offering.IsOver()) << "home would open its next window";
  EXPECT_EQ(SceneAfterChange(), "Story");
  EXPECT_EQ(story_to_read().script_name, "scenario_rovora_7-5");
  EXPECT_FALSE(rovora_epilogue_id());
}

TEST_F(NoticesTest, EventPointsShowTheirGainAndOneBonus) {
  const Ref<EventPointGetWindow> panel = Instantiate<EventPointGetWindow>(scene);
  panel->GetWindow()->Open();
  panel->Open(3450, 1200, 70, "", "", 50);
  // 3450 is the new total and 1200 the old one, which makes a gain of 2,250.
  EXPECT_EQ(TextOf("eventPointText") + TextOf("eventPointPlusText"), "3,450+2,250");
  EXPECT_THAT(TextOf("tokkouBonusText"), HasSubstr("50"));
  // With 0 for both bonuses the line must disappear from the panel that showed it before.
  panel->Open(3450, 1200, 0, "", "", 0);
  EXPECT_ANY_THROW(player::Find("tokkouBonusText"));
}

}  // namespace
}  // namespace velumen

/*
 * Plays the event screens against a sample server and checks what the player sees, what the game's
 * data holds and what was requested. A test usually picks a day, whose event decides the screens,
 * enters home through EnterOn or EnterBingoOn, and taps its way by object names. Server and game
 * hold separate copies of the player: edits through the server are made before home is entered,
 * while edits to DataManager are met by the next screen that opens. Several tests close by
 * comparing the two with BooksDisagree, which returns an empty text when they agree.
 */
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/text/Label.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/data/player/events/EventBoxGachaInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/testing/Tables.h"
#include "game/event/bingo/rules/EventBingoInfo.h"
#include "game/event/data/BoxContents.h"
#include "game/event/data/RewardLadder.h"
#include "game/event/stamps/StampRallyRewardWindows.h"
#include "game/event/workbench/EventDays.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/language/Localized.h"
#include "game/workbench/Books.h"
#include "sample/server/Accounts.h"

namespace velumen {
namespace {

using testing::ElementsAre;

class EventScreensTest : public HomeFixture {
 protected:
  // Clock and items go to the server before home is entered, so the game starts with them. The
  // event's id is read from DataManager after Prepare and saved as already entered; without that
  // the introduction would come up before the event's top.
  void EnterOn(DateTime day, std::vector<std::pair<const char*, int>> items = {}) {
    server.SetNow(day);
    server.EditUser(sample::Accounts::kSampleUid, [&](Json& user) {
      for (const auto& [item, count] : items) user["items"].Set(item, count);
    });
    Prepare();
    answer = {};
    Util::SaveInt(PPKeys::EVENT_TOP_ENTER, ToInt(DataManager::event_info_list().GetEventId()));
    EnterHome();
  }
  // Gives up after 200 steps of 0.1, twenty seconds of play, without failing; the tap or
  // expectation that follows has to notice.
  void WaitFor(const char* object) {
    for (int i = 0; i < 200 && !player::CanTouch(object); ++i) Play(0.1);
    Play(0.4);
  }
  // Each object is waited for on its own, so one list can run across several windows. Tap throws
  // std::runtime_error for a button that cannot be pressed, which ends the test at that step.
  void TapEach(std::initializer_list<const char*> objects) {
    for (const char* object : objects) {
      WaitFor(object);
      player::Tap(object);
      Play(0.4);
    }
  }
  // The card is chosen by a request instead of by playing up to its stage. This comes before the
  // event is opened, so the bingo screen starts from the chosen card.
  void EnterBingoOn(int stage, int card = 1) {
    EnterOn(EventDays::kBingo, {{"13000", 99}});
    ASSERT_EQ(PostAndWait(BingoCardSelectForceAPI(stage, card)), Outcome::Succeeded);
    TapEach({"eventButton", "itemShopButton"});
    WaitFor("stageDetailButton");
  }
  /// With a status whose dialog only closes.
  void RefuseOnce(const char* path) { server.Fail({.how = Failure::Status, .path = path, .code = 10051}); }
  static std::string Text(const char* label) { return player::Find(label)->Find<Label>()->Text(); }
};

TEST_F(EventScreensTest, TheIntroductionComesOnceAndTheTopNamesTheNextReward) {
  EnterOn(EventDays::kNormal, {{"501", 120}});
  // EnterOn has just marked the introduction as seen, so the mark is taken away again.
  Util::Delete(PPKeys::EVENT_TOP_ENTER);
  TapEach({"eventButton"});
  WaitFor("slide");
  EXPECT_FALSE(player::CanTouch("ruleButton"));
  EXPECT_EQ(Util::LoadInt(PPKeys::EVENT_TOP_ENTER), 1);
  // With 120 points and 80 missing, the next reward stands at 200.
  EXPECT_EQ(Text("pointRewardCountText"), Localized("HOME_GAME_EVENT_TOP_POINT_COUNT", 80));
}

TEST_F(EventScreensTest, TheNextRewardHasAStorysPictureUnlessThatIsOpenButTheLastKeepsIts) {
  EnterOn(EventDays::kNormal);
  constexpr int kOpen = 102;
  DataManager::event_info_list().list[0].actualTopInfo.event_scenario_id.back() = kOpen;
  // The element type is deduced from the first pair, so that one is spelled out and the others
  // need only braces.
  for (const auto& [points, pictures] : {std::pair(120, 1u), {400, 2u}, {4300, 2u}}) {
    // Changing the game's own count spares a login for each case; the top is opened anew each
    // time.
    DataManager::my_item().SetItemCount(ItemID{501}, points);
    TapEach({"eventButton"});
    WaitFor("ruleButton");
    EXPECT_EQ(player::Find("pointRewardParent")->ChildCount(), pictures) << points;
    TapEach({"backButton"});
  }
}

TEST_F(EventScreensTest, TheTopLeadsToADisasterOnlyWhileItIsThere) {
  EnterOn(EventDays::kBingo);
  const DateTime now = DataManager::GetAcutalServerTime();
  for (const auto& [minutes, key] : {std::pair(30, "HOME_GAME_EVENT_TOP_GO_YAKUSAI_BUTTON"),
                                     {-30, "HOME_GAME_EVENT_TOP_GO_IKUSEI_BUTTON"}}) {
    Json moth = Json::Parse(R"({"id": 5, "name": "先照之鏡", "actual_hp": 1, "max_hp": 1})");
    // The same Disaster is handed in twice, with 30 minutes left and 30 minutes past its limit, so
    // the limit alone decides the button's text.
    moth.Set("limit_time", now.AddMinutes(minutes).ToString());
    DataManager::mission_select_info().AddEventYakusai(Json::Object({{"disaster", moth}}), "disaster");
    TapEach({"eventButton"});
    EXPECT_EQ(Text("missionButtonText"), Localized(key));
    // After the expired case the top stays open for the tap that follows the loop.
    if (minutes > 0) TapEach({"backButton"});
  }
  TapEach({"missionButton"});
  WaitUntilReady();
  EXPECT_TRUE(Home()->Shows("Ikusei"));
}

TEST_F(EventScreensTest, AnEndedVoteAnnouncesItsWinnerAndTakesNoVotes) {
  EnterOn(EventDays::kVoteDecided);
  TapEach({"eventButton"});
  WaitFor("ruleButton");
  EXPECT_EQ(Text("eventFinishText"), Localized("HOME_GAME_EVENT_TOP_VOTE_FINISH"));
  EXPECT_EQ(Text("teamNameText"), DataManager::event_vote_info().TeamName(2));
  // The test fails if either button can be touched.
  EXPECT_FALSE(player::CanTouch("itemShopButton") || player::CanTouch("missionButton"));
}

TEST_F(EventScreensTest, AnEventThatEndsMeanwhileIsOverOnTheWayBackToItsTop) {
  EnterOn(EventDays::kBingo);
  TapEach({"eventButton", "itemShopButton"});
  WaitFor("stageDetailButton");
  // The end is moved to the present while the bingo screen is open, so the top was entered with
  // the event still running. Going back a second later has to notice the end without a new login.
  DataManager::event_info_list().list[0].actualTopInfo.end_time = DataManager::GetAcutalServerTime();
  Play(1);
  player::PressKey(Key::Back);
  WaitFor("ruleButton");
  EXPECT_TRUE(IsShown("eventFinishPos"));
  EXPECT_FALSE(player::CanTouch("missionButton"));
}

TEST_F(EventScreensTest, WithAllRewardsReachedNoPointsAreMissing) {
  EnterOn(EventDays::kNormal, {{"501", 4300}});
  TapEach({"eventButton"});
  WaitFor("ruleButton");
  // 4300 points reach the last reward, so there is no missing count left to name.
  EXPECT_EQ(Text("pointRewardCountText"), Localized("EVENT_TOP_ALL_REACHED"));
  EXPECT_EQ(player::Find("pointRewardParent")->ChildCount(), 1u);
}

TEST_F(EventScreensTest, AVoteShowsEachRewardThatItReachesAndItsCoinsComeByMail) {
  EnterOn(EventDays::kVote, {{"11000", 25}});
  TapEach({"eventButton", "itemShopButton", "slot0"});
  // The refusal hits the first choice of a team. Its dialog is closed, the question behind it is
  // cancelled, and slot1 is chosen instead, so the votes must count for team 2.
  RefuseOnce("game/eventVoteSelect");
  TapEach({"okButton"});
  PressDialog(1);
  TapEach({"cancelButton", "slot1", "okButton", "itemShopButton", "voteButton"});
  PressDialog(1);
  // Twenty-five votes pass the rewards at 5 and at 20, which are shown one after the other, each
  // until its okButton is tapped.
  for (const int votes : {5, 20}) {
    WaitFor("okButton");
    EXPECT_EQ(Text("rewardText"), Localized("HOME_GAME_EVENT_GET_REWARD", votes));
    TapEach({"okButton"});
  }
  EXPECT_EQ(Text("nowGetPointText"), "25");
  EXPECT_EQ(DataManager::event_vote_info().vote_chosen_team_no, 2);
  // A present's list may be empty, so that is tested before its first entry is read. 2500 coins
  // are 100 for each of the 25 votes.
  EXPECT_TRUE(std::ranges::any_of(DataManager::present_info().GetList(), [](const auto& present) {
    return !present->rewardGroup.info.empty() && present->rewardGroup.info[0].count == 2500;
  }));
  EXPECT_EQ(BooksDisagree(server), "");
  player::PressKey(Key::Back);
  WaitFor("ruleButton");
  EXPECT_FALSE(IsShown("bikkuriObj"));
}

TEST_F(EventScreensTest, AVoterJoinsTheTeamThatHeTaps) {
  EnterOn(EventDays::kVote);
  // In the sample's own order slot1 is team 2. Turned round, slot0 holds team 2, and a choice made
  // by the slot's position would send team 1.
  std::ranges::reverse(DataManager::event_vote_info().vote_teams);
  const int first = DataManager::event_vote_info().vote_teams.front().team_no;
  TapEach({"eventButton", "itemShopButton", "slot0", "okButton"});
  EXPECT_EQ(DataManager::event_vote_info().vote_chosen_team_no, first);
}

TEST_F(EventScreensTest, InterimResultsNameTeamsByTheirNumbers) {
  EnterOn(EventDays::kVoteInterim);
  // Only the results are turned round, not the teams, so a name taken by position would be the
  // wrong one.
  std::ranges::reverse(DataManager::event_vote_info().vote_interim_result);
  TapEach({"eventButton"});
  WaitFor("okButton");
  EXPECT_EQ(player::Find("slot0")->FindBelow<Label>()->Text(), DataManager::event_vote_info().TeamName(2));
  EXPECT_TRUE(player::Find("slot0")->Child("goodCondition")->IsActive());
  TapEach({"closeButton", "backButton", "eventButton"});
  WaitFor("ruleButton");
  EXPECT_FALSE(IsShown("slot0")) << "once is enough";
}

TEST_F(EventScreensTest, ARefusedRollCanBeTriedAgainAndTheNextIsOffered) {
  EnterBingoOn(7);
  RefuseOnce("game/eventBingoRoll");
  TapEach({"bingoPlayButton", "okButton"});
  PressDialog(1);
  TapEach({"okButton"});
  player::PressKey(Key::Back);
  EXPECT_EQ(DialogCount(), 0);
  TapEach({"cancelButton"});
  // The roll was asked for twice but counted once: 40 - 1 = 39 are left, so the refused attempt
  // used none.
  EXPECT_EQ(Text("nokoriPlayText"), Localized("HOME_GAME_EVENT_BINGO_NUM_SELECT_PLAY_COUNT", 39, 40));
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(EventScreensTest, AChosenNumberOpensItsPanelOnEveryVisit) {
  EnterBingoOn(3);
  // Leaving and coming back makes this a second visit, on which the choice must still be offered.
  player::PressKey(Key::Back);
  TapEach({"itemShopButton", "numSelectButton"});
  // No panel is chosen yet, so there is nothing to confirm.
  EXPECT_THROW(player::Tap("confirmButton"), std::runtime_error);
  TapEach({"leaveChoiceButton", "numSelectButton"});
  player::PressKey(Key::Back);  // leaves the choice alone
  TapEach({"numSelectButton", "panel2", "panel13", "panel7", "confirmButton"});
  EXPECT_EQ(Text("beforeCountText") + " " + Text("afterCountText"), "99 94") << "it costs five";
  TapEach({"okButton"});
  WaitFor("cardDetailButton");
  const EventBingoInfo& card = DataManager::bingoInfo();
  // Of the three panels tapped the last one counts. panel7 is entry 6, as the names count from 1
  // and the data from 0.
  EXPECT_TRUE(card.bingo_card_data[6].selected_flag);
  EXPECT_EQ(card.ClosedPanels(), 23);
  EXPECT_EQ(card.panel_choose_count, 2);
  TapEach({"cardDetailButton", "closeButton"});
}

TEST_F(EventScreensTest, AStagesOnlyCardIsShownAsItIsAndStagesPageBySwipes) {
  EnterBingoOn(4);
  TapEach({"cardDetailButton"});
  EXPECT_EQ(Text("bingoTitleText"), Localized("HOME_GAME_EVENT_BINGO_STAGE_CARD_TITLE", 4, 1));
  EXPECT_FALSE(player::CanTouch("okButton"));
  TapEach({"closeButton", "stageDetailButton"});
  // The drag runs from minus half the distance to plus half: -400 goes from x 200 to -200 and
  // turns to stage 5, while 50 units are too short to turn the page. The cases build on each
  // other, since the last swipe leads back from 5 to 4.
  for (const auto& [way, stage] : {std::pair{-50.f, 4}, {-400.f, 5}, {400.f, 4}}) {
    player::Drag(Vec2{way / -2, 100}, Vec2{way / 2, 100});
    EXPECT_EQ(Text("stageTitle"), Localized("HOME_GAME_EVENT_BINGO_STAGE_DETAIL_TITLE", stage)) << way;
  }
}

TEST_F(EventScreensTest, AStageIsNotLeftForGoodWithoutAQuestion) {
  EnterBingoOn(1);
  DataManager::bingoInfo().acquired_special_reward_id = RewardGroupId{1029};
  DataManager::bingoInfo().played_bingo_card_history.clear();  // the stage's other card is still to come
  TapEach({"cardDetailButton", "nextStageTab", "okButton"});
  EXPECT_EQ(DialogCount(), 1);
  // The question has to come before the request, so nothing may have been sent while it is open.
  EXPECT_TRUE(server.Requests("game/eventBingoCardSelect").empty());
}

TEST_F(EventScreensTest, AFullCardOfTheEndlessStageIsFollowedByAnother) {
  EnterBingoOn(10);
  TapEach({"bingoPlay5Button"});
  // Each round presses whichever buttons are on hand, as the windows come in varying order. If no
  // dialog appears within 600 rounds, the check of its text fails.
  for (int i = 0; i < 600 && DialogCount() == 0; ++i) {
    for (const char* button : {"okButton", "skipButton", "completeSkipButton"}) {
      if (player::CanTouch(button)) TapEach({button});
    }
    Play(0.4);
  }
  EXPECT_EQ(Dialog().wintext, Localized("HOME_GAME_EVENT_BINGO_CARD_CLEAR_MESSAGE"));
  PressDialog(1);
  WaitFor("bingoPlayButton");
  EXPECT_EQ(DataManager::bingoInfo().cleared_card_count, 1);
  // Closed panels show that a new card lies there; the full one would have none.
  EXPECT_EQ(DataManager::bingoInfo().ClosedPanels(), 34);
  EXPECT_FALSE(IsShown("skipButton"));
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(EventScreensTest, AStageThatOpensByItsDateIsWaitedForAndAnnouncedOnce) {
  EnterBingoOn(9);
  TapEach({"bingoPlay5Button"});
  // The play buttons are in this list too, so rolling is taken up again whenever it has stopped.
  // The header of a cleared card ends the loop.
  for (int i = 0; i < 600 && !IsShown("clearCardHeaderObj"); ++i) {
    ASSERT_EQ(DialogCount(), 0) << "there is no card to offer";
    for (const char* button :
         {"bingoPlay5Button", "bingoPlayButton", "okButton", "skipButton", "completeSkipButton"}) {
      if (player::CanTouch(button)) TapEach({button});
    }
    Play(0.4);
  }
  ASSERT_TRUE(IsShown("clearCardHeaderObj"));
  EXPECT_FALSE(player::CanTouch("cardDetailButton"));

  // Both clocks are moved, the server's for its answers and the game's for its own decisions. The
  // screen is then left and entered again, because the news is told on entering.
  server.SetNow(EventDays::kBingo.AddHours(9));
  DataManager::SetServerTime(EventDays::kBingo.AddHours(9));
  player::PressKey(Key::Back);
  TapEach({"itemShopButton"});
  Play(1);
  EXPECT_EQ(Dialog().wintext, Localized("HOME_GAME_EVENT_BINGO_CARD_RELEASED_MESSAGE") + "\n" +
                                  Localized("HOME_GAME_EVENT_BINGO_STAGE_COUNT_LABEL", 10));
  PressDialog(1);
  TapEach({"cardDetailButton", "okButton"});
  WaitFor("stageDetailButton");
  EXPECT_EQ(DataManager::bingoInfo().bingo_stage, 10);
  player::PressKey(Key::Back);
  TapEach({"itemShopButton"});
  Play(1);
  EXPECT_EQ(DialogCount(), 0);
}

TEST_F(EventScreensTest, AnEmptyBoxIsReplacedAndSaysSoOnce) {
  EnterOn(EventDays::kBox, {{"12000", 600}});
  TapEach({"eventButton", "itemShopButton", "multiGachaButton"});
  EXPECT_EQ(Text("beforeCountText") + " " + Text("afterCountText"), "600 500");
  TapEach({"okButton", "touchScreen"});
  // Together with the first this makes four rolls. At 600 - 500 = 100 pieces each, 200 are left,
  // so it is the empty box and not a lack of pieces that withholds oneMoreButton.
  for (int more = 0; more < 3; ++more) TapEach({"oneMoreButton", "okButton", "touchScreen"});
  EXPECT_THROW(player::Tap("oneMoreButton"), std::runtime_error);
  TapEach({"returnButton"});
  EXPECT_EQ(Dialog().wintext, Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_EMPTY_RESET_DONE_MESSAGE"));
  PressDialog(1);
  EXPECT_EQ(Text("BoxTitleText"), Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_COUNT_CURRENT", 2));
  EXPECT_EQ(Util::LoadInt(PPKeys::EVENT_BOXGACHA_AUTORESETFLAG), 0);
  EXPECT_EQ(BooksDisagree(server), "");

  // The box closes while its screen is open. The request count stays at four, which shows that the
  // game turns the fifth roll away without asking the server.
  DataManager::event_boxgacha_info().box_close_date = DataManager::GetAcutalServerTime().AddSeconds(-1);
  TapEach({"oneGachaButton", "okButton"});
  EXPECT_EQ(Dialog().wintext, Localized("EVENT_END_MESSAGE"));
  EXPECT_EQ(server.Requests("game/eventBoxGachaRoll").size(), 4u);
}

TEST_F(EventScreensTest, ABoxCanBeChangedOnlyWhenAllOfItsBestPrizeIsOut) {
  Prepare();
  // Home is not needed here: one table row and a drawn count are enough for BoxContents. The
  // change becomes possible with the second copy of the prize, not with the first.
  SetRows<EventGachaRewardTable>("304,1,1030,,2,1");
  for (const int drawn : {0, 1, 2}) {
    const Json prize = Json::Object({{"reward_group_id", 1030}, {"count", drawn}});
    DataManager::event_boxgacha_info().UpdateEventBoxGahcaRollAPI(
        Json::Object({{"box_id", 4},
                      {"gacha_id", 304},
                      {"acquired_rewards", Json::Object({{"304", Json::Array({prize})}})}}));
    EXPECT_EQ(BoxContents(304).can_reset, drawn == 2) << drawn;
  }
}

TEST_F(EventScreensTest, ABoxThatComesAgainIsFullAgain) {
  EnterOn(EventDays::kBox);
  DataManager::event_boxgacha_info().UpdateEventBoxGahcaRollAPI(Json::Parse(
      R"({"box_id": 4, "gacha_id": 304, "acquired_rewards": {"304": [{"reward_group_id": 1030, "count": 1}]}})"));
  // The answer names the same box and gacha again. One prize is already recorded as drawn under
  // 304, and unless that record is dropped the new box would begin without it.
  server.Serve("game/eventBoxGachaReset", R"({"status": 0, "next_box_id": 4, "next_gacha_id": 304})");
  TapEach({"eventButton", "itemShopButton", "resetButton"});
  PressDialog(2);
  Play(0.5);
  EXPECT_EQ(Dialog().wintext, Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_RESET_DONE_MESSAGE"));
  EXPECT_EQ(BoxContents(304).remaining, BoxContents(304).total);
}

TEST_F(EventScreensTest, TheNextRerunWaitsForTheRunAndBeginsWithoutPoints) {
  EnterOn(EventDays::kChoice);
  TapEach({"eventButton", "rerun1/button"});
  EXPECT_FALSE(player::CanTouch("decisionButton"));
  TapEach({"rerun2/button", "decisionButton"});
  WaitFor("ruleButton");
  EXPECT_FALSE(player::CanTouch("reprintEventButton"));

  // Until now reprintEventButton was out of reach. The 3000 are given on the server, so home is
  // entered again for the game to learn of them.
  server.EditUser(sample::Accounts::kSampleUid, [](Json& user) { user["items"].Set("510", 3000); });
  EnterHome();
  DataManager::user_training_data().status = decltype(UserTrainingData::status){1};
  const std::string run = DataPath("/comeback");
  Service<Files>().Write(run, "a run");
  RefuseOnce("game/trainingStop");
  TapEach({"eventButton"});
  // The first pass meets the refusal, so the run's file must stay; the second stop is accepted and
  // the file goes.
  for (const bool is_left : {true, false}) {
    TapEach({"reprintEventButton", "decisionButton"});
    PressDialog(2);
    Play(0.5);
    PressDialog(1);
    EXPECT_EQ(Service<Files>().Exists(run), is_left);
  }
  TapEach({"reprintEventButton", "rerun3/button", "decisionButton"});
  WaitFor("missionButton");
  EXPECT_EQ(Text("allPointCountText"), "0pt");
  EXPECT_EQ(Text("multipleRreplayCountText"), "3");
  EXPECT_EQ(DataManager::event_info_list().GetReplayEventId(), EventId{3});
}

TEST_F(EventScreensTest, AfterFiveRerunsTheLastPrizesAreLeftOutAndTheQuestionSaysSo) {
  EnterOn(EventDays::kChoice);
  TapEach({"eventButton"});
  // The fifth completed re-run is the turning point: the ladder shrinks from seven rewards to five
  // and the caution appears. Only the length of the completed list is set.
  for (const int runs : {4, 5}) {
    EXPECT_EQ(ReplayLadder(MultipleReplayEventId{1}, runs).size(), runs == 5 ? 5u : 7u);
    DataManager::event_info_list().list[0].completed_multiple_replay_ids.resize(runs);
    TapEach({"rerun2/button"});
    EXPECT_EQ(IsShown("manaisiCautionObj"), runs == 5);
    player::PressKey(Key::Back);
    Play(0.5);
  }
}

TEST_F(EventScreensTest, StampsStayNewUntilTheirPageWasSeen) {
  EnterOn(DateTime(2026, 12, 26, 12));
  // Waits five seconds at most and gives up quietly, because a refused opening brings no tabs.
  const auto open = [&] {
    Home()->OpenStampRallyWindow("Home", -1, /*forceReceivePage=*/true);
    for (int i = 0; i < 50 && !player::CanTouch("stampTab1"); ++i) Play(0.1);
    Play(0.2);
  };
  RefuseOnce("game/stampRally");
  open();
  PressDialog(1);
  EXPECT_TRUE(player::CanTouch("trainingButton"));

  open();
  // Three seconds on this page are enough for its stamps to count as seen, 0.4 seconds on the
  // other are not, so stamp 5 stays new.
  player::Tap("stampTab1");
  Play(3);
  player::Tap("stampTab0");
  Play(0.4);
  player::PressKey(Key::Back);
  Play(3);
  EXPECT_THAT(DataManager::stamp_rally_info().newStampIds, ElementsAre(5));

  // Now the refusal meets the report of page 1 itself; stamp 5 must be cleared and the card usable
  // all the same.
  RefuseOnce("game/stampRally");
  open();
  Play(2.5);
  PressDialog(1);
  EXPECT_EQ(server.Requests("game/stampRally").back().body, R"({"page_ids":[1]})");
  EXPECT_TRUE(DataManager::stamp_rally_info().IsCleared(5));
  EXPECT_TRUE(player::CanTouch("mainStoryButton"));
}

TEST_F(EventScreensTest, EarnedStampsLeadToTheCardOfTheirPart) {
  EnterOn(DateTime(2026, 12, 26, 12));
  GoTo("Story");
  DataManager::stamp_rally_info().SetNewStampIds(std::vector{8, 10}, /*by_reading=*/true);
  StampRallyRewardReceiveWindow::CheckStoryStampRallyReward(Home()->ScreenRect);
  TapEach({"toStampButton"});
  WaitFor("mainStoryButton");
  EXPECT_EQ(Text("clearText"), Localized("HOME_GAME_STAMP_RALLY_CLEAR_CONDITION_MESSAGE", 1.5f));
  // Announcing the stamps has to empty this list, or they would be announced again.
  EXPECT_TRUE(DataManager::stamp_rally_info().storyReadStamps.empty());
}

}  // namespace
}  // namespace velumen

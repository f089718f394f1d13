/*
 * Plays through the mission screens by taps against the sample server, and checks labels, dialogs,
 * the requests sent and the player's data. Tests that need a special situation change the answer,
 * the account or the clock first, then enter through home, or go straight to a Disaster's result
 * with ShowFall. From there WaitAndTap carries them from button to button. Client and server keep
 * their own state and time, so several tests change just one of the two, or bring them together
 * again before the next request. The clock's text is tested at the end without any screen.
 */
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "game/battle/model/MissionData.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Texts.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/home/testing/HomeFixture.h"
#include "game/mission/result/MissionResultView.h"
#include "game/mission/stages/DisasterFacts.h"
#include "game/resources/language/Localized.h"
#include "game/testing/Probes.h"
#include "game/ui/tutorials/SlideWinController.h"
#include "game/workbench/Books.h"
#include "sample/server/Accounts.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

class MissionTest : public HomeFixture {
 protected:
  // Gives each button up to ten seconds to appear, 40 times 0.25, and 0.7 seconds more before the
  // tap. A button that never came is tapped all the same. The pause at the end follows the last
  // tap only, so expectations can stand right after the call.
  void WaitAndTap(std::initializer_list<const char*> buttons) {
    for (const char* button : buttons) {
      for (int i = 0; i < 40 && !player::CanTouch(button); ++i) Play(0.25);
      Play(0.7);
      player::Tap(button);
    }
    Play(0.8);
  }
  void EnterArea() {
    Prepare();
    // Drops what Prepare has left in `answer`. Tests that want to change the answer call Prepare
    // themselves and do not use this method.
    answer = {};
    DataManager::homeScreenDisplayInfo().SetScreenMission();
    EnterHome();
    UseEmptyScenes({"Mission"});
  }
  static std::string Says(const char* label) { return TextOf(player::Find(label)); }

  /// A Disaster that falls, and its result.
  void ShowFall() {
    LogIn();
    // Only the type is noted here, because the Disaster's id goes straight into the request.
    DataManager::story_to_read().miss_info = {.mission_type = MissionStartType::yakusai};
    PostAndWait(MissionDisasterStartApi(5, 1, 3, {}));
    Battle().Initialize();
    const auto result = Instantiate<MissionResultView>(scene);
    result->Initialize({this, [this] { ++finished; }});
    result->Animate();
  }
  // Counts how often the result view has called back; leaving it once must make this 1.
  int finished = 0;
};

TEST_F(MissionTest, TheStagesOpenAtTheSavedPageAlsoWhenTheChanceIsRefused) {
  Prepare();
  answer.Set("mission_stages", Json::Array());
  // Stage 1 is for the first tab, and 11 to 17 are for the second, enough for several pages there.
  for (const int id : {1, 11, 12, 13, 14, 15, 16, 17})
    answer["mission_stages"].Add(Json::Object({{"id", id}, {"mp_cost", 1}}));
  DataManager::homeScreenDisplayInfo().SetScreenMission();
  DataManager::homeScreenDisplayInfo().SetMissionScreenName(MissionScreenName::TrainingStageSelect, 2, 17);
  RefuseOnce("game/missionStageChance");
  LoadHome();
  for (int i = 0; i < 40 && DialogCount() == 0; ++i) Play(0.25);
  PressDialog(1);
  Play(2);
  EXPECT_TRUE(player::CanTouch("stage17/stageButton"));
  // The pages go round: forward from the last, which holds 17, comes the first with 11. Two steps
  // back pass the last page again and reach the one with 14.
  WaitAndTap({"pageArrow1"});
  EXPECT_TRUE(player::CanTouch("stage11/stageButton"));
  WaitAndTap({"pageArrow0", "pageArrow0"});
  EXPECT_TRUE(player::CanTouch("stage14/stageButton"));
  // Only stage 1 is left for this tab, so there is nothing to page through and the arrow must be
  // gone.
  WaitAndTap({"stageTab0"});
  EXPECT_FALSE(player::CanTouch("pageArrow0"));
}

TEST_F(MissionTest, WhatTheFirstBattleOpensIsToldAfterTheNoticesHoweverSlowTheServer) {
  Prepare();
  answer.Set("!title", Json::Parse("[3]"));
  // Forgets which of these tutorials have ended, then marks PreMission alone as ended. The other
  // way round, the deletion would take that mark away too.
  Util::Delete(PPKeys::KOBETSU_TUTORIAL);
  TutorialUtil::EndKobetsuTutorial(KobetsuType::PreMission);
  DataManager::homeScreenDisplayInfo().SetScreenMission();
  DataManager::homeScreenDisplayInfo().SetMissionScreenName(MissionScreenName::TrainingStageSelect, 1, 0);
  // The answer comes 0.3 seconds late, so it cannot be what puts the notice and the slides in
  // order. The slides must stay shut until okButton has been tapped, however the answer is timed.
  server.Fail({.how = Failure::Slow, .path = "game/missionStageChance", .seconds = 0.3});
  LoadHome();
  Play(3);
  ASSERT_TRUE(player::CanTouch("okButton"));
  EXPECT_FALSE(DataManager::HasOpenSlides());
  WaitAndTap({"okButton"});
  EXPECT_TRUE(DataManager::HasOpenSlides());
}

TEST_F(MissionTest, RivalsSurviveARefusedRefreshAndTooFewMpOpenTheRemedies) {
  EnterArea();
  WaitAndTap({"sparringButton", "stage2/stageButton", "playButton"});
  const std::string first = Says("rival0/total");
  RefuseOnce("game/missionRivalList");
  WaitAndTap({"refreshButton"});
  PressDialog(1);
  Play(0.5);
  // A refused refresh must leave the old rivals standing. The next one goes through and has to
  // bring others, which shows in the first rival's total.
  EXPECT_EQ(Says("rival0/total"), first);
  WaitAndTap({"refreshButton"});
  EXPECT_NE(Says("rival0/total"), first);

  // Changes the client's MP only; the account at the server stays as it was. So the first tap must
  // be stopped before a request is sent, which the empty list of requests proves, and the later
  // battle can still be accepted.
  DataManager::main_info().mp = 0;
  WaitAndTap({"rival2", "fightButton"});
  EXPECT_FALSE(player::CanTouch("fightButton"));
  EXPECT_TRUE(server.Requests("game/missionTrainingStart").empty());
  // Closes the remedies that cover fightButton, so that it can be tapped again.
  player::PressKey(Key::Back);
  DataManager::main_info().mp = 1;  // just enough
  WaitAndTap({"fightButton"});
  EXPECT_EQ(SceneAfterChange(), "Mission");
  // Buttons count from 0 and the request's rivals from 1, so rival2 is number 3.
  EXPECT_EQ(DataManager::mission_result_info().result.rival_no, 3);
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(MissionTest, TheChosenTeamFightsWithTheChosenItems) {
  const struct {
    std::initializer_list<const char*> way, fight;
    const char* request;
  } battles[] = {
      {{"sparringButton", "stage2/stageButton"},
       {"playButton", "rival2", "fightButton"},
       "missionTrainingStart"},
      {{"visitationButton", "disasterButton"}, {"playButton", "fightButton"}, "eventDisasterStart"}};
  for (const auto& battle : battles) {
    // Forgets the screen the round before has left noted, so that the second way starts from the
    // area's top as well.
    DataManager::homeScreenDisplayInfo() = {};
    EnterArea();
    WaitAndTap(battle.way);
    WaitAndTap({"partyTab1", "itemIcon1/button", "item203", "closeButton"});
    WaitAndTap(battle.fight);
    const Json sent = LastBody(battle.request);
    // Tabs count from 0 and parties from 1: partyTab1 stands for party 2.
    EXPECT_EQ(sent.Get<int>("party_no"), 2) << battle.request;
    EXPECT_THAT(sent["items"].Dump(), testing::HasSubstr("203")) << battle.request;
  }
}

TEST_F(MissionTest, AVisitSpendsTheChosenMpAndADisasterCanBeLetGo) {
  EnterArea();
  WaitAndTap({"visitationButton", "disasterButton", "playButton"});
  // Read as a number without its separators, so that it can be multiplied and written in the same
  // form again.
  const int attack = Util::GetRemove3DigitInt(Says("attack"));
  // Leaves the question and opens it anew, so the choice of MP has to outlast its window. An
  // attack of 1,200 must then read 6,000.
  WaitAndTap({"useMp2", "backButton", "playButton"});
  EXPECT_EQ(Says("attack"), Util::Get3DigitSring(5 * attack));
  RefuseOnce("game/eventDisasterStart");
  WaitAndTap({"fightButton"});
  PressDialog(1);
  // The refused request is still on record at the server. The button's index 2 stands for 3 MP.
  EXPECT_EQ(Json::Parse(server.Requests("game/eventDisasterStart").at(0).body).Get<int>("subtract_mp"), 3);
  WaitAndTap({"giveUpButton"});
  PressDialog(2);
  Play(1);
  PressDialog(1);
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_FALSE(DataManager::mission_select_info().HaveYakusai());
}

TEST_F(MissionTest, AFallTellsTheClassThePointsAndEachRungUpToTheLast) {
  server.SetNow(DateTime(2027, 5, 4, 12));
  LogIn();
  const EventInfo& events = DataManager::event_info_list();
  // The last rung of the event's rewards, the one the fall has to reach.
  const int last = events.GetEventTopInfo(events.GetEventId()).reward_point.back();
  server.EditUser(sample::Accounts::kSampleUid, [&](Json& user) {
    // One point short of the last rung, and below with a league score just short of the next
    // class, so that this one fall passes both. The account must be edited before ShowFall, whose
    // request reckons from it.
    user["items"].Set(std::to_string(ToInt(events.GetEventPointID())), last - 1);
    user["sage_league_status"].Set("league_score", 1199);
  });
  ShowFall();
  DataManager::my_item().SetItemCount(events.GetEventPointID(), last);  // and no further
  WaitAndTap({"skipCount"});
  EXPECT_EQ(Says("classText"), "5");
  EXPECT_EQ(Says("leagueScore"), "89 Pt");
  // The windows come one after another in this order, and each has to be tapped away before the
  // next is looked for.
  for (const char* window : {"classUp", "eventPoints", "MissionEventScoreRewardWindow"}) {
    EXPECT_TRUE(player::CanTouch(window)) << window;
    player::TapAt({0, 600});
    Play(1);  // he reads what comes next before he closes it
  }
  Play(2);
  if (player::CanTouch("postponeButton")) WaitAndTap({"postponeButton"});
  WaitAndTap({"leaveButton"});
  EXPECT_EQ(finished, 1);
}

TEST_F(MissionTest, APrizeIsToldAlsoWhereItsStoryIsOpenAlready) {
  constexpr int kStory = 102, kPoints = 200;
  server.SetNow(DateTime(2027, 5, 4, 12));
  LogIn();
  const EventInfo& events = DataManager::event_info_list();
  server.EditUser(sample::Accounts::kSampleUid, [&](Json& user) {
    // The server starts at 199 points, and the client is later set to exactly 200, the rung under
    // test. The league is left alone, so no classUp is expected among the windows.
    user["items"].Set(std::to_string(ToInt(events.GetEventPointID())), kPoints - 1);
  });
  ShowFall();
  // Makes sure of the premise: the story is open before its prize is told, so the prize cannot be
  // recognised by a story that has just opened.
  ASSERT_TRUE(DataManager::scenario_select_info().EventStoryIsUnlocked(kStory));
  DataManager::my_item().SetItemCount(events.GetEventPointID(), kPoints);
  WaitAndTap({"skipCount"});
  for (const char* window : {"eventPoints", "MissionEventScoreRewardWindow"}) {
    EXPECT_TRUE(player::CanTouch(window)) << window;
    player::TapAt({0, 600});
    Play(1);
  }
}

TEST_F(MissionTest, ADisasterWhoseTimeRunsOutInTheListIsNotVisited) {
  Prepare();
  // A quarter of a minute is 15 seconds. The list is opened within that time, and the 16 seconds
  // played afterwards outlast it.
  answer["disaster"].Set("limit_time", DataManager::GetAcutalServerTime().AddMinutes(0.25).ToString());
  DataManager::homeScreenDisplayInfo().SetScreenMission();
  EnterHome();
  WaitAndTap({"visitationButton"});
  Play(16);
  WaitAndTap({"disasterButton"});
  EXPECT_EQ(Dialog().titleText, Localized("HOME_GAME_MISSION_VISIT_STAGE_FAILED_TITLE"));
  // Brings the server to the client's time, past the limit, before home asks it again.
  server.SetNow(DataManager::GetAcutalServerTime());
  PressDialog(1);
  DataManager::homeScreenDisplayInfo().SetScreenMission();
  EnterHome();
  WaitAndTap({"visitationButton"});
  EXPECT_TRUE(player::CanTouch("sparringButton")) << "nothing is offered any more";
}

TEST_F(MissionTest, TheRoadToADisasterShutsUnderAFingerThatComesTooLate) {
  Prepare();
  answer["disaster"].Set("limit_time", DataManager::GetAcutalServerTime().AddMinutes(0.25).ToString());
  DataManager::homeScreenDisplayInfo().SetScreenMission();
  EnterHome();
  // Here the time runs out before the button is tapped, so the tap must lead nowhere and the top
  // must still be showing.
  Play(16);
  WaitAndTap({"visitationButton"});
  EXPECT_TRUE(player::CanTouch("sparringButton"));
  EXPECT_TRUE(player::Find("visitationMask")->IsActive());
}

TEST_F(MissionTest, BackLeadsToTheTopAlsoIfTheDisastersTimeRanOutOnTheWayToIt) {
  Prepare();
  answer["disaster"].Set("limit_time", DataManager::GetAcutalServerTime().AddMinutes(0.25).ToString());
  DataManager::homeScreenDisplayInfo().SetScreenMission();
  EnterHome();
  const DateTime end = DataManager::mission_select_info().GetSingleYakusai().end_time;
  ASSERT_TRUE(PlayUntil([&] { return DataManager::GetTimeDifference(end).TotalSeconds() < 0.5; }));
  // Tapped directly, because WaitAndTap plays 0.7 seconds before its tap and less than 0.5 are
  // left. The second played next carries the clock past the end while the screen is changing.
  player::Tap("visitationButton");
  Play(1);
  WaitAndTap({"backButton"});
  Play(1);
  EXPECT_TRUE(player::CanTouch("sparringButton"));
}

TEST_F(MissionTest, TheWeeksClassIsToldAtHome) {
  Prepare();
  answer["user"]["sage_league_status"].Set("week_sage_class", 10);
  LoadHome();
  for (int i = 0; i < 40 && !player::CanTouch("okButton"); ++i) Play(0.25);
  EXPECT_EQ(Says("classText"), "10");
  WaitAndTap({"okButton"});
  EXPECT_TRUE(player::CanTouch("missionButton"));
}

TEST(MissionClockTest, DropsTheDaysAndIsRedInTheLastTenMinutes) {
  // 600 seconds are still plain and 599 are red. 90'061 seconds are one day and 3'661 more, of
  // which 01:01:01 remains. A negative span is held at zero, in red.
  for (const auto& [seconds, text] : {std::pair(600, "00:10:00"),
                                      {599, "<color=#ff1568>00:09:59</color>"},
                                      {90'061, "01:01:01"},
                                      {-5, "<color=#ff1568>00:00:00</color>"}})
    EXPECT_EQ(DisasterFacts::ClockText(TimeSpan::FromSeconds(seconds)), text);
}

}  // namespace

}  // namespace velumen

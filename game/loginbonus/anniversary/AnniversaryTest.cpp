/*
 * Plays the anniversary shows against a test server, from login to the end of a show or the next
 * scene. The fixture logs in on a given day, which decides the offers, and then a test either
 * begins one edition by name and counts its ends or loads the scene that picks the show itself.
 * Refused requests and repeated logins check what the server and the offers remember. Two plain
 * tests cover the race course and the counting of days.
 */
#include <gtest/gtest.h>

#include "engine/testing/Player.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/loginbonus/anniversary/AnniversaryEndpoints.h"
#include "game/loginbonus/anniversary/AnniversaryShow.h"
#include "game/loginbonus/race/RaceCourse.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"

namespace velumen {
namespace {

class AnniversaryTest : public GameFixture {
 protected:
  // The day is set before the login, because the offers come with the login's answer. A failed
  // ASSERT here leaves this helper but not the calling test.
  void LogInOn(DateTime day) {
    server.SetNow(day);
    game.UseSampleAccount();
    UseEmptyScenes();
    ASSERT_EQ(PostAndWait(LogInApi(), /*before_title=*/true), Outcome::Succeeded);
  }
  void Begin(const char* edition) {
    // The callback counts the reported ends, so a test can tell one end from none or two.
    Instantiate<AnniversaryShow>(edition, scene)->Init({this, [this] { ++ends; }});
  }
  void TapWhenThere(const char* name) {
    // Buttons turn up in the middle of animations, so this plays on until the button can be
    // touched instead of tapping at a fixed time.
    ASSERT_TRUE(PlayUntil([&] { return player::CanTouch(name); }, 60)) << name;
    player::Tap(name);
    Play(0.4);
  }

  // A reference to the live record, so a test that changes it changes what the next show reads.
  LoginOffers& offers = DataManager::login_offers();
  int ends = 0;
};

TEST(RaceCourseTest, BarricadesSwapLanes) {
  EXPECT_EQ((RaceCourse{{2, 0, 2, 0}}.GoalLane(0)), 2);
  EXPECT_EQ((RaceCourse{{0, 0, 2, 2}}.GoalLane(1)), 1);
  Random dice;
  dice.Script({1, 1, 1, 1, 0, 1});
  // Both courses are drawn from the same scripted dice, so the second goes on from the state the
  // first left and the two lines can't change places.
  EXPECT_EQ(RaceCourse::Drawn(dice).barricadeLaneNum.back(), 0);
  EXPECT_EQ(RaceCourse::Drawn(dice).barricadeLaneNum.back(), 2);
}

TEST(AnniversaryRecordTest, DaysAreCountedAcrossTheEndOfAMonth) {
  const AnnivDayLoginBonusInfo info(Json::Parse(R"({"login_day": 1, "start_time": "2027-09-28 04:00:00",
      "end_time": "2027-10-03 23:59:59", "box_presents": [{"item": null}, {"item": {"type": 1, "id": 2, "count": 5}}]})"));
  // 28 September to 3 October makes six days, and on day 1 five of them are still to come. The
  // null item in the first box yields no reward group, so one is left of two.
  EXPECT_EQ(info.RemainingDays(), 5);
  EXPECT_EQ(info.rewardGroupList.size(), 1u);
}

TEST_F(AnniversaryTest, TheRacePostsTheRunnerThatWasTappedAndGivesARefusedChoiceBack) {
  LogInOn({2027, 7, 11, 12});
  Begin("AnniversaryLoginBonusController");
  Service<Random>().Script({0, 0});  // 310, 311, 312 stand as 311, 312, 310
  RefuseOnce("game/firstAnnivLogBoSelect");
  TapWhenThere("runner0");
  TapWhenThere("raceButton");
  TapWhenThere("button1");
  // Tapped again without a new runner: the earlier choice must have outlived the refusal.
  // `runner0` stands for 311 here, which the last request has to carry.
  TapWhenThere("raceButton");
  TapWhenThere("skipButton");
  TapWhenThere("closeButton");
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(Json::Parse(server.Requests("game/firstAnnivLogBoSelect").back().body).Get<int>("char_id"), 311);
  EXPECT_FALSE(offers.IsDueAtTitle());
}

TEST_F(AnniversaryTest, RefusedDoorsLeadOnAndOpenAtTheirEndNextTime) {
  LogInOn({2027, 8, 3, 12});
  Begin("Anniv2ndLoginBonusController");
  RefuseOnce("game/secondAnnivLogBo");
  TapWhenThere("skipButton");
  // Answers the message about the refusal. The show then ends without its reward window, so there
  // is no `closeButton` to wait for.
  TapWhenThere("button1");
  EXPECT_EQ(ends, 1);
  PostAndWait(LogInApi(), true);
  // With `skip_flag` set, the next show leaves out the doors and goes straight to the line-up.
  EXPECT_TRUE(offers.IsSecondDue() && offers.anniv_2nd_logbo_info.skip_flag);
}

TEST_F(AnniversaryTest, TheBookTakesATapForEachPage) {
  LogInOn({2027, 9, 8, 12});
  Begin("Anniv3rdLoginBonusController");
  // One tap opens the book, and the third day has three pages.
  for (int tap = 0; tap < 1 + 3; ++tap) TapWhenThere("tapButton");
  TapWhenThere("closeButton");
  EXPECT_EQ(ends, 1);
}

TEST_F(AnniversaryTest, ADayWithoutWizardsOrPresentsEndsByItselfAndAnOpenPickFollows) {
  LogInOn({2027, 10, 4, 12});
  UseEmptyScenes({"GachaAnimation"});
  DataManager::select_gacha_info().isSelectGacha = true;
  // Changed after the login, which would otherwise fill the record again. With no day and no
  // rewards the scene must move on without a tap.
  offers.anniv_4th_logbo_info.login_day = 0;
  offers.anniv_4th_logbo_info.rewardGroupList.clear();
  SceneManager::Instance()->LoadScene("AnniversaryLogbo");
  EXPECT_TRUE(PlayUntil([] { return SceneManager::Instance()->actualScene == "GachaAnimation"; }, 10));
}

TEST_F(AnniversaryTest, AShowThatWasLeftComesAgainAndOneThatWasSeenDoesNot) {
  const auto log_in_anew = [&] {
    // Emptied first, so that what is checked afterwards comes from the new login and not from the
    // old record.
    offers = {};
    PostAndWait(LogInApi(), true);
  };
  for (const DateTime day : {DateTime(2027, 9, 7, 12), DateTime(2027, 10, 5, 12)}) {
    SCOPED_TRACE(day.ToString());
    LogInOn(day);
    SceneManager::Instance()->LoadScene("AnniversaryLogbo");
    TapWhenThere("tapButton");
    // The show was begun with one tap but not finished, so the server must offer it again.
    log_in_anew();
    EXPECT_TRUE(offers.IsOwnSceneDue());

    SceneManager::Instance()->LoadScene("AnniversaryLogbo");
    for (const char* button : {"tapButton", "skipButton", "closeButton"}) TapWhenThere(button);
    EXPECT_TRUE(PlayUntil([] { return SceneManager::Instance()->actualScene == "Home"; }, 10));
    log_in_anew();
    EXPECT_FALSE(offers.IsOwnSceneDue());
  }
}

TEST_F(AnniversaryTest, AGiftIsChosenOnceAndAGroupWithoutAScreenIsPassedOver) {
  LogInOn({2027, 11, 16, 12});
  // An empty entry for group 0, which has no screen of its own, must not hold up the group that
  // does.
  offers.selection_login_bonus_info.loginBonusSelections[LoginBonusGroupId{0}] = {};
  SceneManager::Instance()->LoadScene("AnniversaryLogbo");
  RefuseOnce("game/selectLogBo");
  TapWhenThere("bookButton0");
  TapWhenThere("button1");
  // The refused first book leaves the choice open, so the second book can still be taken.
  TapWhenThere("bookButton1");
  TapWhenThere("closeButton");
  EXPECT_TRUE(PlayUntil([] { return SceneManager::Instance()->actualScene == "Home"; }, 10));
  EXPECT_FALSE(offers.selection_login_bonus_info.HasData());
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("02001"));

  int item = 0;
  // Asks for the same group again with another choice. The answer must repeat the gift already
  // given. `item` is captured by reference and has to stay in scope until the answer has come.
  Post(SelectLogBoApi(LoginBonusGroupId{1}, 3),
       {this, [&](const SelectLogBoApi& again) { item = again.rewards.at(0).info.at(0).id; }});
  EXPECT_TRUE(PlayUntil([&] { return item > 0; }, 5));
  EXPECT_EQ(item, 6) << "the second book's, as before";
}

}  // namespace
}  // namespace velumen

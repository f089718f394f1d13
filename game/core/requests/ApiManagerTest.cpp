/*
 * Posts small records to the sample server, makes that server fail in chosen ways, and checks what
 * the record, its caller and the player each get to see. The records write into one shared string,
 * `story`, and some callbacks add to it, so a single comparison proves both what happened and in
 * which order. `outcome` tells which callback `PostAndWait` got and is `Open` while neither has
 * come. A failure must be set up before the request that it is to hit.
 */
#include "engine/draw/Image.h"
#include "engine/draw/Stage.h"
#include "engine/storage/Preferences.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Traits.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/language/Localized.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using testing::HasSubstr;

constexpr const char* kPath = "game/probe";

/// Carries a change of the player's, and tells what became of it.
struct ProbeApi : Endpoint {
  // The string is only borrowed. A request may still write to it from its destructor, so it must
  // outlive the request.
  explicit ProbeApi(std::string& story, std::string path = kPath)
      : Endpoint(path, {{"change", 1}}), story(&story) {}
  // `Get` throws before anything is appended if the value is no integer. The story then holds
  // nothing but what `OnFailure` adds.
  void SetResponse(const Json& answer) override {
    *story += "applied " + std::to_string(answer.Get<int>("value"));
  }
  void OnFailure() override { *story += "put back"; }
  std::string* story;
};

// A probe with a trait as its second base, where `TraitOf` looks for it. `Post` keeps the full
// type of the record, so the trait is not sliced off.
template <class Trait>
struct Saying : ProbeApi, Trait {
  using ProbeApi::ProbeApi;
};

class Requests : public GameFixture {
 protected:
  Requests() {
    UseEmptyScenes();
    for (const char* path : {kPath, "game/acceptServiceTerm", "game/login"}) {
      server.Serve(path, R"({"status":0,"value":7})");
    }
    scene->AddChild("screen")->Add<Image>()->Node().place.SetSize({100, 100});
  }

  // Needs a request to `kPath` that has already arrived, since `back()` of an empty list is
  // undefined.
  sample::Request LastSent() const { return server.Requests(kPath).back(); }

  std::string story;
};

TEST_F(Requests, EveryTroubleEndsInItsDialogAndLeavesTheScreenUsable) {
  // Silence and stalling last beyond `kLongWait`, 19 seconds, and so give 1007; a dropped
  // connection fails sooner and gives 1008. A 400 is read like an answer, so its status counts if
  // it has one, while a 500 is refused unread even if its body claims success. The 200'000
  // brackets exceed `kLongAnswer` and thus take the way through the background job.
  const struct {
    const char* name;
    Failure failure;
    const char* code;
    const char* leads_to = "Title";
  } cases[] = {
      {"no answer", {.how = Failure::Silence}, "1007"},
      {"stalls half way", {.how = Failure::Stall}, "1007"},
      {"closed without a word", {.how = Failure::Drop}, "1008"},
      {"breaks off half way", {.how = Failure::BreakOff}, "1008"},
      {"400 with a status",
       {.how = Failure::Http, .code = 400, .body = R"({"status":10015})"},
       "10015",
       "Home"},
      {"400 without", {.how = Failure::Http, .code = 400, .body = "Bad Request"}, "1003"},
      {"403", {.how = Failure::Http, .code = 403}, "9376"},
      {"no room on the disk", {.how = Failure::Http, .code = 507}, "9873"},
      {"500 that claims success",
       {.how = Failure::Http, .code = 500, .body = R"({"status":0,"value":7})"},
       "9376"},
      {"no body", {.how = Failure::Http, .code = 204}, "1003"},
      {"half a body", {.how = Failure::Truncate}, "1003"},
      {"noise", {.how = Failure::Nonsense}, "1003"},
      {"much noise", {.how = Failure::Nonsense, .body = std::string(200'000, '[')}, "1003"},
      {"no object", {.how = Failure::Nonsense, .body = "[0]"}, "1003"},
      {"status as text", {.how = Failure::Nonsense, .body = R"({"status":"0"})"}, "1003"},
      {"value as text", {.how = Failure::Nonsense, .body = R"({"status":0,"value":"7"})"}, "1113"},
      {"unknown status", {.how = Failure::Status, .code = 12345}, "12345"},
  };
  // Copies each case, because the path is filled in below and the table is const.
  for (auto [name, failure, code, leads_to] : cases) {
    SCOPED_TRACE(name);
    story.clear();
    failure.path = kPath;
    failure.how == Failure::Silence || failure.how == Failure::Stall ? Silence(kPath, failure.how)
                                                                     : server.Fail(failure);
    PostAndWait(ProbeApi(story));
    ASSERT_EQ(DialogCount(), 1);
    EXPECT_EQ(Dialog().errorNum, code);
    EXPECT_FALSE(ApiManager::Instance()->IsAPIConnecting());

    // The retry dialogs fail the request only when this button is pressed; the fatal ones and the
    // refused statuses have failed it before they open. Either way the record must hear of it
    // exactly once, though the request's destructor would tell it too.
    PressDialog(1);
    EXPECT_EQ(outcome, Outcome::Failed);
    EXPECT_EQ(story, "put back");
    EXPECT_EQ(SceneAfterChange(), leads_to);
    EXPECT_TRUE(GraphicsAt({}).empty()) << "something still covers the scene";
    TakeErrors();
  }
}

TEST_F(Requests, ASlowAnswerIsWaitedForBehindTheConnectingSign) {
  server.Fail({.how = Failure::Slow, .path = kPath, .seconds = 0.1});
  EXPECT_TRUE(player::CanTouch("screen"));
  Post(ProbeApi(story));
  // `Post` raises the connecting window before it returns, so touches are blocked without a frame
  // in between.
  EXPECT_FALSE(player::CanTouch("screen"));
  Play(1);
  EXPECT_EQ(story, "applied 7");
  EXPECT_TRUE(player::CanTouch("screen"));
}

TEST_F(Requests, OneRetrySendsAllThatTheNetworkLostAgain) {
  server.Fail({.how = Failure::Drop, .path = kPath, .times = 2});
  Post(ProbeApi(story));
  // Still open, because a lost request waits for the player's choice before it calls anyone back.
  EXPECT_EQ(PostAndWait(ProbeApi(story)), Outcome::Open);
  Play(1);
  ASSERT_EQ(DialogCount(), 1);
  PressDialog(2);
  Play(1);
  EXPECT_EQ(story, "applied 7applied 7");
  // Two that were lost and two sent again by the one press.
  EXPECT_EQ(server.Requests(kPath).size(), 4u);
  EXPECT_EQ(LastSent().body, R"({"change":1})");
  EXPECT_EQ(SceneAfterChange(), "Splash");
}

// Only the dialog's callbacks keep the request alive by now. When they go, its destructor tells
// the record, but calls neither callback, so the outcome stays open.
TEST_F(Requests, ARetryDialogThatIsSweptAwayGivesTheChangeBack) {
  server.Fail({.how = Failure::Drop, .path = kPath});
  PostAndWait(ProbeApi(story));
  ErrorManager::Instance()->GoToTitle();
  SceneAfterChange();
  EXPECT_EQ(story, "put back");
  EXPECT_EQ(outcome, Outcome::Open);
}

TEST_F(Requests, WhatSpendsIsNeverSentTwice) {
  // In the sample world a 507 is handled before `dont_retry_api` is looked at and would offer a
  // retry.
  Service<ServerListEnv>().is_sample_world = false;  // where 507 would speak of the player's disk
  for (const Failure& failure : {Failure{.how = Failure::Drop, .path = kPath},
                                 Failure{.how = Failure::Http, .path = kPath, .code = 507}}) {
    const std::size_t before = server.Requests(kPath).size();
    server.Fail(failure);
    EXPECT_EQ(PostAndWait(Saying<dont_retry_api>(story)), Outcome::Failed);
    EXPECT_THAT(TakeErrors(), HasSubstr("1101"));
    EXPECT_EQ(Dialog().Button2Text, "");
    PressDialog(1);
    EXPECT_EQ(SceneAfterChange(), "Home");
    EXPECT_EQ(server.Requests(kPath).size(), before + 1);
  }
}

TEST_F(Requests, ADeveloperHearsOfARetryThatWouldPayTwice) {
  LogIn();
  struct Forgetful : Endpoint {
    Forgetful() : Endpoint("game/staminaRecover", {{"type", 2}, {"mp", 1}}) {}
  };
  server.EditUser(Util::Uid(), [](Json& user) { user["params"].Set("stamina_mp", 0); });
  // The request itself goes well; the missing trait shows up in the log alone.
  EXPECT_EQ(PostAndWait(Forgetful()), Outcome::Succeeded);
  EXPECT_THAT(TakeErrors(), HasSubstr("game/staminaRecover"));
}

// For this path the request fails before the dialog opens, and the retry button runs
// `retry_callback` instead of sending again. Hence the order of the story and the single request.
TEST_F(Requests, TheTermsAreRetriedByTheirCaller) {
  server.Fail({.how = Failure::Drop, .path = "game/acceptServiceTerm"});
  Post(ProbeApi(story, "game/acceptServiceTerm"), {}, {this, [&] { story += ", failed"; }}, false,
       {this, [&] { story += ", retried"; }});
  Play(1);
  PressDialog(2);
  EXPECT_EQ(story, "put back, failed, retried");
  EXPECT_EQ(server.Requests("game/acceptServiceTerm").size(), 1u);
}

TEST_F(Requests, AServerThatKeepsAskingGetsItAgainLessAndLessOften) {
  server.Fail({.how = Failure::Status, .path = kPath, .code = 90005, .times = Failure::kAlways});
  Post(ProbeApi(story));
  Play(30);
  // The pauses run 0, 0.25, 0.5, 1, 2, 4 and then 8 seconds, so requests leave at about 0, 0,
  // 0.25, 0.75, 1.75, 3.75, 7.75, 15.75 and 23.75: nine within the 30 seconds.
  EXPECT_THAT(server.Requests(kPath).size(), testing::AllOf(testing::Gt(5u), testing::Lt(12u)));
  EXPECT_TRUE(ApiManager::Instance()->IsAPIConnecting());

  server.StopFailing();
  server.Serve(kPath, R"({"status":200008,"value":8})");
  // Longer than the longest pause of 8 seconds, so the next attempt surely falls into it.
  Play(9);
  EXPECT_EQ(story, "applied 8");
}

TEST_F(Requests, BeforeTheTitleNothingIsAFailure) {
  server.Fail({.how = Failure::Drop, .path = kPath});
  EXPECT_EQ(PostAndWait(ProbeApi(story), /*before_title=*/true), Outcome::Succeeded);
  server.Serve(kPath, R"({"status":90000,"value":3})");
  EXPECT_EQ(PostAndWait(ProbeApi(story), /*before_title=*/true), Outcome::Succeeded);
  // The lost request puts its change back and still calls the success callback. The refused status
  // is ignored and its answer applied.
  EXPECT_EQ(story, "put backapplied 3");
  EXPECT_EQ(DialogCount(), 0);
}

TEST_F(Requests, ADueDownloadOrANewDayStopsAllThatDoNotSayOtherwise) {
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_story2);  // and nothing was ever downloaded
  EXPECT_EQ(PostAndWait(Saying<dont_check_api>(story)), Outcome::Succeeded);
  story.clear();
  EXPECT_EQ(PostAndWait(ProbeApi(story)), Outcome::Open);
  EXPECT_THAT(Dialog().wintext, testing::ContainsRegex("[0-9]\\.[0-9][0-9] MB"));
  PressDialog(2);
  EXPECT_EQ(SceneAfterChange(), "Download");

  // At this step the gate no longer asks about downloads, which leaves the new day as the only
  // thing that can stop the request.
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_download);
  DataManager::SetServerTime(DataManager::GetAcutalServerTime().AddDays(2));
  Post(ProbeApi(story));
  EXPECT_EQ(Dialog().wintext, Localized("SCENE_MANAGER_DATE_CHANGE_TEXT"));
  // A stopped request calls no callback, but its destructor still tells the record, once for each
  // of the two.
  EXPECT_EQ(story, "put backput back");
  EXPECT_EQ(server.Requests(kPath).size(), 1u);
}

TEST_F(Requests, HeadersSayWhoAsksAndDevelopersSendMore) {
  Util::SetDid("d1");
  Util::SetFileVer(12);
  Service<ProtectedPreferences>().SetText(PPKeys::DEBUG_PASSWORD, "open up");
  ApiManager::Instance()->set_dev_set_time(DateTime(2030, 1, 2, 12));
  PostAndWait(ProbeApi(story));
  EXPECT_EQ(LastSent().Header("x-did"), "d1");
  // The tutorial still runs, so the version 12 set above is not sent.
  EXPECT_EQ(LastSent().Header("x-filever"), "99999999");
  EXPECT_EQ(LastSent().Header("language"), "cht");
  EXPECT_EQ(LastSent().Header("authorization"), "");
  EXPECT_EQ(LastSent().body, R"({"change":1})");
  EXPECT_EQ(DataManager::GetAcutalServerTime().Year(), 2026);

  Service<ServerListEnv>().flavour = ServerListEnv::Flavour::Debug;
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  // Needs `dont_check_api`: with the tutorial over, the due download would stop it at the gate.
  PostAndWait(Saying<dont_check_api>(story, "game/login"));
  const sample::Request sent = server.Requests("game/login").back();
  EXPECT_EQ(sent.Header("x-filever"), "12");
  EXPECT_EQ(sent.Header("authorization"), "open up");
  EXPECT_EQ(sent.body, R"({"change":1,"_setTime":"2030-01-02 12:00:00"})");
  // The developer's clock takes the place of the server's `x-time`.
  EXPECT_EQ(DataManager::GetAcutalServerTime().Year(), 2030);
}

TEST_F(Requests, NoticesComeBetweenTheRecordAndItsCaller) {
  ApiManager::Instance()->take_notices = [&](const Json&, bool now) {
    story += now ? ", shown" : ", queued";
  };
  Post(ProbeApi(story), {this, [&] { story += ", called; "; }});
  Play(0.1);
  // Must come second. The trait enters the path in a set that is never emptied, so a plain probe
  // on the same path would be queued from then on.
  Post(Saying<dont_show_popup_api>(story), {this, [&] { story += ", called; "; }});
  Play(0.1);
  EXPECT_EQ(story, "applied 7, shown, called; applied 7, queued, called; ");
}

TEST_F(Requests, TwoHomeAnswersWaitForOneLoadOfTheTables) {
  game.UseSampleAccount();
  int answered = 0;
  // Both answers can arrive before the tables are loaded, and each then asks for the load. One
  // fetch has to serve both callbacks.
  for (int i = 0; i < 2; ++i) Post(HomeApi(), {this, [&] { ++answered; }});
  ASSERT_TRUE(PlayUntil([&] { return answered == 2; }));
  EXPECT_EQ(DataManager::main_info().rank, 27);
  EXPECT_EQ(server.Requests("QxMasterData").size(), 1u);
}

}  // namespace
}  // namespace velumen

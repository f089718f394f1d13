/*
 * Plays the title scene as a player would and checks where a tap on the start button leads. A test
 * first puts in place what the server will answer or how it will fail, then opens the title with
 * or without a known account, taps objects by their template names, and looks at the scene
 * reached, the requests counted or the pictures shown. The answer must be set before the step that
 * asks for it: what game/title gives, before the title opens; what game/login gives, before the
 * tap.
 */
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/text/Label.h"
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/title/TitleGuests.h"
#include "game/title/TitleSceneController.h"
#include "game/title/testing/TitleFixture.h"

namespace velumen {
namespace {

using TitleTest = TitleFixture;

// The id 7 has to come back as service_term_id when the terms are accepted.
constexpr const char* kNewTerms =
    R"({"status": 0, "service_term": {"id": 7, "html_name": "terms_of_service"}})";
// The code 2 marks the account as a warned one, which brings up the warning window after the
// login.
constexpr const char* kWarned = R"({"status": 0, "user_type_code": 2})";
// The two card ids are a draw still waiting for its choice; with them the way leads to
// GachaAnimation before Home.
constexpr const char* kWarnedWithAPick =
    R"({"status": 0, "user_type_code": 2, "select_gacha_card_ids": [4, 5], "character_card_album": []})";

TEST_F(TitleTest, AKnownPlayerLogsInOnceHoweverOftenHeTaps) {
  OpenTitleAsKnownPlayer();
  player::Tap("startButton");
  // Forty rounds of 0.02 seconds keep tapping for 0.8 seconds while the login and the change of
  // scene are under way, and still a single login may be sent.
  for (int frame = 0; frame < 40; ++frame) {
    player::TapAt({});
    Play(0.02);
  }
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_EQ(Sent("game/login"), 1);
}

TEST_F(TitleTest, NewTermsAreAcceptedBeforeTheNextTapLogsIn) {
  server.Serve("game/title", kNewTerms);
  OpenTitleAsKnownPlayer();
  Tap("startButton");
  Tap("decline");
  AcceptTerms();
  // The terms were opened twice, once declined and once accepted, and the version was checked both
  // times. Accepting does not log in by itself, so the login count is still 0 until the next tap.
  EXPECT_EQ(Sent("game/checkAppVersion"), 2);
  EXPECT_EQ(LastBody("game/acceptServiceTerm").Dump(), R"({"service_term_id":7})");
  EXPECT_EQ(Sent("game/login"), 0);
  Tap("startButton");
  EXPECT_EQ(SceneAfterChange(), "Home");
}

TEST_F(TitleTest, RetryingTheAcceptanceShowsTheTermsAgain) {
  server.Serve("game/title", kNewTerms);
  OpenTitleAsKnownPlayer();
  server.Fail({.how = Failure::Drop, .path = "game/acceptServiceTerm"});
  AcceptTerms();
  PressDialog(2);
  // The dialog's button brings the terms back, and accept has to be tapped once more; that makes
  // two acceptances in all. The start button can be touched again only when the terms are gone.
  Play(0.4);
  Tap("accept");
  EXPECT_EQ(Sent("game/acceptServiceTerm"), 2);
  EXPECT_TRUE(player::CanTouch("startButton"));
}

TEST_F(TitleTest, TheServersPicturesAreOnlyForThosePastTheTutorial) {
  server.Serve("game/title", R"({"status": 0, "title_image": "shop_bg", "logo_name": "event_logo_3",
      "logo_coord": [10, 200], "tap_name": "no_such_picture", "color_coord": "#ff0000"})");
  Service<Screen>().SetTall(true);
  const auto picture = [](const char* name) { return player::Find(name)->Find<Image>()->GetSprite().Name(); };
  // Opened without a known player first: the same served answer must leave the built-in title_bg
  // in place.
  OpenTitle();
  EXPECT_EQ(picture("titleImage"), "title_bg");

  OpenTitleAsKnownPlayer();
  EXPECT_EQ(picture("titleImage"), "shop_bg");
  // On the tall screen the logo is expected at 148 for the 200 that was sent, 52 less, while the
  // 10 across stays as it is.
  EXPECT_EQ(player::Find("logo")->place.Local(), Vec2(10, 148));
  // A name without a picture leaves the prompt with the picture it had.
  EXPECT_EQ(picture("tapToStart"), "tap_to_start");
  EXPECT_EQ(player::Find("version")->Find<Label>()->GetColor(), Color::Hex(0xff0000));
  TakeErrors();  // the missing picture
}

TEST_F(TitleTest, AWarnedPlayerGetsInOnlyByTheWindowsButton) {
  server.Serve("game/login", kWarned);
  server.Serve("game/totalPurchase", R"({"status": 0, "total": 1200})");
  OpenTitleAsKnownPlayer();
  Util::SetFriendId("42");
  Util::SetNickName("a/b 燈");
  Tap("startButton");
  Tap("inquiryButton");
  // The name holds a slash, a space and a character of three UTF-8 bytes. Unescaped, the slash
  // would split the address into one part more; here it becomes %2F, the space %20 and the last
  // character %E7%87%88. The 1200 is the total from game/totalPurchase.
  EXPECT_THAT(pages_in_browser,
              testing::ElementsAre(testing::EndsWith("/index/qfn/42/a%2Fb%20%E7%87%88/1200/")));
  // The back key closes the window without firing OnRead, so nothing leads on from the title.
  player::PressKey(Key::Back);
  Play(0.4);
  EXPECT_EQ(SceneAfterChange(), "Title");

  Tap("startButton");
  Tap("closeButton");
  EXPECT_EQ(SceneAfterChange(), "Home");
  // The login that ended at the back key does not count for the second tap, which has to log in
  // anew.
  EXPECT_EQ(Sent("game/login"), 2);
}

TEST_F(TitleTest, AWarnedPlayerFinishesHisDrawBeforeHome) {
  UseEmptyScenes({"GachaAnimation"});
  server.Serve("game/login", kWarnedWithAPick);
  OpenTitleAsKnownPlayer();
  Tap("startButton");
  Tap("closeButton");
  EXPECT_EQ(SceneAfterChange(), "GachaAnimation");
}

TEST_F(TitleTest, AWarnedNewcomerGoesOnWithHisGuide) {
  UseEmptyScenes({"Movie"});
  server.Serve("game/login", kWarned);
  OpenTitleAsKnownPlayer();
  // Set after the title is open, so that a player who came as a known one stands at the tutorial's
  // movie when the login is answered. The warning must not let him skip to Home.
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_movie);
  Tap("startButton");
  Tap("closeButton");
  EXPECT_EQ(SceneAfterChange(), "Movie");
}

TEST_F(TitleTest, TheSupportIsThereForWhoeverHasNoAccountYet) {
  OpenTitle();
  for (const char* button : {"menuButton", "inquiry"}) Tap(button);
  // The address ends with the purchase total, which is 0 where there is no account to ask about.
  EXPECT_THAT(pages_in_browser, testing::ElementsAre(testing::EndsWith("/0/")));
}

TEST_F(TitleTest, TheMenuComesBackAfterTheTermsAndOffersDeletionOnlyWithAnAccount) {
  OpenTitle();
  for (const char* button : {"menuButton", "terms", "closeButton"}) Tap(button);
  EXPECT_FALSE(player::CanTouch("deleteAccount"));
  // The menu button is not tapped again before this: closing the terms has to have brought the
  // menu back.
  Tap("community");
  EXPECT_THAT(pages_in_browser, testing::ElementsAre(testing::HasSubstr("community")));

  // The account appears while the same title stays open, so the menu must look for one each time
  // it opens and not once when the scene is built.
  game.UseSampleAccount();
  Tap("menuButton");
  EXPECT_TRUE(player::CanTouch("deleteAccount"));
  player::TapAt({0, 600});
  Play(0.4);
  EXPECT_TRUE(player::CanTouch("startButton"));
}

// Plays both guests of the title and writes down which of its shows was called. The April game is
// forced only while nothing has been written, so it comes once. The anniversary shows call `ended`
// at once, which lets the login go on without waiting.
struct Guests : Component, AprilFoolGuest, AnniversaryGuest {
  void LoadAfResources(Callback<> loaded) override { loaded(); }
  void CheckShowAf(Object&, Object&) override {}
  bool PlayRandomAfVoice() override { return false; }
  bool ForceAfMiniGame() const override { return shown.empty(); }
  void ShowMiniGame(Object&) override { shown += "game "; }
  void StartFirst(Object&, Callback<> ended) override { shown += "first", ended(); }
  void StartSecond(Object&, Callback<> ended) override { shown += "second", ended(); }
  std::string& shown;
  explicit Guests(std::string& shown) : shown(shown) {}
};

// Builds a login answer with one bonus entry for each name: "first" and "third" give
// first_anniv_logbo and third_anniv_logbo. The names are turned into std::string because two
// character pointers cannot be joined with +.
Json LoginWith(std::initializer_list<const char*> bonuses) {
  Json answer = Json::Object({{"status", 0}});
  for (const std::string bonus : bonuses) {
    answer.Set(bonus + "_anniv_logbo",
               Json::Object({{"end_time", "2030-01-01 00:00:00"}, {"login_day", 1}, {"skip_flag", false}}));
  }
  return answer;
}

TEST_F(TitleTest, TheAprilGameComesFirstAndThenTheYoungestAnniversary) {
  UseEmptyScenes({"AnniversaryLogbo", "GachaAnimation"});
  game.UseSampleAccount();
  Json with_a_pick = LoginWith({"first"});
  with_a_pick.Set("select_gacha_card_ids", Json::Array({4, 5}));
  with_a_pick.Set("character_card_album", Json::Array());
  // With "first" and "second" both present only "second" is shown. "third" and "fourth" are not
  // shown by the guest but lead to the scene AnniversaryLogbo, so `shown` stops at "game ". A
  // waiting draw comes after the anniversary, not in its place.
  const struct {
    Json answer;
    const char *shown, *scene;
  } cases[] = {{LoginWith({"first"}), "game first", "Home"},
               {with_a_pick, "game first", "GachaAnimation"},
               {LoginWith({"first", "second"}), "game second", "Home"},
               {LoginWith({"first", "third"}), "game ", "AnniversaryLogbo"},
               {LoginWith({"first", "fourth"}), "game ", "AnniversaryLogbo"}};
  for (const auto& each : cases) {
    server.Serve("game/login", each.answer.Dump());
    OpenTitle();
    std::string shown;
    TitleSceneController::Instance()->Node().Add<Guests>(shown);
    // The first tap goes to the April game and writes "game "; from then on it is no longer
    // forced, and the second tap logs in.
    Tap("startButton");
    Tap("startButton");
    EXPECT_EQ(SceneAfterChange(), each.scene);
    EXPECT_EQ(shown, each.shown);
  }
}

}  // namespace
}  // namespace velumen

/*
 * Enters home against a test server and checks where the player ends up, what is shown there and
 * what was asked of the server. A test first shapes the situation, through the tutorial step,
 * stored keys or the `answer` that the server will give, and then calls `EnterHome`, or `LoadHome`
 * where home is expected to be left or to fail. Changes to `answer` therefore belong before the
 * entry that shall meet them. `HomeRefusals` runs the same walk for a table of failed requests.
 */
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Templates.h"
#include "engine/testing/Player.h"
#include "game/core/endpoints/GachaEndpoints.h"
#include "game/core/endpoints/PartEndEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/BannerInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/player/training/PartResultInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/home/Features.h"
#include "game/home/HomeEntry.h"
#include "game/home/main/HomeEntryChain.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/model/testing/OpenRunFixture.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {

// Does nothing when it is opened, so the bonus stays up until the test itself calls
// `AfterLoginBonus` and destroys it.
class ShortLoginBonus : public HomeLoginBonus {
  void LoginBonusInit() override {}
};

namespace {

using namespace TutorialUtil;

const Registered<ShortLoginBonus> registered;

class HomeEntryTest : public HomeFixture {
 protected:
  void StandAtStep(int step) {
    SignUp();
    ContentUpdate::Instance()->Install(ContentUpdate::Instance()->Plan().value().maxVer);
    SetForceTutorialValue(step);
  }

  /// The server holds a run that has come to this part.
  void OpenRun(int part) {
    const Json run = Json::Parse(R"({"status": 1, "resin_id": 1, "party_no": 1, "param": [1, 1, 1, 1, 1],
        "part_id_candidates": [1100], "part_names": ["a"], "commu_level": [1, 1, 1, 1, 1]})");
    Json& training = answer["user"]["training_data"];
    for (const auto& [key, value] : run.Members()) training.Set(key, value);
    training.Set("part_no", part);
  }

  // Taps through whatever the tour puts up: a close button first, then OK, then `next`, and
  // otherwise a bare spot. It stops after 80 taps, which with 0.5 s each is 40 s on the test
  // clock.
  void TapOnUntil(const std::function<bool()>& there) {
    for (int taps = 0; taps < 80 && !there(); ++taps) {
      if (player::CanTouch("closeButton")) {
        player::Tap("closeButton");
      } else if (player::CanTouch("okButton")) {
        player::Tap("okButton");
      } else if (player::CanTouch("next")) {
        player::Tap("next");
      } else {
        player::TapAt({0, 300});
      }
      Play(0.5);
    }
    // An `ASSERT` in a helper leaves only the helper; the calling test is marked as failed but
    // runs on.
    ASSERT_TRUE(there());
  }

  std::string SceneOnceLeft() {
    EXPECT_TRUE(PlayUntil([] { return !Home(); }, 10));
    return SceneAfterChange();
  }
};

// ---- The forced tutorial ----

TEST_F(HomeEntryTest, ADrawThatWasBrokenOffIsMadeAndShown) {
  AddEmptyScreen("GachaGameScreen");
  StandAtStep(flag_gacha_result);
  // With no cards at this step, the first pass through `EndLoadAPI` posts the draw; the second has
  // a result to show and lets home open on it.
  EnterHome();
  EXPECT_TRUE(Home()->Shows("Gacha"));
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().gacha_id, GachaId{tutorial_gacha});
}

TEST_F(HomeEntryTest, TheTourEndsAtTheTitleAndHomeIsThenFree) {
  StandAtStep(flag_home1);
  EnterHome();
  TapOnUntil([] { return player::CanTouch("trainingButton"); });
  EXPECT_FALSE(player::CanTouch("screenButton4"));
  Tap("trainingButton");
  WaitUntilReady();
  EXPECT_EQ(TutorialValue(), flag_ikusei_spot);
  EXPECT_TRUE(Home()->Shows("Ikusei"));

  SetForceTutorialValue(flag_home2);
  DataManager::homeScreenDisplayInfo().ResetInfo();
  EnterHome();
  TapOnUntil([] { return player::CanTouch("taskButton"); });
  Tap("taskButton");
  TapOnUntil([] { return player::CanTouch("backButton"); });
  Tap("backButton");
  TapOnUntil([&] { return DialogCount() > 0; });
  EXPECT_TRUE(TutorialEnd());
  PressDialog(1);
  EXPECT_EQ(SceneAfterChange(), "Title");

  EnterHome();
  TapOnUntil([] { return Main()->entry_chain->IsOver() && player::CanTouch("screenButton4"); });
  Tap("screenButton4");
  EXPECT_TRUE(Home()->Shows("Menu"));
}

TEST_F(HomeEntryTest, TheFirstRunIsStartedAndThenResumed) {
  UseEmptyScenes({"Ikusei"});
  StandAtStep(flag_gacha);
  PostAndWait(TutorialGachaReflect());
  // The program may also have ended before it heard that the run was begun.
  for (const int step : {flag_ikusei, flag_ikusei, flag_ikusei_spot}) {
    // The first entry starts the run and the second resumes it. The third stands at an earlier
    // step with the run already open, so `SteerForcedTutorial` has to set `flag_ikusei` again. The
    // count of `trainingStart` stays 1 throughout.
    SetForceTutorialValue(step);
    LoadHome();
    EXPECT_EQ(SceneOnceLeft(), "Ikusei");
    EXPECT_EQ(TutorialValue(), flag_ikusei);
    EXPECT_EQ(server.Requests("game/trainingStart").size(), 1u);
  }
}

TEST_F(HomeEntryTest, AFirstRunThatWasLeftAtItsResultsIsOver) {
  StandAtStep(flag_ikusei);
  PostAndWait(TutorialGachaReflect());
  // Ends the run on the server while the device still stands at `flag_ikusei`, the case that
  // `SteerForcedTutorial` moves on to `flag_home2`.
  PostAndWait(TutorialTrainingEnd(PartResultInfo()));
  EnterHome();
  EXPECT_TRUE(server.Requests("game/trainingStart").empty());
  EXPECT_TRUE(Home()->Shows("Home"));
  EXPECT_EQ(TutorialValue(), flag_home2);
}

// ---- What is due ----

TEST_F(HomeEntryTest, ARunThatThisDeviceCannotResumeIsGivenUp) {
  Prepare();
  // Part 1 needs no file and is kept. Part 2 without one is given up, and without a box, as there
  // is no file to call unreadable.
  OpenRun(1);
  EnterHome();
  EXPECT_TRUE(IsShown("inTraining"));

  OpenRun(2);
  EnterHome();
  EXPECT_EQ(server.Requests("game/trainingStop").size(), 1u);
  EXPECT_FALSE(IsShown("inTraining"));
  EXPECT_EQ(DialogCount(), 0);
}

TEST_F(HomeEntryTest, ASavedRunIsKeptAndADamagedOneGivenUpWithItsWindow) {
  using namespace Ikusei;
  Prepare();
  OpenSampleRun();
  DataManager::user_training_data().use_items.clear();
  TakeUpRun(Service<Dice>());
  OpenRun(2);
  // `OpenRun` has just written a `resin_id` of 1 into the answer; the server must name the same
  // one as the saved run.
  answer["user"]["training_data"].Set("resin_id", DataManager::user_training_data().resin_id);
  EnterHome();
  EXPECT_TRUE(IsShown("inTraining"));
  EXPECT_TRUE(IkuseiUtil::CheckComeBackFile());

  // The files still exist but no longer pass the check, so the window comes before the silent
  // stop. Stopping then removes them, as the last line expects.
  for (const char* file : {"/comeback", "/safety"}) Service<Files>().Write(DataPath(file), "damaged");
  EnterHome();
  EXPECT_EQ(Dialog().wintext, Localized("IKUSEI_SCENE_READ_DATA_FAIL_TEXT"));
  PressDialog(1);
  EXPECT_EQ(DialogCount(), 0);
  EXPECT_EQ(server.Requests("game/trainingStop").size(), 1u);
  EXPECT_FALSE(IkuseiUtil::HasComeBackFile());
}

TEST_F(HomeEntryTest, TheLoginStoryComesOnceAndItsReturnAsksNothing) {
  UseEmptyScenes({"Story"});
  Prepare();
  answer.Set("login_bonus", Json::Object({{"login_story_id", 3}}));
  LoadHome();
  EXPECT_EQ(SceneOnceLeft(), "Story");
  EXPECT_EQ(DataManager::story_to_read().script_name, "scenario_login_3");

  const std::size_t asked = server.Requests("game/home").size();
  EnterHome();
  EXPECT_EQ(server.Requests("game/home").size(), asked);
}

TEST_F(HomeEntryTest, ALoginBonusGoesBeforeTheReturnPlaceAndTheMessages) {
  Service<Templates>().Define(HomeLoginBonus::kTemplate, "<ShortLoginBonus name='bonus'/>");
  Prepare();
  answer.Set("login_bonus",
             Json::Parse(R"({"daily": {"new_login_day": 3, "reward_group_ids": [6, 11, 1]}})"));
  // A return place in the menu, which the due bonus has to override, and below it a release
  // message, which has to wait until the bonus is over.
  DataManager::homeScreenDisplayInfo().SetMenuScreen(MenuScreenStatus::none);
  Util::Delete(PPKeys::CARD_GROW_TEST_FLAG);
  EnterHome();
  Play(1);
  EXPECT_TRUE(Home()->Shows("Home"));
  EXPECT_EQ(DialogCount(), 0);

  // A real bonus makes this call at its end and then destroys itself; here the test does both.
  Home()->entry->AfterLoginBonus();
  Part("bonus")->Destroy();
  Play(0.3);
  EXPECT_EQ(DialogCount(), 1);
}

TEST_F(HomeEntryTest, WhatIsReleasedIsToldOnceAndInOrderHoweverOftenTheScreenOpens) {
  Prepare();
  for (const auto key : {PPKeys::KOBETSU_TUTORIAL, PPKeys::CARD_GROW_TEST_FLAG,
                         PPKeys::WIZARDS_HOUSE_TEST_FLAG, PPKeys::ShowPhonographReleasePopup}) {
    Util::Delete(key);
  }
  EnterHome();
  // Opening the main screen a second time must not queue the messages twice.
  GoTo("Menu");
  GoTo("Home");
  for (const std::string what : {"CARD_PARTY", "CARD_GROW", "MAGIC_HOUSE", "PHONOGRAPH"}) {
    Play(0.3);
    ASSERT_EQ(DialogCount(), 1) << what;
    EXPECT_EQ(Dialog().wintext, Localized("HOME_MAIN_GAME_" + what + "_RELEASE_MESSAGE"));
    PressDialog(1);
  }
  EnterHome();
  Play(0.5);
  EXPECT_EQ(DialogCount(), 0);
}

TEST_F(HomeEntryTest, NoticesWhatIsReleasedNewsAndStampsAreEachReadByThemselves) {
  Prepare();
  answer.Set("!title", Json::Parse("[3]"));
  answer.Set("stamp_rally_present_flag", true);
  // Without these keys two release messages and the news are due, beside the notice and the stamps
  // set up above.
  for (const auto key :
       {PPKeys::CARD_GROW_TEST_FLAG, PPKeys::WIZARDS_HOUSE_TEST_FLAG, PPKeys::HOME_LAST_NEWS})
    Util::Delete(key);
  EnterHome();
  const auto shows_news = [] { return Main()->winParent->ChildCount() > 0; };
  ASSERT_TRUE(PlayUntil([] { return player::CanTouch("okButton"); }, 5));
  Play(1);
  EXPECT_EQ(DialogCount(), 0);
  EXPECT_FALSE(shows_news());
  Tap("okButton");
  for (const std::string what : {"CARD_GROW", "MAGIC_HOUSE"}) {
    ASSERT_EQ(DialogCount(), 1) << what;
    EXPECT_EQ(Dialog().wintext, Localized("HOME_MAIN_GAME_" + what + "_RELEASE_MESSAGE"));
    EXPECT_FALSE(shows_news());
    PressDialog(1);
    Play(0.5);
  }
  EXPECT_TRUE(shows_news());
  EXPECT_EQ(DialogCount(), 0);
  Tap("closeButton");
  EXPECT_EQ(Dialog().wintext, Localized("HOME_SCENE_STAMP_COMPLETE_MESSAGE"));
}

TEST_F(HomeEntryTest, TheReviewOfTrainingComesOnceAndHoldsBackTheNextMessage) {
  Prepare();
  Util::SaveInt(PPKeys::NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED, 1);
  Util::Delete(PPKeys::CARD_GROW_TEST_FLAG);
  EnterHome();
  ASSERT_TRUE(PlayUntil([] { return player::CanTouch("closeButton"); }, 3));
  EXPECT_EQ(DialogCount(), 0);
  Tap("closeButton");
  // By now the key is gone, so the review won't come again, and the message that waited behind it
  // is up.
  EXPECT_FALSE(Util::HasKey(PPKeys::NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED));
  EXPECT_EQ(Dialog().wintext, Localized("HOME_MAIN_GAME_CARD_GROW_RELEASE_MESSAGE"));
}

TEST_F(HomeEntryTest, BadEntriesOfTheAnswerAreLeftOut) {
  Prepare();
  // Five kinds of damage: a missing list, a missing member, a time that can't be read, text in
  // place of the news, and a number in place of a pack. The banner without its `no` drops out and
  // four stay, without a box for the player.
  answer.Remove("news_banners");
  answer["home_banners"][0].Remove("no");
  answer["events"][0].Set("event_end_time", "soon");
  answer.Set("news", "none today");
  answer["user"].Set("mana_shop", Json::Parse(R"({"packs": [7]})"));
  EnterHome();
  EXPECT_EQ(DialogCount(), 0);
  EXPECT_EQ(DataManager::home_banner_info().GetList().size(), 4u);
}

// ---- When the server refuses ----

struct Refusal {
  const char* name;
  int step;
  sample::Failure failure;
  const char* ends_in;
  // Which button of the box is pressed. After a broken connection 1 gives up and 2 tries again, as
  // the two rows for it show.
  int button = 1;
};

class HomeRefusals : public HomeEntryTest, public testing::WithParamInterface<Refusal> {};

TEST_P(HomeRefusals, LeaveThePlayerSomewhereUsable) {
  const Refusal& refusal = GetParam();
  UseEmptyScenes({"Ikusei"});
  refusal.step == tutorial_end_value ? Prepare() : StandAtStep(refusal.step);
  // A run in part 2 without a file on this device, so that `CheckIkuseiData` posts the stop that
  // is to be refused.
  if (refusal.failure.path == "game/trainingStop") OpenRun(2);
  server.Fail(refusal.failure);
  LoadHome();
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() > 0; }));
  PressDialog(refusal.button);
  Play(1);
  TakeErrors();

  ASSERT_EQ(SceneAfterChange(), refusal.ends_in);
  // Reaching the title is enough. Where home is the end, a tap on the menu has to work too, since
  // an open screen alone doesn't show that it takes taps.
  if (!Home()) return;
  WaitUntilReady();
  Tap("screenButton4");
  EXPECT_TRUE(Home()->Shows("Menu"));
}

using How = sample::Failure;
// The code doesn't decide alone. `kOnlyCloses` ends at the title after `game/home`, because
// `OnStart` passes `OrBackToTitle`, but in home after `game/trainingStop`, because `StopIkusei`
// passes an empty callback outside the first run.
constexpr int kLeadsHome = 10015, kOnlyCloses = 10036, kUnknown = 4242;

INSTANTIATE_TEST_SUITE_P(
    Home, HomeRefusals,
    testing::Values(
        Refusal{"UnknownStatus",
                tutorial_end_value,
                {.how = How::Status, .path = "game/home", .code = kUnknown},
                "Title"},
        Refusal{"StatusThatLeadsHome",
                tutorial_end_value,
                {.how = How::Status, .path = "game/home", .code = kLeadsHome},
                "Home"},
        Refusal{"StatusThatOnlyCloses",
                tutorial_end_value,
                {.how = How::Status, .path = "game/home", .code = kOnlyCloses},
                "Title"},
        Refusal{
            "ServerError", tutorial_end_value, {.how = How::Http, .path = "game/home", .code = 500}, "Title"},
        Refusal{"Nonsense", tutorial_end_value, {.how = How::Nonsense, .path = "game/home"}, "Title"},
        Refusal{"BrokenOffAndGivenUp",
                tutorial_end_value,
                {.how = How::BreakOff, .path = "game/home"},
                "Title",
                1},
        Refusal{"BrokenOffAndTriedAgain",
                tutorial_end_value,
                {.how = How::BreakOff, .path = "game/home"},
                "Home",
                2},
        Refusal{"SheetGivenUp",
                tutorial_end_value,
                {.how = How::Http, .path = "/rarity", .code = 500, .times = How::kAlways},
                "Title",
                1},
        Refusal{"FirstDraw",
                flag_gacha_result,
                {.how = How::Status, .path = "game/tutorialGachaRoll", .code = kOnlyCloses},
                "Title"},
        Refusal{"FirstRun",
                flag_ikusei,
                {.how = How::Status, .path = "game/trainingStart", .code = kOnlyCloses},
                "Title"},
        Refusal{"GivingUpARun",
                tutorial_end_value,
                {.how = How::Status, .path = "game/trainingStop", .code = kOnlyCloses},
                "Home"}),
    [](const auto& row) { return row.param.name; });

TEST_F(HomeEntryTest, ARunThatCameTooEarlyIsAskedAboutAgainAfterARefusal) {
  Prepare();
  OpenRun(1);
  answer["user"].Set("ikusei_tutorial_status", 30);
  // Refused once: the first press answers the question, the next closes the refusal, and the run
  // is still open. After a change of screens the question returns, and this time the stop gets
  // through.
  server.Fail({.how = Failure::Status, .path = "game/trainingStop", .code = kOnlyCloses});
  EnterHome();
  PressDialog(1);
  Play(0.5);
  PressDialog(1);
  EXPECT_TRUE(DataManager::user_training_data().IsIkusei());

  GoTo("Menu");
  GoTo("Home");
  Play(0.3);
  PressDialog(1);
  Play(0.5);
  EXPECT_FALSE(IsShown("inTraining"));
}

TEST_F(HomeEntryTest, HomeOpensWithoutItsBackground) {
  // It fails on every try, so home has to finish loading with no background; what counts is a
  // button that takes taps.
  server.Fail({.how = Failure::Http, .path = "home_bg_", .code = 404, .times = Failure::kAlways});
  EnterHome();
  TakeErrors();
  EXPECT_TRUE(player::CanTouch("trainingButton"));
}

}  // namespace
}  // namespace velumen

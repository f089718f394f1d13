/*
 * Plays the story scene as a reader would, against a sample server, and checks what is shown,
 * logged, reported and stored. Most tests give a written script to Begin, which logs in and enters
 * the scene; they then tap objects by name and let game time run with Play or PlayUntil. Results
 * are read from the running scene controller, from DataManager and from the requests that the
 * server has received. Server failures and served files are set up before the step that is to meet
 * them.
 */
#include "engine/sound/Mixer.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/story/chat/QxSelectionController.h"
#include "game/story/chat/StoryLogWindow.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/kinds/StoryKind.h"
#include "game/story/player/QxStorySceneController.h"
#include "game/story/stage/QxImageController.h"
#include "game/story/talk/MiniConversationPresenter.h"
#include "game/story/workbench/WrittenStory.h"
#include "game/testing/GameFixture.h"
#include "sample/server/Accounts.h"

namespace velumen {
namespace {

using testing::ElementsAre;

class StorySceneTest : public GameFixture {
 protected:
  // Main story 72 is followed by 73, whose script is scenario_main_7-3.
  static constexpr int kUnread = 72, kAfterIt = 73;

  StorySceneTest() { UseEmptyScenes({"Title", "Home"}); }

  // Puts the title header before the steps, so that a test writes only the body of its script. The
  // story is handed over before the scene is loaded, and about 0.7 seconds of it have been played
  // when this returns.
  void Begin(const std::string& steps, StoryType type = StoryType::Manga, int id = 0,
             bool with_voice = false) {
    LogIn();
    game.SkipFirstVisits();
    HandOffWrittenStory("title: 題\n\n" + steps, type, id, with_voice);
    Enter();
  }
  /// Unread, and lent by a campaign, as is the one behind it.
  void BeginLentStory() {
    constexpr int kLent = 103;
    server.SetNow({2027, 1, 18, 12});
    Util::SaveInt(PPKeys::StoryVoiceData, 1);
    LogIn();
    // The unread mark is written straight into the server's user; the HomeApi post below brings it
    // to the game.
    server.EditUser(sample::Accounts::kSampleUid,
                    [](Json& user) { user["scenario_status"]["event"]["unread_ids"].Add(kLent); });
    ASSERT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
    game.SkipFirstVisits();
    DataManager::homeScreenDisplayInfo().story_screen_name = StoryScreenName::EventStory;
    HandOffWrittenStory("title: 題\n\n[end]", StoryType::Event, kLent);
    Enter();
  }
  void Enter() {
    SceneManager::Instance()->LoadScene("Story");
    ASSERT_EQ(SceneAfterChange(), "Story");
    Play(0.7);
  }
  // Waits until the object takes a touch and then half a second more. A call uses at least 0.9
  // seconds of game time, which counts in tests that must hit a certain moment. A failed ASSERT
  // leaves only this helper, not the test that called it.
  void TapWhenThere(const char* object) {
    ASSERT_TRUE(PlayUntil([&] { return player::CanTouch(object); })) << object;
    Play(0.5);
    player::Tap(object);
    Play(0.4);
  }
  void FromMenu(const char* lantern) {
    TapWhenThere("menu_button");
    TapWhenThere(lantern);
  }
  // Taps a place instead of a named object, so the touch goes to whatever lies on top there.
  void TapStage() { player::TapAt({0, 300}); }
  bool Reaches(const std::string& name) {
    return PlayUntil([&] { return SceneManager::Instance()->actualScene == name; });
  }
  static Ref<QxStorySceneController> Story() { return QxStorySceneController::Instance(); }
  static Ref<Label> Line() { return player::Find("chat_box")->Find<Label>(); }
  // The texts in the order of the log, without the speakers.
  static std::vector<std::string> Logged() {
    std::vector<std::string> texts;
    for (const auto& line : Story()->logWindow->Lines()) texts.push_back(line.text);
    return texts;
  }
  std::size_t Presents() {
    std::size_t count = 0;
    // EditUser serves only to read here; the user is left as he is.
    server.EditUser(sample::Accounts::kSampleUid, [&](Json& user) { count = user["present_box"].Size(); });
    return count;
  }
};

// The first line has 18 characters and is still being typed when Begin returns. The first tap
// shows all 18 without going on, and the second brings the next line.
TEST_F(StorySceneTest, OneTapCompletesALineAndTheNextGoesOn) {
  Begin("：一二三四五六七八九十一二三四五六七八\n：二\n[tap]\n：三");
  EXPECT_LT(Line()->ShownCharacters(), 18);
  TapStage();
  Play(2);
  EXPECT_EQ(Line()->ShownCharacters(), 18);
  TapStage();
  Play(1);
  EXPECT_EQ(Line()->Text(), "二");

  TapWhenThere("chatOffButton");
  TapStage();  // only brings the box back
  Play(1);
  TapStage();  // and the script asks for one more
  Play(1);
  EXPECT_EQ(Line()->Text(), "二");
  TapStage();
  Play(1);
  EXPECT_EQ(Line()->Text(), "三");
}

// Hides the box and brings it back twice, first while the line is being typed and then when it is
// complete. Both times all 18 characters stand there afterwards, and the tap that brought the box
// back does not lead to the next line.
TEST_F(StorySceneTest, BringingTheTextBoxBackTypesTheLineOutAndLeavesItsVoiceAlone) {
  Begin("伊絲汀（voice=story_voice_1_5-scenario_card_14-1）：一二三四五六七八九十一二三四五六七八\n：二",
        StoryType::Manga, 0, true);
  // `typed` is the state expected at the start of a round: the first round completes the line, so
  // the second begins with it complete.
  for (const bool typed : {false, true}) {
    EXPECT_EQ(Line()->ShownCharacters() == 18, typed);
    player::Tap("chatOffButton");
    Play(0.2);
    TapStage();
    Play(0.4);
    EXPECT_EQ(Line()->ShownCharacters(), 18);
  }
  EXPECT_THAT(Logged(), ElementsAre()) << "it is still spoken";
  TapStage();
  Play(0.5);
  EXPECT_EQ(Line()->Text(), "二");
}

TEST_F(StorySceneTest, AutoModeWaitsForTheVoiceAndPicksAnAnswerThatIsShown) {
  StoryReader::SetAuto(true);
  // Only the first and third answers have a text. The wait of 100 seconds at the end keeps the
  // scene open, so that its log can still be read.
  Begin(
      "伊絲汀（voice=story_voice_1_1-scenario_main_1-1）：好\n! Selection.Show paramName=1 message1=甲 "
      "message3=丙\n[answer 1] -> a b c\n"
      "= a\n= b\n-> end\n= c\n：末\n[wait 100]",
      StoryType::Manga, 0, true);
  // The index counts the answers that are shown: of 甲 and 丙, index 1 is 丙. It still branches as
  // answer 3, to c, and so to 末.
  Story()->Node().FindBelow<QxSelectionController>()->random.Script({1});
  Play(1);
  // About 1.7 seconds in, the line is not logged yet, since auto mode waits for its voice.
  EXPECT_THAT(Logged(), ElementsAre());
  ASSERT_TRUE(PlayUntil([] { return Logged().size() == 3; }));
  EXPECT_THAT(Logged(), ElementsAre("好", "丙", "末"));
}

TEST_F(StorySceneTest, WhoSwitchesAutoModeOffAnswersHimself) {
  StoryReader::SetAuto(true);
  Begin("? 1\n* 左 -> on\n* 右 -> on\n= on\n：末\n[wait 100]");
  ASSERT_TRUE(PlayUntil([] { return player::CanTouch("option0/paper"); }));
  // The options are already there when auto mode ends, so a choice that was being waited for must
  // be dropped as well.
  StoryReader::SetAuto(false);
  Play(2);
  EXPECT_THAT(Logged(), ElementsAre());
  player::Tap("option0/paper");
  ASSERT_TRUE(PlayUntil([] { return Line()->Text() == "末"; }));
  EXPECT_EQ(Logged().front(), "左");
}

// Taps one spot twenty times, 0.6 seconds apart. Early taps answer the first question with 右 and
// clear both lines; the later ones fall on the second question and must not answer it. After a
// pause of 1.2 seconds a tap on the same spot counts.
TEST_F(StorySceneTest, WhoTapsOnThroughTheTextsInOnePlaceGivesNoAnswerUnseen) {
  Begin(
      "? 1\n* 左 -> on\n* 右 -> on\n= on\n：一\n：二\n? 2\n* 前 -> last\n* 後 -> last\n= last\n：末\n[wait "
      "100]");
  // Taken once, while the first question is shown; the second question has its option in the same
  // place.
  const Vec2 place = player::PointOf(player::Find("option1/paper"));
  for (int tap = 0; tap < 20; ++tap) player::TapAt(place), Play(0.6);
  EXPECT_THAT(Logged(), ElementsAre("右", "一", "二"));
  Play(1.2);  // he looks up
  player::TapAt(place);
  EXPECT_TRUE(PlayUntil([] { return Line()->Text() == "末"; }));
}

TEST_F(StorySceneTest, AnAnswerIsFinalAndAChanceIsRolledForIt) {
  // With 100% the first option is sure to lead to hit, and with 0% the second is sure to lead to
  // miss, so no random numbers need to be scripted. Had the second tap replaced the answer, the
  // line would be 空.
  Begin("? 1 chance\n* 左 100%\n* 右 0%\n-> miss hit\n= miss\n：空\n= hit\n：中");
  Play(0.5);
  player::Tap("option0/paper");
  player::TapAt(player::PointOf(player::Find("option1/paper")));
  Play(2);
  EXPECT_EQ(Line()->Text(), "中");
  EXPECT_EQ(Logged().front(), "左");
}

TEST_F(StorySceneTest, AFirstReadingIsRewardedOnceAndTheNextStoryOffered) {
  Begin("? 1\n* 甲 -> end\n* 乙 -> end", StoryType::MainStory, kUnread);
  // Counted before the story ends, so that the reward shows as a difference.
  const std::size_t presents = Presents();
  FromMenu("lantern4");
  TapWhenThere("lantern1");
  PressDialog(2);
  TapWhenThere("rewardOkButton");
  EXPECT_THAT(Logged(), ElementsAre()) << "no answer was given";
  EXPECT_TRUE(DataManager::scenario_select_info().MainIsRead(kUnread));
  EXPECT_TRUE(DataManager::scenario_favorites_info().HasHeart(StoryType::MainStory, kUnread));
  EXPECT_FALSE(DataManager::scenario_favorites_info().IsChangeFavorite());

  const auto first = Story();
  TapWhenThere("withVoiceButton");
  // `first` turns empty when the old scene's controller is gone. Both conditions are needed, as
  // Story() alone could still give the old one.
  ASSERT_TRUE(PlayUntil([&] { return !first && Story(); }));
  EXPECT_EQ(DataManager::story_to_read().script_name, "scenario_main_7-3");
  EXPECT_EQ(Util::LoadInt(PPKeys::BookmarkStoryID), kAfterIt);
  // Reports the same story a second time. One present more than at the start shows that only one
  // of the two reports was rewarded.
  EXPECT_EQ(PostAndWait(ScenarioReadApi(StoryType::MainStory, kUnread)), Outcome::Succeeded);
  EXPECT_EQ(Presents(), presents + 1);
}

TEST_F(StorySceneTest, DecliningTheNextStoryLeadsHome) {
  Begin("[end]", StoryType::MainStory, kUnread);
  TapWhenThere("rewardOkButton");
  TapWhenThere("closeButton");
  // The next story is already set as the one to read when its offer is declined; declining changes
  // only where the reader goes.
  EXPECT_EQ(DataManager::story_to_read().story_id, kAfterIt);
  EXPECT_TRUE(Reaches("Home"));
}

TEST_F(StorySceneTest, InAutoModeTheFirstXPutsItsSignOutAndTheSecondLeads) {
  StoryReader::SetAuto(true);
  Begin("[end]", StoryType::MainStory, kUnread);
  // In auto mode the reward window needs no tap, so the test waits for the offer straight away.
  ASSERT_TRUE(PlayUntil([] { return player::CanTouch("withVoiceButton"); }));
  // Held from before the tap, so that the same sign is looked at once it is out.
  const Ref<Object> sign = player::Find("AutoObj");
  TapWhenThere("closeButton");
  EXPECT_FALSE(sign->IsActive());
  TapWhenThere("closeButton");
  EXPECT_TRUE(Reaches("Home"));
}

// Tries a file that is no script, one that the server was not given, and a name that points out of
// its folder. All three must end in the same error and at the title, without a report.
TEST_F(StorySceneTest, AScriptThatCannotBeReadNeverCountsAsRead) {
  LogIn();
  server.Serve("damaged.qxscript", "<html>");
  for (const char* script : {"damaged", "missing", "../escape"}) {
    // Set by hand instead of through HandOffWrittenStory, so that the script has to be fetched by
    // its name.
    DataManager::story_to_read() = StoryToReadInfo(StoryType::MainStory, kUnread, script, false);
    Enter();
    EXPECT_EQ(Dialog().errorNum, "00009") << script;
    EXPECT_FALSE(ResourceManager::CheckFile("damaged.qxscript"));
    PressDialog(1);
    EXPECT_EQ(SceneAfterChange(), "Title");
    TakeErrors();
  }
  // Counts over all three rounds.
  EXPECT_EQ(server.Requests("game/scenarioRead").size(), 0u);
}

// The script goes round without a step that takes time. The menu can open and the skip be
// confirmed only if the reader lets frames pass in between, instead of running the circle to an
// end that never comes.
TEST_F(StorySceneTest, ACircleWithoutAWaitCanBeSkipped) {
  Begin("= again\n[sound off]\n-> again");
  FromMenu("lantern1");
  PressDialog(2);
  EXPECT_TRUE(Reaches("Home"));
}

// After this refusal the dialog and a tap are enough to leave the scene. Where they lead is left
// open; what matters is that the story still counts as unread.
TEST_F(StorySceneTest, ARefusedReportLeavesTheStoryUnreadAndAWayOut) {
  server.Fail({.how = Failure::Status, .path = "game/scenarioRead", .code = 10015});
  Begin("[end]", StoryType::MainStory, kUnread);
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
  PressDialog(1);
  TapStage();
  EXPECT_TRUE(PlayUntil([] { return !Story(); }));
  EXPECT_FALSE(DataManager::scenario_select_info().MainIsRead(kUnread));
  TakeErrors();
}

TEST_F(StorySceneTest, WhereARefusalLeadsNowhereTheNextTapLeadsHome) {
  server.Fail({.how = Failure::Status, .path = "game/scenarioRead", .code = 20013});
  Begin("[end]", StoryType::MainStory, kUnread);
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
  PressDialog(1);
  Play(1);
  // Unlike with the refusal in the test before, closing the dialog does not end the scene; it
  // takes the tap that follows.
  EXPECT_TRUE(Story());
  TapStage();
  EXPECT_TRUE(Reaches("Home"));
  TakeErrors();
}

// The window is left with readOnButton, where a first reading that earns a prize shows
// rewardOkButton.
TEST_F(StorySceneTest, ALentStoryPromisesNoPrize) {
  BeginLentStory();
  EXPECT_TRUE(PlayUntil([] { return player::CanTouch("readOnButton"); }));
}

// The check made for the next story fails while auto mode is on. The window must then come up
// after the error, or the reader would have nothing to tap.
TEST_F(StorySceneTest, AnOfferThatWasNotToBeSeenIsShownWhenItFails) {
  StoryReader::SetAuto(true);
  server.Fail({.how = Failure::Status, .path = "game/checkScenarioRead", .code = 20013});
  BeginLentStory();
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
  PressDialog(1);
  // Two taps are needed because auto mode is on: the first only puts its sign out, the second goes
  // home.
  TapWhenThere("closeButton");
  TapWhenThere("closeButton");
  EXPECT_TRUE(Reaches("Home"));
  TakeErrors();
}

TEST_F(StorySceneTest, AnOpeningStoryIsReportedAndLeadsToTheDownload) {
  SignUp();
  TutorialUtil::LoadNextTutorial();
  PressDialog(1);
  ASSERT_TRUE(Reaches("Story"));
  StoryReader::SetAuto(true);
  // The whole opening story runs by itself in auto mode, hence the limit of 400.
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }, 400));
  EXPECT_EQ(TutorialUtil::TutorialValue(), TutorialUtil::flag_download);
  // With 2 and 3 left, the opening story no longer counts as unread.
  EXPECT_THAT(DataManager::scenario_select_info().main_unread_ids, ElementsAre(2, 3));
}

// The script is over after 0.1 seconds, so nearly all the time here belongs to the film. The
// question stays open for 20 seconds, longer than the 12 in which the film must end afterwards.
// That nothing has been reported by then shows that the film was held.
TEST_F(StorySceneTest, TheFilmAtTheEndWaitsWhileTheReaderIsAskedAboutSkipping) {
  Begin("[wait 0.1]", StoryType::MainStory, 83);
  FromMenu("lantern1");
  Play(20);
  // Button 1 turns the skipping down; button 2 would confirm it.
  PressDialog(1);
  TapWhenThere("menu_button");
  EXPECT_FALSE(player::CanTouch("lantern2"));
  EXPECT_EQ(server.Requests("game/scenarioRead").size(), 0u);
  EXPECT_TRUE(PlayUntil([&] { return !server.Requests("game/scenarioRead").empty(); }, 12));
}

// The report must come within 3 seconds, so the bad file may not hold the story up. It is asked
// for once and not kept, so that a later reading can fetch it anew.
TEST_F(StorySceneTest, AFilmThatIsNoFilmEndsAtOnceAndIsDeleted) {
  server.Serve("first_part_ending.mp4", "no film");
  Begin("[wait 0.1]", StoryType::MainStory, 83);
  EXPECT_TRUE(PlayUntil([&] { return !server.Requests("game/scenarioRead").empty(); }, 3));
  EXPECT_EQ(server.Requests("first_part_ending.mp4").size(), 1u);
  EXPECT_FALSE(ResourceManager::CheckFile("first_part_ending.mp4"));
  TakeErrors();
}

TEST_F(StorySceneTest, PicturesComeBackToRestAndGoInTheirOwnTime) {
  // The second shake and hop start 0.03 seconds after the first, while both are still under way.
  Begin(
      "[bg street 2]\n[tap]\n! Effect.CharaShake charaSystemName=bg time=1\n! Effect.CharaJump "
      "charaSystemName=bg\n[wait 0.03]\n"
      "! Effect.CharaShake charaSystemName=bg\n! Effect.CharaJump charaSystemName=bg\n[tap]\n"
      "! Image.Close systemName=bg fadeType=左 time=0.5 delayTime=1\n[tap]");
  const auto picture = Story()->Node().FindBelow<QxImageController>()->dict.Find("bg");
  TapStage();
  EXPECT_NE(picture->Node().place.Anchored().x, 0);
  Play(1);
  EXPECT_NEAR(picture->Node().place.Anchored().x, 0, 0.001);
  // Exactly the middle again: had the second hop taken the lifted pivot as its place of rest, the
  // picture would stay shifted.
  EXPECT_EQ(picture->Node().place.Pivot(), (Vec2{0.5f, 0.5f}));
  TapStage();
  // The delay of 1 second and the fade of 0.5 make 1.5: at 1.3 the picture is still there, at 1.6
  // it is gone.
  Play(1.3);
  EXPECT_TRUE(picture);
  Play(0.3);
  EXPECT_FALSE(picture);
}

TEST_F(StorySceneTest, OptionsAreKeptByConfirmAndTakenBackByCancel) {
  Begin("：一");
  // Cancel goes first, so that the confirm round starts from the same stored values, 0.15 and 2.
  for (const char* button : {"cancelButton", "confirmButton"}) {
    FromMenu("lantern3");
    for (const char* slider : {"settingSlider0", "settingSlider3"}) player::Drag(slider, {400, 0});
    // The volume follows the slider at once, before either button is tapped; cancel has to put it
    // back.
    EXPECT_EQ(AudioManager::Instance()->GetVolume_BGM(VolumeType::Story), 1);
    TapWhenThere(button);
    const bool kept = button == std::string("confirmButton");
    EXPECT_FLOAT_EQ(AudioManager::Instance()->GetVolume_BGM(VolumeType::Story), kept ? 1 : 0.15f);
    EXPECT_EQ(Util::LoadInt(PPKeys::STORY_TEXT_SPEED_STORY, 2), kept ? 4 : 2);
  }
  // The speed set in a story has a key of its own, and the general one stays untouched.
  EXPECT_FALSE(Util::HasKey(PPKeys::STORY_TEXT_SPEED));
}

TEST_F(StorySceneTest, EachKindOfStoryHasItsOwnSuccessor) {
  LogIn();
  using enum StoryType;
  using Screen = StoryScreenName;
  // Prepares two cases of the table: 1102 is unlocked, so that only its hour holds it back, and
  // 942 is locked, so that 941 has no successor.
  DataManager::scenario_select_info().event_unlocked_ids.push_back(1102);
  std::erase(DataManager::scenario_select_info().card_unlocked_ids, 942);
  // An empty `next` means that no story is offered. The screen the reader came from counts as
  // well: story 3 leads on from MainStory but not from Favorite.
  const struct {
    StoryType type;
    int id;
    Screen from;
    std::string next;
  } cases[] = {
      {MainStory, 3, Screen::MainStory, "scenario_main_2-1"},
      {MainStory, 3, Screen::Favorite, ""},
      {MainStory, 83, Screen::MainStory, ""},  // another part begins
      {MainStory, 12345, Screen::MainStory, ""},
      {Kyara, 141, Screen::CardStory, "scenario_card_14-2"},
      {Kyara, 131, Screen::CardStory, ""},
      {Kyara, 941, Screen::CardStory, ""},  // the next is locked
      {Event, 101, Screen::EventStory, "scenario_event_1-2"},
      {Event, 1101, Screen::EventStory, ""},  // the next waits for its hour
      {StoryType::Ikusei, 30101, Screen::IkuseiStory, "iku_epi_30102"},
      {Love, 11, Screen::LoveStory, "scenario_love_1-2"},
      {LoginStory, 1011, Screen::LoginStory, "scenario_login_1012"},
      {LoginStory, 1011, Screen::StorySelect, ""},
      {Rovora, 701, Screen::RovoraStory, "scenario_rovora_7-2"},
      {Rovora, 701, Screen::EventStory, ""},
  };
  for (const auto& [type, id, from, next] : cases) {
    DataManager::homeScreenDisplayInfo().story_screen_name = from;
    // No successor becomes an empty NextStory, whose script name equals the empty `next`.
    EXPECT_EQ(FindNextStory(type, id).value_or(NextStory()).script_name, next) << id;
  }
  EXPECT_EQ(StoryKind::Of(StoryType::Ikusei).OfferText(30102), "「等人的火」第 2 折");
}

TEST_F(StorySceneTest, ATalkIsHurriedToItsNextTapAndReportedOnce) {
  LogIn();
  game.SkipFirstVisits();
  // Each line lies behind a wait of 100 seconds, so 一 can appear in time only if the skip button
  // cuts the first wait short.
  HandOffWrittenStory("place: talk\n\n[wait 100]\n雲豚：一\n[wait 100]\n雲豚：二",
                      StoryType::MiniConversation, 7003);
  int finished = 0;
  const auto talk = Instantiate<MiniConversationPresenter>(scene);
  // The callback counts how often the talk says that it is over; it is handed in before
  // Initialize.
  talk->InjectDataPack({{this, [&] { ++finished; }}});
  talk->Initialize();
  TapWhenThere("AnimationSkipButton");
  EXPECT_EQ(player::Find("serif")->Find<Label>()->Text(), "一");
  EXPECT_FALSE(player::CanTouch("AnimationSkipButton"));

  TapWhenThere("forceEndButton");
  ASSERT_TRUE(PlayUntil([&] { return !talk; }));
  EXPECT_EQ(finished, 1);
  EXPECT_EQ(server.Requests("game/scenarioRead").size(), 1u);
  EXPECT_TRUE(DataManager::scenario_select_info().MiniTalkIsRead(7003));
}

// Leaves a talk with the back key in the middle of its voice, which must stop along with it.
TEST_F(StorySceneTest, ATalkThatIsLeftIsSilent) {
  LogIn();
  game.SkipFirstVisits();
  constexpr char kVoice[] = "story_voice_1_1-scenario_main_1-1";
  HandOffWrittenStory(std::string("place: talk\n\n[voice ") + kVoice + "]\n雲豚：一\n[wait 100]",
                      StoryType::MiniConversation, 7003);
  const auto talk = Instantiate<MiniConversationPresenter>(scene);
  talk->InjectDataPack({});
  talk->Initialize();
  const auto is_heard = [&] { return std::ranges::count(Service<Mixer>().Playing(), kVoice) > 0; };
  // The voice has to be heard first; otherwise the last check would pass even if it had never
  // started.
  ASSERT_TRUE(PlayUntil(is_heard));
  player::PressKey(Key::Back);
  ASSERT_TRUE(PlayUntil([&] { return !talk; }, 2));
  EXPECT_FALSE(is_heard());
}

}  // namespace
}  // namespace velumen

/*
 * Drives the debug panel with its grant, tutorial and time tools, the looping picker and the test
 * banner by taps and typed text, and checks labels, sent requests and the data that comes back.
 * DebugToolsTest works on a title opened in the debug flavour; OpenTool sees to an account, opens
 * the panel and taps the tool. The picker and banner tests need no title and put their component
 * straight into the scene.
 */
#include "engine/text/InputField.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/title/debug/ScrollDropdown.h"
#include "game/title/debug/TestBannerController.h"
#include "game/title/testing/TitleFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class DebugToolsTest : public TitleFixture {
 protected:
  void OpenPanel() {
    // The flavour must be set before the title opens; PlayersHaveNoPanel checks that without it
    // the button cannot be touched.
    Service<ServerListEnv>().flavour = ServerListEnv::Flavour::Debug;
    OpenTitle();
    Tap("showPanel");
  }
  void OpenTool(const char* button) {
    if (Util::IsNewUser()) game.UseSampleAccount();
    OpenPanel();
    Tap(button);
  }
  /// Those of the game server, from the one with this number on.
  std::vector<std::string> PathsFrom(std::size_t first) const {
    std::vector<std::string> paths;
    for (const sample::Request& request : server.Requests()) {
      if (request.method == "POST") paths.push_back(request.path);
    }
    // `first` counts POST requests, not all requests, and must not exceed their number. With four
    // POSTs and 3 as `first`, the result is the last path alone.
    return {paths.begin() + static_cast<long>(first), paths.end()};
  }
};

TEST_F(DebugToolsTest, PlayersHaveNoPanel) {
  OpenTitle();
  EXPECT_FALSE(player::CanTouch("showPanel"));
}

TEST_F(DebugToolsTest, PasswordAndSpeedApplyFromTheTapOn) {
  game.UseSampleAccount();
  OpenPanel();
  Type("password", "sesame");
  Type("speed", "2");
  player::TapAt({0, -560});
  EXPECT_EQ(SceneAfterChange(), "Title");
  Play(1);
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_EQ(engine.time.scale, 2);
  EXPECT_EQ(server.Requests("game/login").at(0).Header("authorization"), "sesame");
  // The password goes out with the login request but is not left in the preferences.
  EXPECT_FALSE(Util::HasKey(PPKeys::DEBUG_PASSWORD));

  OpenTitle();
  // The panel was left open, and a newly opened title shows it open again.
  EXPECT_TRUE(player::CanTouch("hidePanel"));
}

TEST_F(DebugToolsTest, AForgottenAccountLeavesANewPlayer) {
  game.UseSampleAccount();
  OpenPanel();
  Tap("otherServer");
  EXPECT_THAT(Dialog().wintext, HasSubstr("Testサーバー2"));
  PressDialog(1);
  Play(0.4);
  for (const char* button : {"forgetAccount", "hidePanel"}) Tap(button);
  AcceptTerms();
  EXPECT_TRUE(player::CanTouch("nicknameInput"));
}

TEST_F(DebugToolsTest, OnlyAKnownItemWithACountIsGranted) {
  OpenTool("items");
  // The cases run one after another in the same window, each overwriting both fields. The first
  // six end at a check on the device, so a single debug/addItem is sent, for the 80 of item 1.
  const struct {
    const char *id, *count, *result;
  } cases[] = {{"", "", "未入力項目"},
               {"", "3", "IDが未入力"},
               {"1", "", "アイテム数が未入力"},
               {"1", "many", "正しくありません"},
               {"987654", "3", "存在しません"},
               {"x", "3", "存在しません"},
               {"1", "80", "燈幣(id:1)を80個追加 <color=#ff0000>成功"}};
  for (const auto& each : cases) {
    Type("itemId", each.id);
    Type("itemCount", each.count);
    Tap("addItem");
    EXPECT_THAT(TextOf("result"), HasSubstr(each.result));
  }
  EXPECT_EQ(TextOf("itemName"), "燈幣");
  EXPECT_EQ(Sent("debug/addItem"), 1);
  PostAndWait(HomeApi());
  EXPECT_EQ(DataManager::my_item().GetitemCount(ItemID{1}), 186'500);
}

TEST_F(DebugToolsTest, AMiniIsSentWithWhatWasFilledInWhole) {
  OpenTool("minis");
  Type("miniId", "4");
  // Four of the five parameters are filled, and since they count only together, basic_params is
  // sent as null.
  for (const char* field : {"parameter0", "parameter1", "parameter2", "parameter3"}) Type(field, "100");
  Type("leaderLevel", "3");
  // The blank, the x and the 0 are dropped. 987654 is a number without a row, so it is shown with
  // a question mark but left out of the request, which carries [1].
  Type("traits", "1,,x,0,987654");
  Tap("position1");
  EXPECT_EQ(TextOf("traitNames"), "早起的人,987654?,");
  Tap("add");
  EXPECT_EQ(LastBody("debug/addMissionChar")["mission_chars"], Json::Parse(R"([{"mission_char_id": 4,
      "basic_params": null, "leader_skill_lv": 3, "mission_skill_lv": null,
      "acquired_positions": [false, true, false], "acquired_characteristics": [1]}])"));
  Tap("addTen");
  EXPECT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
}

TEST_F(DebugToolsTest, ASkipSendsWhatTheTutorialWouldAndEndsAtARefusal) {
  SignUp();
  ContentUpdate::Instance()->Install(ContentUpdate::Instance()->Plan().value().maxVer);
  OpenTool("tutorials");
  // The skip has to stop at this refusal: the tutorial is not over, and its closing request is
  // never sent.
  server.Fail({.how = Failure::Status, .path = "game/trainingStart", .code = 12345});
  Tap("toGacha");
  Tap("forced");
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() > 0; }));
  EXPECT_FALSE(TutorialUtil::TutorialEnd());
  EXPECT_EQ(Sent("game/tutorialTrainingEnd"), 0);
  TakeErrors();

  OpenTitle();
  Tap("tutorials");
  // Counted before the tap, so that the list below begins with the skip's own first request.
  const std::size_t before = PathsFrom(0).size();
  Tap("workshop");
  Play(1);
  EXPECT_THAT(PathsFrom(before),
              ElementsAre("game/home", "game/tutorialGachaRoll", "game/tutorialGachaReflect",
                          "game/trainingPartyUpdate", "game/trainingStart", "game/tutorialTrainingEnd",
                          "debug/finishWizardsHouseTutorial", "game/home", "game/wizardsHouseInfo",
                          "debug/finishPracticeGroundTutorial"));
  EXPECT_TRUE(TutorialUtil::TutorialEnd());
  EXPECT_FALSE(TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission));
  TakeErrors();  // the server was further than the device
  const Json user = server.UserOf(Util::Uid());
  EXPECT_GT(user["training_data"].Get<int>("home_card_id"), 0) << "nobody stands at home";
}

TEST_F(DebugToolsTest, TheTimeMachineKeepsTheDayInItsMonthAndTakesTheServerAlong) {
  OpenTool("timeMachine");
  // One month back from March 31 is February, which has 29 days in 2028, so the day is cut to 29
  // while the time stays 10:00.
  Type("forceText", "2028/03/31 10:00");
  EXPECT_EQ(TextOf("timeStatusView"), "直接入力：2028/03/31 10:00");
  Tap("picker1/upButton");
  Tap("ignoreDayChange");
  EXPECT_EQ(TextOf("timeStatusView"), "変更時間：2028/02/29 10:00");
  Type("forceText", "soon");
  EXPECT_EQ(player::Find("forceText")->Find<InputField>()->Text(), "2028/02/29 10:00");

  EXPECT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
  EXPECT_THAT(LastBody("game/home").Get<std::string>("_setTime"), testing::StartsWith("2028-02-29 10:00"));
  EXPECT_EQ(DataManager::GetAcutalServerTime().Year(), 2028);
}

class PickerTest : public GameFixture {
 protected:
  // The listeners are added after the first fill, so `chosen` and `rounds` hold what the test
  // itself sets off. The picker starts at 50 of the entries 0 to 59, close to where it loops.
  void SetUp() override {
    picker = Instantiate<ScrollDropdown>(scene);
    picker->Node().name = "picker";
    for (int number = 0; number < 60; ++number) picker->Contents.push_back(std::to_string(number));
    picker->UpdateContent(50);
    picker->OnValueChanged.Add(this, [this](int value) { chosen.push_back(value); });
    picker->OnLoop.Add(this, [this](int way) { rounds += way; });
  }
  Ref<ScrollDropdown> picker;
  std::vector<int> chosen;
  int rounds = 0;
};

TEST_F(PickerTest, AFlickGoesRoundAndIsToldOnceAtRest) {
  player::Drag("picker", {0, 100}, 0.1);
  Play(5);
  EXPECT_THAT(chosen, testing::IsEmpty());
  Play(8);
  // `rounds` adds up signed steps, so 1 means one net pass over the end of the list.
  EXPECT_EQ(rounds, 1);
  EXPECT_THAT(chosen, ElementsAre(picker->SelectedValue()));
}

TEST_F(PickerTest, SelectsWhatStandsInTheMiddle) {
  // The nearest entry counts, and a half goes to the even one: 2.5 gives 2 and 3.5 gives 4. 59.7
  // rounds to 60, which is past the last entry and wraps to 0.
  for (const auto& [position, entry] : {std::pair{2.5f, 2}, {3.5f, 4}, {59.4f, 59}, {59.7f, 0}, {-0.2f, 0}}) {
    picker->ScrollPositionUpdate(position);
    EXPECT_EQ(picker->SelectedValue(), entry) << position;
  }
  // Positions set by code are not reported as a choice, even after time to come to rest.
  picker->AddScrollPositionFloat(0);
  Play(2);
  EXPECT_THAT(chosen, testing::IsEmpty());
}

TEST_F(PickerTest, AnEmptyOneTakesAnyTouch) {
  picker->Contents.clear();
  picker->UpdateContent();
  player::Drag("picker", {0, 200}, 0.1);
  player::Tap("downButton");
  Play(2);
  EXPECT_EQ(picker->ScrollPositionFloat(), 0);
  EXPECT_THAT(chosen, testing::IsEmpty());
}

using TestBannerTest = GameFixture;

TEST_F(TestBannerTest, ASwipeTurnsBackAndPutsTheNextSlideOff) {
  const Ref<TestBannerController> banners = Instantiate<TestBannerController>(scene);
  Play(2.1);
  player::Drag({0, 0}, {60, 0}, 0.05);  // during the slide
  EXPECT_EQ(banners->ScreenName(), "Gacha");
  Play(3.5);
  // Swiping back leads from Story to Menu; left alone afterwards, the banner moves forward to
  // Story again.
  for (const char* screen : {"Story", "Menu"}) {
    player::Drag({0, 0}, {60, 0}, 0.05);
    Play(1);
    EXPECT_EQ(banners->ScreenName(), screen);
  }
  Play(3.1);
  EXPECT_EQ(banners->ScreenName(), "Story");
}

}  // namespace
}  // namespace velumen

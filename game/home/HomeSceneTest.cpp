/*
 * Plays through the home scene from the outside: the tests tap buttons or ask the controller for a
 * screen, let time pass and look at the open screen, the recorded name, the music and the dialogs.
 * Most screens are replaced by empty ones, so that the switching and the gate are tested without
 * their content. Changes to the server's answer come before the scene is entered, changes to the
 * loaded player data after it.
 */
#include "engine/templates/Registered.h"
#include "engine/templates/Templates.h"
#include "engine/testing/Player.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/home/PartyShowStatus.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/bars/HomeScreenButton.h"
#include "game/home/frames/MissionGameScreen.h"
#include "game/home/frames/PartyGameScreen.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {

class EmptyMissions : public MissionScreenContent {
  void SetActualScreen(MissionScreenName) override {}
  void InitMissionScreen() override {}
  void ResetWindows() override {}
  void ResetScreen() override {}
};

class EmptyParties : public PartyScreenContent {
  // The half second of loading keeps a switch to "Party" under way long enough for a test to step
  // in.
  void Init(Callback<> loaded) override { After(0.5f, std::move(loaded)); }
  void Close() override {}
  void ResetScreen() override {}
};

namespace {

const Registered<EmptyMissions, EmptyParties> registered;

class HomeSceneTest : public HomeFixture {
 protected:
  // The templates must be there before `EnterHome`, because the controller makes every screen
  // during its set-up. "Mission" and "Party" get only their content replaced.
  void EnterWithAllScreens() {
    for (const char* name : {"Story", "Gacha", "Ikusei", "Event", "MagicalHouse"})
      AddEmptyScreen(name + std::string("GameScreen"));
    Service<Templates>().Define(MissionScreenContent::kTemplate, "<EmptyMissions/>");
    Service<Templates>().Define(PartyScreenContent::kTemplate, "<EmptyParties/>");
    EnterHome();
  }

  static void ForgetTutorials() { Util::Delete(PPKeys::KOBETSU_TUTORIAL); }
  static bool IsPushed(BarButton button) { return Home()->bars->Button(button)->IsPushed(); }

  // For wishes that the gate refuses with a dialog. The recorded name must stay "Home" as well,
  // since a refused wish returns before it is written. The dialog is pressed away at the end, so
  // that the next call can count from none again.
  void ExpectStayingWith(const std::string& screen, const std::string& text) {
    GoTo(screen);
    EXPECT_TRUE(Home()->Shows("Home"));
    EXPECT_EQ(Home()->ActualScreen(), "Home");
    ASSERT_EQ(DialogCount(), 1) << screen;
    EXPECT_EQ(Dialog().wintext, text);
    PressDialog(1);
  }
};

TEST_F(HomeSceneTest, EachScreenOpensWithItsButtonAndItsMusic) {
  EnterWithAllScreens();
  const std::string home_music = AudioManager::Instance()->playBGMName;
  // The order matters: "Event" has no music of its own and keeps what "Ikusei" started just before
  // it. The home music is read from the player after entering, not named here.
  const struct {
    std::string name;
    BarButton button;
    std::string music;
  } cases[] = {
      {"Story", BarButton::Story, home_music},       {"Ikusei", BarButton::none, "ikuseistart_bgm"},
      {"Event", BarButton::none, "ikuseistart_bgm"}, {"Party", BarButton::Party, home_music},
      {"Mission", BarButton::none, "kunren_bgm"},    {"MagicalHouse", BarButton::MagicalHouse, home_music},
      {"Home", BarButton::Home, home_music}};
  for (const auto& [name, button, music] : cases) {
    SCOPED_TRACE(name);
    GoTo(name);
    EXPECT_TRUE(Home()->Shows(name));
    EXPECT_EQ(AudioManager::Instance()->playBGMName, music);
    EXPECT_EQ(IsShown("HomeBG"), name == "Home");
    EXPECT_EQ(Main()->Node().IsActive(), name == "Home");
    // The six buttons have the values 0 to 5. `none` is -1 and equals none of them, so for those
    // screens every button must be up.
    for (int i = 0; i < 6; ++i) EXPECT_EQ(IsPushed(BarButton{i}), BarButton{i} == button);
  }
}

TEST_F(HomeSceneTest, ASwitchDropsOthersAndRunsTheHookOnce) {
  EnterWithAllScreens();
  int hooks = 0;
  Home()->SetChangeScreenCallBack({this, [&] { ++hooks; }});
  // Choosing the open screen again is a reset and no switch, so the hook must wait.
  GoTo("Home");
  EXPECT_EQ(hooks, 0);

  Home()->ChangeScreen("Party");
  // A fade takes 0.2 s and the party content loads for 0.5 s. After 0.3 s the switch is still
  // under way, and the wish for "Story" is dropped.
  Play(0.3);
  GoTo("Story");
  EXPECT_TRUE(Home()->Shows("Party"));
  // An unknown name opens the main screen, but its entry carries no button, so the one for Home
  // stays up. The hook was used by the switch to "Party" and does not run again for this one.
  GoTo("no such screen");
  EXPECT_TRUE(Home()->Shows("Home"));
  EXPECT_FALSE(IsPushed(BarButton::Home));
  EXPECT_EQ(hooks, 1);
}

TEST_F(HomeSceneTest, EveryButtonOfHomeOpensSomethingOrSaysWhyNot) {
  EnterHome();
  for (const char* button :
       {"screenButton1", "screenButton2", "screenButton3", "screenButton5", "tp", "mp", "stoneButton",
        "eventButton", "rankPackButton", "trainingButton", "missionButton", "taskButton", "presentButton",
        "newsButton", "specialShopButton"}) {
    SCOPED_TRACE(button);
    Tap(button);
    // If the button can still be touched, the tap has opened nothing over the main screen and led
    // nowhere else.
    ASSERT_FALSE(player::CanTouch("trainingButton"));
    EXPECT_TRUE(DialogCount() == 0 || SaysWhyNot());
    // On another screen the key may ask whether to quit.
    if (Home()->Shows("Home") || DialogCount() > 0) player::PressKey(Key::Back);
    Play(0.5);
    if (!Home()->Shows("Home")) GoTo("Home");
    ASSERT_TRUE(player::CanTouch("trainingButton"));
  }
  UseEmptyScenes({"HintTalk"});
  // Tested after the loop because this button leaves the home scene, and there would be no way
  // back for the next one.
  Tap("disasterButton");
  EXPECT_EQ(SceneAfterChange(), "HintTalk");
}

TEST_F(HomeSceneTest, TheGateSaysWhyAScreenIsClosed) {
  EnterWithAllScreens();
  DataManager::wizards_house_open_flag() = false;
  ExpectStayingWith("MagicalHouse", Localized("HOME_SCENE_MAGIC_HOUSE_NOT_OPENED_MESSAGE"));

  EventMainInfo& event = DataManager::event_info_list().list.front();
  event.eventType = EventType::multipleReplayEvent;
  event.actualTopInfo.end_time = DateTime(2026, 12, 1);
  ExpectStayingWith("Event", Localized("HOME_SCENE_EVENT_END_MESSAGE"));

  // Only now, because the gate looks at the tutorials before it looks at the end of the event. The
  // same ended event therefore gives another text from here on.
  ForgetTutorials();
  ExpectStayingWith("Event", Localized("HOME_SCENE_JOIN_EVENT_WARNING_MESSAGE",
                                       Localized("HOME_SCENE_BOTH_TUTORIAL_MESSAGE")));
  // 19 is below what the tutorial run needs. The gate tests this before its steps, so the dialog
  // comes instead of the guide.
  DataManager::main_info().tp = 19;
  ExpectStayingWith("Ikusei", Localized("HOME_SCENE_IKUSEI_TUTORIAL_TP_NOT_ENOUGH_MESSAGE"));
}

TEST_F(HomeSceneTest, ARerunIsChosenBeforeItsScreenOpens) {
  AddEmptyWindow("ReprintEventWindow");
  EnterWithAllScreens();
  // The event is not over this time, so the gate opens the window for choosing and leaves the
  // player on the main screen.
  DataManager::event_info_list().list.front().eventType = EventType::multipleReplayEvent;
  GoTo("Event");
  EXPECT_TRUE(IsShown("ReprintEventWindow"));
  EXPECT_EQ(Home()->ActualScreen(), "Home");
}

TEST_F(HomeSceneTest, TheFirstMissionNeedsTenMiniCharacters) {
  Prepare();
  // Nine is one less than the gate asks for.
  answer["user"]["mission_characters"].Items().resize(9);
  answer["user"].Set("mission_tutorial_status", 0);
  EnterWithAllScreens();
  ForgetTutorials();
  // From the main screen the detour to "Home" would only be a reset, and the recorded name would
  // stay "Home". Coming from "Story" it is a real switch, which records the wished "Mission"
  // although the main screen opens.
  GoTo("Story");
  GoTo("Mission");
  EXPECT_TRUE(Home()->Shows("Home"));
  EXPECT_EQ(Home()->ActualScreen(), "Mission");
  EXPECT_EQ(DialogCount(), 0);
}

TEST_F(HomeSceneTest, TheWayToTheFirstFreeRunLeadsOverTheCardsAndTheGuide) {
  EnterWithAllScreens();
  ForgetTutorials();
  // Taps through the guide until the control can be reached, at most 20 times, so that a guide
  // that hangs makes the test fail and not run forever.
  const auto tap_through_to = [&](const Ref<Object>& control) {
    for (int taps = 0; taps < 20 && !player::CanTouch(control->name); ++taps) {
      player::TapAt({0, 300});
      Play(0.6);
    }
    player::Tap(control);
    WaitUntilReady();
  };
  Tap("trainingButton");
  EXPECT_EQ(server.Requests("game/tutorialIkuseiStart").size(), 1u);
  ASSERT_TRUE(Home()->DupPartyButton);
  // The loop finds controls by name, so the copy gets one that it shares with nothing else.
  Home()->DupPartyButton->name = "copy";
  tap_through_to(Home()->DupPartyButton);
  EXPECT_TRUE(Home()->Shows("Party"));

  // Ends the card step by hand in place of growing a card. The gate then has only the `IkuseiSpot`
  // step left before the training screen.
  MiniTutorialController::Instance()->InstantClose();
  TutorialUtil::EndKobetsuTutorial(KobetsuType::CardSeichou);
  GoTo("Home");
  tap_through_to(Part("trainingButton"));
  EXPECT_TRUE(Home()->Shows("Ikusei"));
}

TEST_F(HomeSceneTest, AFullHouseOfMiniCharactersLeadsToTheFarewell) {
  EnterWithAllScreens();
  EXPECT_FALSE(Home()->CheckMissionCardLimit());
  // Exactly as many allowed as there are, which already counts as full.
  DataManager::main_info().max_mission_characters = DataManager::my_mini().GetCardCount();
  EXPECT_TRUE(Home()->CheckMissionCardLimit());
  PressDialog(2);
  WaitUntilReady();
  EXPECT_TRUE(Home()->Shows("Party"));
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().party_show_status, PartyShowStatus::MiniCharaWakare);
}

TEST_F(HomeSceneTest, AReturnToAScreenThatIsClosedEndsOnTheMainScreen) {
  Prepare();
  answer.Set("wizards_house_open_flag", false);
  // Set before entering: the controller reads the return record in its set-up. The gate refuses
  // the house there, and with no open screen to stay on, the name itself becomes "Home". That is
  // why the button is pushed here, unlike after an unknown name.
  DataManager::homeScreenDisplayInfo().SetMagicalHouseScreen();
  EnterWithAllScreens();
  EXPECT_TRUE(Home()->Shows("Home"));
  EXPECT_TRUE(IsPushed(BarButton::Home));
}

TEST_F(HomeSceneTest, ExtremeStaminaOverflowsNothing) {
  Prepare();
  Json& params = answer["user"]["params"];
  params.Set("stamina_tp", INT_MIN);
  params.Set("stamina_tp_recover_max", INT_MAX);
  params.Set("stamina_mp", INT_MIN);
  EnterHome();
  const PlayerMainInfo& me = DataManager::main_info();
  EXPECT_GE(std::min(me.tp, me.mp), 0);
  // Below half of `INT_MAX` the value can be added to itself and still fits an `int`.
  EXPECT_LT(me.tp_max_val, INT_MAX / 2);
}

}  // namespace
}  // namespace velumen

/*
 * Sends refusals through the fake server and checks what the player then sees and where the
 * buttons lead. The fixture gathers fired events and opened addresses in one string, `happened`,
 * while scene changes are read with `SceneAfterChange`. Most tests make a login fail with a chosen
 * status, then press a button or tap beside the dialog. The others call the error manager
 * directly, to check how dialogs are stacked and when a failed request leads to the title.
 */
#include "engine/device/Device.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Screen.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/DebugErrorUtil.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/windows/ErrorLog.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"
#include "game/ui/dialogs/ErrorWindow.h"

namespace velumen {
namespace {

using testing::HasSubstr;

class Refusals : public GameFixture {
 protected:
  Refusals() {
    UseEmptyScenes();
    for (const auto& [event, name] : {std::pair{&errors->OnSignOut, "signed out"},
                                      {&errors->OnRestorePurchases, "purchases restored"},
                                      {&errors->OnDropPendingPurchase, "purchase dropped"}}) {
      event->Add(this, [this, name] { happened += name; });
    }
    Service<Device>().OnOpenInBrowser.Add(this, [this](const std::string& url) { happened += url; });
  }

  // Goes through a real post, so the dialog comes up by the same path as in the game. The
  // expectation makes sure that the refusal has arrived before a test looks at the dialog.
  void Refuse(int status, std::string body = {}) {
    server.Fail({.how = Failure::Status, .path = "game/login", .code = status, .body = body});
    EXPECT_EQ(PostAndWait(LogInApi()), Outcome::Failed);
  }

  const Ref<ErrorManager> errors = ErrorManager::Instance();
  std::string happened;
};

TEST_F(Refusals, EveryStatusHasItsWordsAndItsWayOut) {
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  const std::pair<std::vector<int>, std::string> cases[] = {
      {{10007, 10016, 10037, 10049, 90003, 200019, 200022}, "Title"},
      {{10015, 10018, 10019, 10020, 10022, 10024, 10025, 10026, 10027, 10028, 10032, 10035, 10039, 10048,
        10050, 10052, 20019, 20020},
       "Home"},
      {{10036, 10051, 20011, 20013, 20022, 30001, 30003, 30004, 200016}, ""},
      {{200011}, "purchases restored"},
      {{90001}, Service<ServerListEnv>().STORE_IOS_URL},
  };
  for (const auto& [statuses, result] : cases) {
    for (const int status : statuses) {
      SCOPED_TRACE(status);
      happened.clear();
      // With no scene name, 10007 gets its plain dialog. On the title scene `Adjust` would give it
      // a second button.
      SceneManager::Instance()->actualScene = "";
      Refuse(status);
      ASSERT_EQ(DialogCount(), 1);
      for (const std::string& text : {Dialog().titleText, Dialog().wintext, Dialog().Button1Text}) {
        // A brace left in a text would mean a placeholder that nobody filled, such as the end time
        // of 10051.
        EXPECT_TRUE(!text.empty() && text.find('{') == text.npos) << text;
      }
      // Of the codes listed, only 90003 has neither a row in the table nor a case in `Adjust`, so
      // it alone keeps the general text.
      EXPECT_EQ(Dialog().wintext == Localized("ERROR_MANAGER_DEFAULT_TEXT"), status == 90003);
      PressDialog(1);
      // One string covers both kinds of result: an event or address leaves the scene part empty,
      // and a scene change leaves `happened` empty. For codes that merely close, both are empty.
      EXPECT_EQ(happened + SceneAfterChange(), result);
    }
  }
}

TEST_F(Refusals, NewOpponentsSendThePlayerBackToTheirList) {
  Refuse(10018);
  // The tap beside the dialog stands for button 1, which sets the mission screen before it loads
  // the home scene.
  TapBesideDialog();
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().mission_screen_name, MissionScreenName::TrainingStageSelect);
}

TEST_F(Refusals, OnlyTheSceneThatCantGoOnIsLeftForTheTitle) {
  for (const bool leads_home : {false, true}) {
    SceneManager::Instance()->LoadScene("Home");
    EXPECT_EQ(SceneAfterChange(), "Home");
    // Taken while the home scene is current, since the callback remembers that scene. In the
    // second round a dialog replaces it with a new home scene, so the title must not follow.
    const Callback<> failed = errors->OrBackToTitle();
    errors->InstanceWindow({.Button1Text = "OK"});
    if (leads_home) errors->DataUpdateWin();
    failed();
    if (leads_home) {
      PressDialog(1);
      SceneAfterChange();
    }
    PressDialog(1);
    Play(0.1);
    EXPECT_EQ(SceneAfterChange(), leads_home ? "Home" : "Title");
  }
}

TEST_F(Refusals, ATripThatOutlastsTheEventIsToldItsEnd) {
  // The end of the event is looked up in the player's data, which the login fills.
  LogIn();
  Refuse(10051);
  EXPECT_THAT(Dialog().wintext, testing::HasSubstr("5/1 14:59"));
}

TEST_F(Refusals, AFriendWhoLeftIsForgottenOnceTheTrainingTutorialIsOver) {
  Refuse(10016);
  // Here the action is to forget the friends, not to go to the title, and it shows as a request to
  // the server.
  TapBesideDialog();
  EXPECT_TRUE(PlayUntil([&] { return !server.Requests("game/followUpdate").empty(); }));
}

TEST_F(Refusals, AnUnknownAccountIsResetOnlyFromTheTitleAndAfterAQuestion) {
  Util::AdoptAccount("42");
  errors->GoToTitle();
  SceneAfterChange();
  Refuse(10007);
  PressDialog(2);
  // Button 2 has opened the question, and a tap beside that counts as its cancel button, so the
  // account stays.
  TapBesideDialog();
  EXPECT_EQ(Util::Uid(), "42");

  Refuse(10007);
  PressDialog(2);
  // The first press opens the question and this one agrees to it.
  PressDialog(2);
  EXPECT_EQ(happened, "signed out");
  EXPECT_TRUE(Util::IsNewUser());
}

TEST_F(Refusals, ADeletedAccountWipesTheDevice) {
  Util::AdoptAccount("42");
  // A stored setting shows that more than the account is deleted.
  Util::SaveInt(PPKeys::HOME_EFFECT, 1);
  Refuse(90006);
  PressDialog(1);
  EXPECT_TRUE(Util::IsNewUser());
  EXPECT_FALSE(Util::HasKey(PPKeys::HOME_EFFECT));
  EXPECT_EQ(SceneAfterChange(), "Title");
}

TEST_F(Refusals, MaintenanceAndSuspensionHaveOneWindowEachThatLeadsToTheTitle) {
  for (const int status : {90000, 90004, 90007}) {
    SCOPED_TRACE(status);
    SceneManager::Instance()->actualScene = "Home";
    // Doubled braces come out as single ones, so the body for 90000 begins with {"status":90000.
    // The second message is a number and the third is absent; both must show as empty lines.
    Refuse(status, Format(R"({{"status":{0},"mainte":{{"message1":"until noon","message2":5}}}})", status));
    // The same status again while the window is up must not open another. One tap on the button
    // therefore has to leave none behind.
    errors->CheckApiStatusCode(status);
    Play(1);
    if (status == 90000)
      EXPECT_EQ(TextOf("Message1") + TextOf("Message2") + TextOf("Message3"), "until noon");
    player::Tap("titleButton");
    Play(1);
    EXPECT_EQ(SceneAfterChange(), "Title");
    EXPECT_FALSE(player::CanTouch("titleButton"));
  }
}

TEST_F(Refusals, PurchaseErrorsOfferTheRightInquiry) {
  for (const auto& [status, page] :
       {std::pair{10040, "manaishi"}, {10041, "manaishi"}, {200009, "trouble"}}) {
    happened.clear();
    Refuse(status);
    Play(1);
    EXPECT_THAT(TextOf("errorCodeText"), HasSubstr(std::to_string(status)));
    player::Tap("inquiryButton");
    Play(1);
    EXPECT_THAT(happened, HasSubstr(std::string("/") + page + ".html?os="));
    player::Tap("closeButton");
    Play(1);
    EXPECT_FALSE(player::CanTouch("closeButton"));
  }
  // Only one of the three refusals above was 200009, and the other two must not be counted.
  EXPECT_EQ(Util::LoadInt(PPKeys::PURCHASER_ERROR_200009_COUNT), 1);

  happened.clear();
  Refuse(200014);
  EXPECT_EQ(happened, "purchase dropped");
  EXPECT_EQ(DialogCount(), 0);
}

TEST_F(Refusals, NewerDialogsLieAboveOlderOnesCountingFromEachSceneChange) {
  // The newest window is the last in the list.
  const auto top = [] { return OrderOf(ErrorWindow::All().back()->Node()).number; };
  for (const int order : {4000, 4001, 4002}) {
    errors->DataUpdateWin();
    EXPECT_EQ(top(), order);
  }
  errors->GoToTitle();
  SceneAfterChange();
  EXPECT_EQ(DialogCount(), 0);
  // The scene change has reset the counter, so the first order number comes round again.
  errors->DataUpdateWin();
  EXPECT_EQ(top(), 4000);
}

TEST_F(Refusals, OnlyDevelopersSeeToastsContentErrorsAndTheServersOwnWords) {
  const auto trouble = [&] {
    for (const char* text : {"one", "two"}) errors->DisplayLog(text);
    DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::NotFoundPrefab, "x");
    Refuse(12345, R"({"status":12345,"debug":{"message":"row 7"}})");
  };
  const auto toast = [&] { return engine.Kept()->FindBelow<ErrorLog>(); };
  trouble();
  EXPECT_THAT(TakeErrors(), HasSubstr("Error:02001 \n\n\n"));
  // Only the refusal has a dialog. The content error is merely logged, and without its details.
  EXPECT_EQ(DialogCount(), 1);
  EXPECT_NE(Dialog().wintext, "row 7");
  EXPECT_FALSE(toast());
  // Clears the first round's dialog, so that the count of two below belongs to the second round
  // alone.
  errors->CloseAllErrorWin();
  Play(0.5);

  Service<ServerListEnv>().flavour = ServerListEnv::Flavour::Debug;
  trouble();
  EXPECT_THAT(TakeErrors(), HasSubstr("Error:02001 x\nNotFoundPrefab\n\n"));
  EXPECT_EQ(DialogCount(), 2);
  EXPECT_EQ(Dialog().wintext, "row 7");
  // The toast found is the older one, "one", which moved up by one step of 60 when "two" came.
  EXPECT_NEAR(ToScreen(toast()->Node()).y, 60, 0.01);
  Play(2.4);
  EXPECT_FALSE(toast());
}

}  // namespace
}  // namespace velumen

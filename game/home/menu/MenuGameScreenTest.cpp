/*
 * Plays the menu by touch and back key: the icons in turn, links from the return record, a
 * departure during the profile's fade, an early request for the friends window, and the pages
 * behind support. The fixture adds three empty windows, so these cases turn on the menu and not on
 * what those windows contain.
 */
#include "engine/device/Device.h"
#include "engine/pages/WebPage.h"
#include "engine/testing/Player.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/home/menu/MenuGameScreen.h"
#include "game/home/testing/HomeFixture.h"

namespace velumen {
namespace {

class MenuTest : public HomeFixture {
 protected:
  MenuTest() {
    for (const char* name : {"OptionWindow", "ProfileWindow", "FriendController"}) AddEmptyWindow(name);
  }

  void EnterMenu(MenuScreenStatus window = MenuScreenStatus::none) {
    Prepare();
    // Set before home is entered, because the menu reads the record as it is shown.
    DataManager::homeScreenDisplayInfo().SetMenuScreen(window);
    EnterHome();
    Play(0.3);
  }
  void Back() {
    player::PressKey(Key::Back);
    // Longer than the half second in which the grid fades back after the profile.
    Play(0.8);
  }
  static Ref<MenuGameScreen> Menu() { return Home()->Screen("Menu")->Node().Find<MenuGameScreen>(); }
};

TEST_F(MenuTest, EveryIconOpensSomethingThatTheBackKeyCloses) {
  EnterMenu();
  for (const Ref<Object>& icon : Menu()->Node().Child("menu")->Children()) {
    SCOPED_TRACE(icon->name);
    Tap(icon->name);
    ASSERT_FALSE(player::CanTouch(icon->name));
    Back();
    ASSERT_TRUE(player::CanTouch(icon->name));
  }
  EXPECT_TRUE(Menu()->Node().Child("winParent")->Children().empty());
}

TEST_F(MenuTest, ALinkOpensItsWindowOnEntryAndFromWithinTheMenu) {
  EnterMenu(MenuScreenStatus::support);
  Tap("termsButton");
  DataManager::homeScreenDisplayInfo().SetMenuScreen(MenuScreenStatus::option);
  GoTo("Menu");
  Play(0.7);
  EXPECT_TRUE(IsShown("OptionWindow"));
  // The terms page is a sibling of the support window under `winParent`, so a count of one shows
  // that both are gone.
  EXPECT_EQ(Menu()->Node().Child("winParent")->ChildCount(), 1u);
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().screen_name, "Home");
}

TEST_F(MenuTest, LeavingOnTheWayToTheProfileLeavesNothingBehind) {
  EnterMenu();
  player::Tap("menuProfile");
  // Leaves while the grid is still fading out, before the profile window has been created.
  GoTo("Home");
  Play(1);
  EXPECT_TRUE(IsShown("HomeBG"));
  GoTo("Menu");
  Play(0.6);
  EXPECT_FALSE(Part("ProfileWindow"));
  Tap("menuOptions");
  EXPECT_TRUE(IsShown("OptionWindow"));
}

TEST_F(MenuTest, TheFriendsWindowWaitsForTheSwitch) {
  EnterHome();
  Home()->ChangeScreen("Menu");
  Menu()->OpenFriendSelectWindow();
  EXPECT_FALSE(Part("FriendController"));
  WaitUntilReady();
  EXPECT_TRUE(IsShown("FriendController"));
}

TEST_F(MenuTest, SupportComesBackAfterAPageAndOpensNoBrowserAfterARefusal) {
  int pages = 0;
  Service<Device>().OnOpenInBrowser.Add(this, [&] { ++pages; });
  EnterMenu(MenuScreenStatus::support);
  Tap("privacyButton");
  EXPECT_FALSE(IsShown("inquiryButton"));
  Part("page")->Find<WebPage>()->OnMessage.Fire("browser:https://a.example/");  // without a tap
  Back();

  server.Fail({.how = Failure::Status, .path = "game/totalPurchase", .code = 10036});
  Tap("inquiryButton");
  PressDialog(1);
  // The refused request ends in a dialog and opens no page; the next tap, with no failure set up,
  // opens exactly one.
  EXPECT_EQ(pages, 0);
  Tap("inquiryButton");
  EXPECT_EQ(pages, 1);
}

}  // namespace
}  // namespace velumen

/*
 * Tests the campaign window and the links that lead on from it. Open stores one campaign with the
 * given pages and opens the window; taps, dialogs and a shifted server clock then drive it.
 * Results are read from the opened addresses, from homeScreenDisplayInfo and from loop, which
 * tests as false once the window is gone.
 */
#include "engine/device/Device.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/home/PartyShowStatus.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/home/Features.h"
#include "game/home/campaign/CampaignChildBanner.h"
#include "game/home/campaign/NextSceneLoadManger.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

using testing::ElementsAre;

class CampaignTest : public HomeFixture {
 protected:
  CampaignTest() {
    // Collects the addresses handed to the browser, so a test can compare what was opened.
    Service<Device>().OnOpenInBrowser.Add(this, [this](const std::string& url) { opened.push_back(url); });
  }

  void CloseDialogs() {
    while (DialogCount() > 0) PressDialog(1);
  }

  struct Page {
    LinkId link;
    std::string option;
    // Offsets from now: by default a page began an hour ago and runs for five more.
    int starts_in = -1, ends_in = 5;  // hours
  };
  void Open(const std::vector<Page>& pages) {
    const auto in = [](int hours) {
      return (DataManager::GetAcutalServerTime() + TimeSpan::FromHours(hours)).ToString();
    };
    // The campaign reaches nine hours to both sides of now, so a page with the default period can
    // end while its campaign goes on.
    Json title = Json::Object({{"campaign_page_title_id", 1},
                               {"start_time", in(-9)},
                               {"end_time", in(9)},
                               {"background_image", "no_such_picture"}});
    Json& list = title.Set("campaign_pages", Json::Array());
    for (const Page& page : pages) {
      // The size is read before the page is added, so the numbers run 0, 1, 2.
      list.Add(Json::Object({{"no", list.Size()},
                             {"type", page.link},
                             {"value", page.option},
                             {"start_time", in(page.starts_in)},
                             {"end_time", in(page.ends_in)}}));
    }
    DataManager::campaign_page_info() =
        CampaignPageInfo(Json::Object({{"campaign_page_titles", Json::Array({title})}}));
    OpenHomeWindow("CampaignWindow", scene);
    Play(0.5);
    loop = scene->FindBelow<CampaignBannerLoop>();
  }
  Ref<Object> Cell(int row) const { return &loop->GetContentsList().at(row)->Node(); }
  void TapButtonOf(int row) {
    player::TapAt(player::PointOf(Cell(row)->Child("detailButton")));
    Play(0.7);
  }
  // Moves the clock without binding the cells again, so the next tap meets a button drawn for an
  // earlier hour.
  static void LetHoursPass(int hours) {
    DataManager::SetServerTime(DataManager::GetAcutalServerTime() + TimeSpan::FromHours(hours));
  }

  Ref<CampaignBannerLoop> loop;
  std::vector<std::string> opened;
};

TEST_F(CampaignTest, OnlyARunningPageLeadsOn) {
  Open({{LinkId::Url, "https://example.org/over", -2, -1},
        {LinkId::Url, "https://example.org/soon", 1},
        {LinkId::Url, "https://example.org/now"}});
  // The ended page was given first but sits in the last row, which leaves the coming page in row 0
  // and the running one in row 1. Taps on rows 0 and 2 keep the window open without a dialog; the
  // tap on row 1 closes it.
  EXPECT_TRUE(Cell(2)->Child("ended")->IsActive());
  TapButtonOf(0);
  TapButtonOf(2);
  ASSERT_TRUE(loop);
  EXPECT_EQ(DialogCount(), 0);
  TapButtonOf(1);
  EXPECT_THAT(opened, ElementsAre("https://example.org/now"));
  EXPECT_FALSE(loop);
}

TEST_F(CampaignTest, APageThatEndsUnderThePlayersEyesSaysSoAndMovesDown) {
  Open({{LinkId::HomeMenu, "first", -1, 1}, {LinkId::HomeMenu, "second"}});
  // Passes the end of the first page, one hour away, but not that of the second, five hours away.
  LetHoursPass(2);
  TapButtonOf(0);
  EXPECT_EQ(Dialog().wintext, Localized("UTIL_CAMPAIGN_CONFIRM_WIN_EVENT_END_TEXT"));
  PressDialog(1);
  Play(0.3);
  EXPECT_EQ(loop->GetContentsList()[0]->Info().LinkOption, "second");

  // With the two hours before, this makes ten, past the campaign's nine, so closing the dialog
  // closes the window too.
  LetHoursPass(8);  // the whole campaign is over
  TapButtonOf(0);
  PressDialog(1);
  Play(0.3);
  EXPECT_FALSE(loop);
}

TEST_F(CampaignTest, BadOptionsChangeNothing) {
  Open({{LinkId::ItemShop, "seven"}, {LinkId::Url, "file:///etc/passwd"}});
  TapButtonOf(0);
  EXPECT_EQ(Dialog().wintext, Localized("CAMPAIGN_BROKEN_LINK"));
  CloseDialogs();
  Play(0.3);
  ASSERT_TRUE(loop);
  // The bad option must be caught before a destination is written.
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().menuScreenStatus, MenuScreenStatus::none);
  TapButtonOf(1);
  EXPECT_TRUE(opened.empty());
}

TEST_F(CampaignTest, OpensFromHomeAndLeadsToItsScreen) {
  AddEmptyScreen("GachaGameScreen");
  EnterHome();
  // Opened, closed by the back key and opened again, so the tap below lands in the second window
  // of the same visit.
  Tap("campaignButton");
  player::PressKey(Key::Back);
  Play(0.5);
  Tap("campaignButton");
  loop = Home()->Node().FindBelow<CampaignBannerLoop>();
  TapButtonOf(0);
  EXPECT_TRUE(Home()->Shows("Gacha"));
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().gacha_id, GachaId{12});
  EXPECT_FALSE(loop);
}

TEST_F(CampaignTest, LinksNameTheirPlaceUnlessItIsLocked) {
  EnterHome();
  const HomeScreenDisplayInfo& place = DataManager::homeScreenDisplayInfo();
  // Gives the title of the dialog that the link brought up, or an empty text if there was none,
  // and closes all dialogs so that the next link can be followed.
  const auto follow = [&](LinkId link, const char* option = "") {
    NextSceneLoadManger::LoadScene(link, option);
    Play(0.3);
    const std::string title = DialogCount() > 0 ? Dialog().titleText : "";
    CloseDialogs();
    return title;
  };
  follow(LinkId::MissionStage);
  EXPECT_EQ(place.mission_screen_name, MissionScreenName::TrainingStageSelect);
  WaitUntilReady();
  GoTo("Home");

  // With the tutorial data cleared and only the forced tutorial marked as ended, the same mission
  // link leads to MissionTop, and the four links in the loop meet the release condition dialog.
  TutorialUtil::ClearTutorialData();
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  follow(LinkId::MissionStage);
  EXPECT_EQ(place.mission_screen_name, MissionScreenName::MissionTop);
  for (const LinkId link :
       {LinkId::CardGrow, LinkId::MiniCharacterGrow, LinkId::Cooking, LinkId::IndoorTraining})
    EXPECT_EQ(follow(link), Localized("UTIL_RELEASE_CONDITION_WIN_TITEL"));
  // A refused link must not leave its place behind.
  EXPECT_EQ(place.party_show_status, PartyShowStatus::None);
  EXPECT_EQ(place.magical_house_screen_name, MagicalHouseScreenStatus::MagicalHouseTop);
}

TEST_F(CampaignTest, TheRoomMapOpensOnlyWithBothAnswers) {
  EnterHome();
  UseEmptyScenes({"WizardRoomMap"});
  // The house is open and its tutorial finished, so it is the failed answer that keeps the map
  // closed at first.
  DataManager::wizards_house_open_flag() = true;
  DataManager::wizards_house_info().tutorial_status = MagicalHouseTutorial::Finish;
  // Meets only the first attempt: the same link, followed again after the dialog, reaches the map.
  server.Fail({.how = Failure::Status, .path = "game/wizardRoomInfo", .code = 10015});
  NextSceneLoadManger::LoadScene(LinkId::MagicalHouseMap, "");
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() > 0; }));
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().screen_name, "Home");
  PressDialog(1);
  EXPECT_EQ(SceneAfterChange(), "Home");

  NextSceneLoadManger::LoadScene(LinkId::MagicalHouseMap, "");
  EXPECT_TRUE(PlayUntil([] { return SceneManager::Instance()->actualScene == "WizardRoomMap"; }));
}

}  // namespace
}  // namespace velumen

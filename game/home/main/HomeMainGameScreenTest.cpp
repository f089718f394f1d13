/*
 * Plays the home screen through a fixture: each test changes the prepared server answer, enters
 * home, lets time pass or taps, and checks what is shown. The answer has to be changed before
 * EnterHome, or handed over by an explicit update as in the gacha test. Pages that would open in
 * the browser are caught in a string. The tests cover banners, countdowns, marks, windows that
 * close, hidden buttons and the use of memory.
 */
#include <malloc.h>
#include <sanitizer/allocator_interface.h>

#include "engine/device/Device.h"
#include "engine/testing/Player.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/start/ServerListEnv.h"
#include "game/data/ServerClock.h"
#include "game/data/player/daily/NewsInfo.h"
#include "game/data/player/daily/ReadNews.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/bars/HomeScreenButton.h"
#include "game/home/main/BannerLinks.h"
#include "game/home/main/HomeBadges.h"
#include "game/home/main/RankPackOffer.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

// The address sanitizer brings its own allocator, so mallinfo2 would not see those blocks and its
// own counter is asked instead.
std::size_t BytesInUse() {
#if __has_feature(address_sanitizer)
  return __sanitizer_get_current_allocated_bytes();
#else
  return mallinfo2().uordblks;
#endif
}

class HomeMainTest : public HomeFixture {
 protected:
  HomeMainTest() {
    Prepare();
    Service<Device>().OnOpenInBrowser.Add(this, [this](const std::string& url) { opened = url; });
  }

  void SetPacks(const char* packs) { answer["user"]["mana_shop"].Set("packs", Json::Parse(packs)); }

  /// Each leads to a page with its number.
  void SetBanners(int count) {
    SetPacks("[]");
    Json& banners = answer.Set("home_banners", Json::Array());
    // Adds the highest number first, so a count of 3 gives 3, 2, 1. The tests still expect banner
    // 1 at the start, which shows that the order of the list doesn't decide.
    for (int no = count; no > 0; --no) {
      banners.Add(Json::Object({{"id", no},
                                {"no", no},
                                {"link_type", 6},
                                {"link_id", "https://a.example/" + std::to_string(no)}}));
    }
  }
  // Gives the last character of the opened address, which names the banner only up to 9. The dash
  // set beforehand comes back if the tap opened nothing, so a page from an earlier tap can't pass
  // for a new one.
  char TapBanner() {
    opened = "-";
    player::TapAt(player::PointOf(Part("banners")));
    Play(0.35);
    return opened.back();
  }
  void Swipe(float by) {
    player::Drag("banners", {by, 0}, 0.1);
    Play(0.45);
  }

  static bool HasMark(BarButton button) { return Home()->bars->Button(button)->bikkuri->IsActive(); }

  std::string opened;
};

TEST_F(HomeMainTest, BannersTurnByThemselvesAndFollowASwipe) {
  SetBanners(3);
  EnterHome();
  EXPECT_EQ(TapBanner(), '1');
  // To the right means back: from 1 it wraps round to 3, and the swipe to the left returns from 3
  // to 1.
  Swipe(60);
  EXPECT_EQ(TapBanner(), '3');
  Swipe(-60);
  Play(1.2);
  EXPECT_EQ(TapBanner(), '1');  // the swipe has begun the wait anew
  Play(1);
  EXPECT_EQ(TapBanner(), '2');

  Main()->SetHomeUiActive(false);  // a window covers home
  Play(1);
  Main()->SetHomeUiActive(true);
  Play(1.6);
  EXPECT_EQ(TapBanner(), '3');
}

TEST_F(HomeMainTest, OneBannerStandsStillAndNoneLeavesNoFrame) {
  SetBanners(1);
  EnterHome();
  Swipe(-60);
  EXPECT_EQ(Part("banner0")->place.Anchored().x, 0);

  SetBanners(0);
  EnterHome();
  EXPECT_FALSE(IsShown("banners"));
}

TEST_F(HomeMainTest, ABannerLeadsWhereItsLinkSays) {
  for (const char* name : {"Story", "Gacha", "Ikusei", "MagicalHouse"})
    AddEmptyScreen(name + std::string("GameScreen"));
  AddEmptyWindow("ShopListWindow");
  EnterHome();
  const HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  using enum HomeBannerLink;
  // Each row names a link, the screen that must be showing afterwards and what must have been left
  // for that screen to read. Rows that end at "Home" are links that lead nowhere: a number that
  // can't be read, a type without a target or an unknown one, and an address that isn't a web
  // page. They have to fail without a dialog.
  const struct {
    HomeBannerLink type;
    const char* link;
    const char* screen;
    std::function<bool()> is_prepared = [] { return true; };
  } cases[] = {
      {Gacha, "12", "Gacha", [&] { return record.gacha_id == GachaId{12}; }},
      {Item_shop, "5", "Menu", [&] { return record.DirectBannerId == 5 && IsShown("ShopListWindow"); }},
      {EventResin, "31", "Ikusei", [&] { return record.iku_next_resin == ResinId{31}; }},
      {Cooking, "", "MagicalHouse",
       [&] { return record.magical_house_screen_name == MagicalHouseScreenStatus::Cooking; }},
      {EventStory, "", "Story", [&] { return record.story_screen_name == StoryScreenName::EventStory; }},
      {Item_shop, "five", "Home"},
      {EventMission, "", "Home"},
      {None, "1", "Home"},
      {HomeBannerLink{99}, "1", "Home"},
      {Url, "file:///etc/passwd", "Home", [&] { return opened.empty(); }},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(static_cast<int>(row.type));
    FollowBanner({.type = row.type, .linkID = row.link});
    WaitUntilReady();
    EXPECT_TRUE(Home()->Shows(row.screen));
    EXPECT_TRUE(row.is_prepared());
    EXPECT_EQ(DialogCount(), 0);
    // Every row starts from home again; otherwise a link that does nothing would be judged by the
    // screen of the row before.
    GoTo("Home");
  }
}

TEST_F(HomeMainTest, ThePackThatEndsFirstIsCountedDownInWholeHoursByOneClock) {
  SetPacks(
      R"([{"shop_pack_id": 1, "end_time": "2026-12-29 12:00:00"}, {"shop_pack_id": 2, "end_time": "2026-12-27 18:05:30"}])");
  EnterHome();
  EXPECT_FALSE(IsShown("banners"));
  // Pack 2 is counted although it stands second in the list, because it ends before pack 1. Whole
  // days go into the hours, so the text says 30 and not one day and 6, and the seconds are left
  // out.
  EXPECT_EQ(TextOf(Part("remainingTimeText")), "30:05");

  engine.Play(30, 0.1);
  // Leaves 70 seconds until pack 2 ends at 18:05:30, so the new count begins at one minute.
  DataManager::SetServerTime(DateTime(2026, 12, 27, 18, 4, 20));
  Main()->rank_pack->RankPackBanner();
  engine.Play(40, 0.1);
  EXPECT_EQ(TextOf(Part("remainingTimeText")), "00:01");
  Main()->Node().SetActive(false);  // as the day's gifts do
  engine.Play(1, 0.1);
  Main()->Node().SetActive(true);
  engine.Play(90, 0.1);
  EXPECT_EQ(TextOf(Part("remainingTimeText")), "00:00");
}

TEST_F(HomeMainTest, TheHomeButtonIsMarkedWhileAnythingWaitsAlsoOnOtherScreens) {
  answer["user"].Set("present_box", Json::Array());
  EnterHome();
  GoTo("Menu");
  // With the present box empty and this mark off, unread news is the reason left for the mark on
  // the button. Once every id is in the list of read news, it has to go, though the menu is still
  // on show.
  Main()->badges->SetIraiBikkuri(false);
  EXPECT_TRUE(HasMark(BarButton::Home));
  for (const NewsInfo::Info& news : DataManager::news_info().info_list)
    DataManager::readNewsList().push_back(news.id);
  DataManager::news_info().UpdateIsNew();
  EXPECT_FALSE(HasMark(BarButton::Home));
}

TEST_F(HomeMainTest, AFreeDrawGoesBeforeANewGacha) {
  EnterHome();
  GachaInfo& gachas = DataManager::gacha_info();
  EXPECT_TRUE(HasMark(BarButton::Gacha));
  EXPECT_FALSE(IsShown("free_gacha_bikkuri"));

  // A draw that costs 0 moves the mark from the bar's button to the free one; the two are not to
  // be seen together. Afterwards the free group is removed and the remaining ids are saved as
  // known, so neither has a reason left.
  answer["gachas"]["1"][0].Set("cost_count", 0);
  gachas.UpdateInfo(answer);
  gachas.PlayBachAction();
  EXPECT_FALSE(HasMark(BarButton::Gacha));
  EXPECT_TRUE(IsShown("free_gacha_bikkuri"));

  answer["gachas"].Remove("1");
  gachas.UpdateInfo(answer);
  Util::SaveList(PPKeys::gachaIds, gachas.GetSaveGachaIdList());
  gachas.PlayBachAction();
  EXPECT_FALSE(HasMark(BarButton::Gacha) || IsShown("free_gacha_bikkuri"));
}

TEST_F(HomeMainTest, ACampaignThatHasEndedMeanwhileSaysSoAndBringsHomeUpToDate) {
  answer["campaign_page_titles"][0].Set("end_time", "2026-12-26 12:00:05");
  EnterHome();
  // One second past the end the button is still there, since the shortcuts look for a campaign
  // only when the screen opens. The tap finds out, and the reloaded scene comes without the
  // button.
  engine.Play(6, 0.1);
  Tap("campaignButton");
  EXPECT_EQ(Dialog().wintext, Localized("HOME_MAIN_GAME_CAMPAIGN_END_MESSAGE"));
  server.SetNow(DateTime(2026, 12, 26, 12, 1));
  PressDialog(1);
  SceneAfterChange();
  WaitUntilReady();
  EXPECT_FALSE(IsShown("campaignButton"));
}

TEST_F(HomeMainTest, TheDisastersButtonGoesWithItsTime) {
  answer["disaster"].Set("limit_time", "2026-12-26 12:01:00");
  EnterHome();
  EXPECT_TRUE(IsShown("disasterButton"));
  // Unlike the campaign's button, this one is checked in every frame and needs neither a tap nor a
  // new opening.
  engine.Play(60, 0.1);
  EXPECT_FALSE(IsShown("disasterButton"));
}

TEST_F(HomeMainTest, LeavingClosesItsWindows) {
  EnterHome();
  Tap("presentButton");
  EXPECT_TRUE(IsShown("PresentController"));
  GoTo("Menu");
  GoTo("Home");
  // The window must be gone altogether, not merely hidden.
  EXPECT_FALSE(Part("PresentController"));
}

TEST_F(HomeMainTest, TestersHideTheButtonsAndTapTwiceToHaveThemBack) {
  EnterHome();
  // Outside the test flavour this must do nothing, not even show the notice.
  Main()->HideAllUi();
  EXPECT_EQ(DialogCount(), 0);

  Service<ServerListEnv>().flavour = ServerListEnv::Flavour::Test;
  Main()->HideAllUi();
  PressDialog(1);
  Tap("otherTapArea");
  Play(0.5);
  // Too late to make a pair with the first tap, so it only begins a new wait, which the third tap
  // then meets.
  Tap("otherTapArea");
  EXPECT_FALSE(IsShown("bars") || IsShown("trainingButton"));
  Tap("otherTapArea");
  EXPECT_TRUE(player::CanTouch("trainingButton") && player::CanTouch("screenButton4"));
}

TEST_F(HomeMainTest, AnHourAtRestNeedsNoMoreMemory) {
  with_partner = true;
  SetBanners(3);
  EnterHome();
  engine.Play(60, 0.1);  // every banner has been shown, and the greeting is over
  const std::size_t before = BytesInUse();
  // An hour in steps of 0.1 is 36,000 steps. A leak of a single byte in each would come to 36,000
  // bytes and break the limit of 16,384, while small changes in caches still fit.
  engine.Play(3600, 0.1);
  EXPECT_LT(BytesInUse(), before + 16 * 1024);
}

}  // namespace
}  // namespace velumen

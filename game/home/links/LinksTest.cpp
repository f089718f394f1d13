// Where each banner, campaign page, item and task leads, on the real screens.

#include "engine/testing/Player.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/home/campaign/NextSceneLoadManger.h"
#include "game/home/main/BannerLinks.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/workbench/Visit.h"

namespace velumen {
namespace {

/// One of home's screens, or another scene; and something that a finger reaches only there.
struct Arrival {
  // While home is open this is compared with the screen it shows, otherwise with the name of the
  // actual scene.
  const char* screen;
  const char* control;
};

// Many entries share a screen and differ only in the control: kAtCards and kAtMinis are both on
// "Party", so the screen's name alone would not prove that a link led to the right part of it.
constexpr Arrival kAtMainScreen{"Home", "trainingButton"}, kAtMainCard{"Ikusei", "okButton"},
    kAtMissions{"Mission", "sparringButton"}, kAtStages{"Mission", "stageButton"},
    kAtDisasters{"Mission", "disasterButton"}, kAtStories{"Story", "mainStory"},
    kAtEventStories{"Story", "storySelectScreen/events"}, kAtCards{"Party", "allViewButton"},
    kAtCardGrowth{"Party", "card1037"}, kAtMinis{"Party", "henseiButton"}, kAtMiniGrowth{"Party", "mini30"},
    kAtMenu{"Menu", "menuFriends"}, kAtFriends{"Menu", "sortButton"}, kAtShops{"Menu", "shop1"},
    kAtWares{"Menu", "buyButton"}, kAtDraws{"Gacha", "draw0"}, kAtNews{"Home", "readAllButton"},
    kAtNewsPage{"Home", "webView"}, kAtTower{"Event", "ordealRoomButton"}, kAtTasks{"Home", "getAllButton"},
    kAtStones{"Home", "product11"}, kAtPasses{"Home", "product21"}, kAtPacks{"Home", "product103"},
    kAtHouse{"MagicalHouse", "wizardRoomButton"}, kAtKitchen{"MagicalHouse", "miniGameButton"},
    kAtWorkshop{"MagicalHouse", "itemSynthesisButton"}, kAtRooms{"WizardRoomMap", "floorTab0"},
    kAtVoices{"WizardRoomMap", "voiceButton"}, kAtStamps{"Home", "rewardAllViewButton"},
    kAtReport{"Home", "reportCurtain"}, kAtPotion{"Menu", "useOkButton"};

class LinksTest : public HomeFixture {
 protected:
  // The phonograph's tutorial is marked as done before home is entered, so that it cannot stand in
  // the way of the links that lead to the voices.
  LinksTest() {
    Prepare();
    TutorialUtil::EndKobetsuTutorial(KobetsuType::phonograph);
    EnterHome();
  }

  /// Then it enters home anew, for the next link.
  void ExpectArrival(const Arrival& at) {
    // Polls instead of waiting a fixed time, since a link may load another scene first. A greeting
    // that covers the screen is tapped away whenever it turns up, or the control beneath would
    // stay out of reach until the limit of 20.
    const bool has_arrived = PlayUntil(
        [&] {
          if (player::CanTouch("greetingTouch")) player::TapAt({});
          // Both parts are needed: the control must be within reach and the screen must be the
          // expected one. Home() is null once another scene has replaced home, and then the
          // scene's name decides.
          return player::CanTouch(at.control) &&
                 (Home() ? Home()->Shows(at.screen) : SceneManager::Instance()->actualScene == at.screen);
        },
        20);
    EXPECT_TRUE(has_arrived) << at.screen << ", " << at.control << "; within reach:" << ButtonsInReach();
    // A dialog left open would mean that the link arrived with an error or a notice on top.
    EXPECT_EQ(DialogCount(), 0);
    // Or whoever turns back is led here again by the next scene that he leaves.
    if (Home()) EXPECT_EQ(DataManager::homeScreenDisplayInfo().screen_name, "Home") << at.screen;
    // Cleared so that the next entry begins on the main screen and not where this link has left
    // its mark.
    DataManager::homeScreenDisplayInfo() = {};
    EnterHome();
  }
};

TEST_F(LinksTest, OfCampaignPages) {
  using enum LinkId;
  const struct {
    LinkId link;
    Arrival at;
    // Text that goes along with the link, such as the "12" for Gacha or the "1" for ItemShop.
    // Links that need none leave it out.
    const char* option = "";
  } links[] = {{Home, kAtMainScreen},
               {ScenarioCardSelect, kAtMainCard},
               {MissionStage, kAtStages},
               {Disaster, kAtDisasters},
               {MissionTop, kAtMissions},
               {StorySelect, kAtStories},
               {Party, kAtCards},
               {CardGrow, kAtCardGrowth},
               {MiniCharacterGrow, kAtMiniGrowth},
               {FriendTop, kAtFriends},
               {HomeMenu, kAtMenu},
               {Gacha, kAtDraws, "12"},
               {News, kAtNews},
               {EventTop, kAtTower},
               {Task, kAtTasks},
               {NormalManaStoneShop, kAtStones},
               {PassManaStoneShop, kAtPasses},
               {PackManaStoneShop, kAtPacks},
               {ItemShop, kAtWares, "1"},
               {MagicalHouseTop, kAtHouse},
               {Cooking, kAtKitchen},
               {IndoorTraining, kAtWorkshop},
               {MagicalHouseMap, kAtRooms},
               {StampRally, kAtStamps},
               {EventStory, kAtEventStories},
               {SageReport, kAtReport}};
  for (const auto& [link, at, option] : links) {
    // All links run through the same lines, so the number of the link is what tells a failure
    // apart.
    SCOPED_TRACE(ToInt(link));
    // An assertion, not an expectation: if the link is refused nothing will load, and waiting for
    // an arrival would only hide the cause.
    ASSERT_TRUE(NextSceneLoadManger::LoadScene(link, option));
    ExpectArrival(at);
  }
}

TEST_F(LinksTest, OfBanners) {
  using enum HomeBannerLink;
  // Party stands here twice because its id chooses the part: FollowBanner leads to the cards for
  // "1" and to the minis for "2".
  const struct {
    HomeBannerLink type;
    Arrival at;
    const char* id = "";
  } banners[] = {{Gacha, kAtDraws, "12"},        {Event, kAtTower},
                 {Item_shop, kAtWares, "1"},     {EventResin, kAtMainCard, "31"},
                 {EventMission, kAtStages, "1"}, {Oshirase, kAtNewsPage, "312"},
                 {Cooking, kAtKitchen},          {Party, kAtCards, "1"},
                 {Party, kAtMinis, "2"},         {MagicalHouse, kAtHouse},
                 {IndoorTraining, kAtWorkshop},  {StampRally, kAtStamps},
                 {EventStory, kAtEventStories}};
  for (const auto& [type, at, id] : banners) {
    SCOPED_TRACE(static_cast<int>(type));
    // Called directly with a banner made up here, so the strip on the main screen and its pictures
    // play no part.
    FollowBanner({.type = type, .linkID = id});
    ExpectArrival(at);
  }
}

TEST_F(LinksTest, OfItems) {
  using enum ItemType;
  const std::pair<ItemType, Arrival> items[] = {
      {event_money, kAtShops},  {ikusei, kAtMainCard},          {mission, kAtMissions},
      {cook, kAtKitchen},       {power_up, kAtCards},           {mission_point, kAtMinis},
      {gacha_ticket, kAtDraws}, {story_key, kAtStories},        {synthesis_time_shortering, kAtWorkshop},
      {tp_recover, kAtPotion},  {phonograph_ticket, kAtVoices}, {mp_recover, kAtPotion},
      {rovora_key, kAtTower}};
  for (const auto& [type, at] : items) {
    SCOPED_TRACE(static_cast<int>(type));
    // The first item of the type stands for all of them; at(0) throws if the table has none.
    const ItemID item = DataManager::item_table().GetItemsbyType(type).at(0).id;
    GoTo("Menu");
    Play(1);
    // The bag is emptied first, so the item added next is the only one in it and "thisbutton" can
    // mean no other.
    DataManager::my_item() = {};
    DataManager::my_item().SetItemCount(item, 1);
    Tap("menuItems");
    // Which tab holds the item depends on its type, so the tabs are tried from 0 upwards until the
    // item is within reach.
    for (int tab = 0; !player::CanTouch("thisbutton"); ++tab) Tap("tab" + std::to_string(tab));
    Tap("thisbutton");
    player::Tap("useButton");
    ExpectArrival(at);
  }
}

TEST_F(LinksTest, OfTasks) {
  const struct {
    // The task's id and the number of the tab that lists it: {5, 1, kAtCardGrowth} is looked for
    // under "tabs/tab1".
    int task, tab;
    Arrival at;
  } tasks[] = {{2, 1, kAtMainCard},     {3, 1, kAtStages},     {4, 1, kAtKitchen},    {5, 1, kAtCardGrowth},
               {11, 2, kAtStages},      {12, 2, kAtMainCard},  {13, 2, kAtMissions},  {102, 3, kAtStories},
               {103, 3, kAtCardGrowth}, {104, 3, kAtMinis},    {105, 3, kAtMainCard}, {106, 3, kAtStages},
               {107, 3, kAtDisasters},  {109, 3, kAtFriends},  {110, 3, kAtDraws},    {111, 3, kAtMenu},
               {112, 3, kAtKitchen},    {114, 3, kAtMainCard}, {118, 3, kAtMainCard}, {119, 3, kAtKitchen}};
  for (const auto& [task, tab, at] : tasks) {
    SCOPED_TRACE(task);
    // The record is replaced by one with this single task, so the one "goButton" under the tab
    // belongs to it. The window is opened only afterwards and so is built from the new record.
    const Json alone = Json::Object({{"task_id", task}, {"no", 1}, {"status", 0}, {"progress", 0}});
    DataManager::irai_info() = IraiInfo(Json::Object({{"tasks", Json::Array({alone})}}));
    Tap("taskButton");
    Tap("tabs/tab" + std::to_string(tab));
    player::Tap("goButton");
    ExpectArrival(at);
  }
}

}  // namespace
}  // namespace velumen

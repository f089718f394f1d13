/*
 * Runs the item box and the item descriptions in a logged-in game and checks what can be seen and
 * touched. `OpenWith` shows the box alone with chosen holdings, while `OpenAtHome` loads the real
 * Home scene for the tests in which a button leads to another screen. `Describe` opens a
 * description directly, without a list. The waits after opening and tapping give the windows game
 * time before the next look at them.
 */
#include "engine/values/Json.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/home/HomeSceneController.h"
#include "game/home/items/ItemDescription.h"
#include "game/home/items/ItemWin.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

using namespace DataManager;
using testing::ElementsAre;

class ItemBoxTest : public GameFixture {
 protected:
  ItemBoxTest() { LogIn(); }

  // The holdings are replaced before the window exists, because its `Init` already fills the first
  // tab from them.
  void OpenWith(std::string_view items) {
    my_item() = MyItem(Json::Parse(items));
    window = Instantiate<ItemWin>(scene);
    window->SetUp();
    Play(0.2);
  }
  // `scene` is moved to the parent of the menu's windows, so a later `Describe` opens within the
  // real menu. `window` stays unset, so `Listed` is not for tests that begin here.
  void OpenAtHome() {
    game.SkipFirstVisits();
    homeScreenDisplayInfo().SetMenuScreen(MenuScreenStatus::item);
    SceneManager::Instance()->LoadScene("Home");
    ASSERT_TRUE(PlayUntil([] { return player::CanTouch("tab3"); }));
    scene = player::Find("MenuGameScreen/winParent");
    Play(1);
  }
  void Tap(std::string_view name) {
    player::Tap(name);
    Play(0.4);
  }
  std::vector<int> Listed() const {
    std::vector<int> ids;
    for (const ItemID id : window->Node().FindBelow<CellList>()->Rows<ItemID>()) ids.push_back(ToInt(id));
    return ids;
  }
  // Takes the first item of the type in the item table, whether or not the player holds it. `at`
  // throws if the table has none.
  Ref<ItemDescription> Describe(ItemType type,
                                ItemDescription::windowType where = ItemDescription::windowType::other) {
    const Ref<ItemDescription> details = Instantiate<ItemDescription>(scene);
    details->Init(item_table().GetItemsbyType(type).at(0).id, {}, where);
    Play(0.2);
    return details;
  }

  Ref<ItemWin> window;
};

// Item 1 is a currency and item 4 has a count of 0, which leaves 5, 7 and 16. The first tab holds
// none of these, hence its empty line.
TEST_F(ItemBoxTest, ATabListsWhatIsHeldInTheTablesOrderWithoutCurrencies) {
  OpenWith(R"({"items": {"1": 900, "4": 0, "5": 2, "7": 1, "16": 3}})");
  EXPECT_NO_THROW(player::Find("emptyLine"));
  EXPECT_TRUE(player::CanTouch("indoorTrainingButton"));

  Tap("tab4");
  EXPECT_THAT(Listed(), ElementsAre(5, 7, 16));
  EXPECT_ANY_THROW(player::Find("emptyLine"));
  EXPECT_EQ(TextOf("Item_Use_LimitObj"), "");
  EXPECT_FALSE(player::CanTouch("indoorTrainingButton"));
}

// The end time is there in the data, yet the row's text stays blank and the description has no
// limit text to be found.
TEST_F(ItemBoxTest, AnEndDecadesAwayIsNotTold) {
  OpenWith(R"({"items": {"5": 2}, "items_end_time": {"5": "2099-12-31 14:59:59"}})");
  Tap("tab4");
  EXPECT_EQ(TextOf("Item_Use_LimitObj"), "");
  Tap("thisbutton");
  EXPECT_ANY_THROW(player::Find("limitObjText"));
}

// The count changes from 2 to 1 to 0 behind the open description. Closing by the Back key and by
// the button must both bring the list up to date. The row tells the day, the description the
// minute as well.
TEST_F(ItemBoxTest, TheCountsAreReadAgainWhenTheDetailsClose) {
  OpenWith(R"({"items": {"5": 2}, "items_end_time": {"5": "2027-01-08 14:59:00"}})");
  Tap("tab4");
  EXPECT_EQ(TextOf("Item_Use_LimitObj"), "2027/01/08 截止");
  Tap("thisbutton");
  EXPECT_EQ(TextOf("limitObjText"), "2027/01/08 14:59 截止");
  my_item().SetItemCount(ItemID{5}, 1);
  player::PressKey(Key::Back);
  Play(0.4);
  EXPECT_EQ(TextOf("count_num"), "1");

  Tap("thisbutton");
  my_item().SetItemCount(ItemID{5}, 0);
  Tap("closeButton");
  EXPECT_THAT(Listed(), ElementsAre());
}

TEST_F(ItemBoxTest, ThereIsNoButtonWhereItWouldLeadNowhere) {
  Describe(ItemType::droplet);
  EXPECT_FALSE(player::CanTouch("useButton"));
  Describe(ItemType::tp_recover, ItemDescription::windowType::rovora);
  EXPECT_FALSE(player::CanTouch("useButton"));
  Describe(ItemType::tp_recover);
  EXPECT_EQ(TextOf("useButton/label"), "使用");
}

TEST_F(ItemBoxTest, AnEventsItemLeadsNowhereWithoutItsEvent) {
  event_info_list() = {};
  for (const ItemType type : {ItemType::event_point, ItemType::rovora_key}) {
    const Ref<ItemDescription> details = Describe(type);
    EXPECT_NO_THROW(player::Find("useButtonMask"));
    // The tap goes to the button's place on the screen, whatever lies on top there. Neither a
    // dialog nor the closing of the description may follow.
    player::TapAt(player::PointOf(player::Find("useButton")));
    Play(0.4);
    EXPECT_EQ(DialogCount(), 0);
    ASSERT_TRUE(details);
    // Removed so that the lookups of the next round meet that round's description and not this
    // one.
    details->Node().Destroy();
  }
}

TEST_F(ItemBoxTest, AnEventsItemLeadsToWhereItsPlayIsChosen) {
  OpenAtHome();
  // Rewrites the first event of the logged-in player, so the list must not be empty here.
  event_info_list().list.front().eventType = EventType::multipleReplayEvent;
  Describe(ItemType::multiple_replay_event_point);
  Tap("useButton");
  Play(1);
  EXPECT_EQ(HomeSceneController::Instance()->ActualScreen(), "Home");
  EXPECT_TRUE(player::CanTouch("eventButton"));
}

// With the tutorial due, the item on tab 3 brings a notice and the menu stays. The item on tab 0
// does lead on, since Home is where that tutorial takes place.
TEST_F(ItemBoxTest, AnItemDoesNotLeadPastATutorialThatIsDue) {
  OpenAtHome();
  // Comes after `OpenAtHome`, which has skipped the first visits; from here on the tutorial counts
  // as due again.
  Util::Delete(PPKeys::KOBETSU_TUTORIAL);
  Tap("tab3");
  Tap("thisbutton");
  Tap("useButton");
  EXPECT_EQ(Dialog().titleText, "還沒開放");
  PressDialog(1);
  EXPECT_EQ(HomeSceneController::Instance()->ActualScreen(), "Menu");

  Tap("closeButton");
  Tap("tab0");
  Tap("thisbutton");
  Tap("useButton");
  Play(1);
  EXPECT_EQ(HomeSceneController::Instance()->ActualScreen(), "Home") << "where the first training is taught";
  EXPECT_FALSE(player::CanTouch("useButton"));
}

}  // namespace
}  // namespace velumen

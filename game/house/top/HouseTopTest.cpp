/*
 * Plays the house's top against the sample server: when its data is fetched, how a refusal ends,
 * how drops are picked up or replaced, and what the testers' tools do. The tests count the
 * requests to a path to see what was really asked, and move `item_next_reset_time` into the past
 * to make data stale. The last test checks `DropPlaces` without any scene.
 */
#include "engine/testing/Player.h"
#include "engine/text/InputField.h"
#include "engine/values/Random.h"
#include "game/core/start/ServerListEnv.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/house/testing/HouseFixture.h"
#include "game/house/top/HouseDrops.h"
#include "game/ui/buttons/QxButton.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

using HouseTopTest = HouseFixture;

constexpr char kHouseInfo[] = "game/wizardsHouseInfo", kPickUp[] = "game/tapItemMark";

TEST_F(HouseTopTest, AsksForTheHouseOnlyWhileWhatItKnowsIsStale) {
  EnterHouse();
  EXPECT_TRUE(player::CanTouch("wizardRoomButton"));
  player::PressKey(Key::Back);
  ASSERT_TRUE(PlayUntil([] { return Home()->Shows("Home"); }));
  WaitUntilReady();
  GoTo("MagicalHouse");
  // The second visit makes do with what the first one fetched, as the reset time still lies ahead.
  EXPECT_EQ(server.Requests(kHouseInfo).size(), 1u);

  GoTo("Home");
  DataManager::wizards_house_info().item_next_reset_time = DateTime(2026, 12, 26, 11);
  GoTo("MagicalHouse");
  EXPECT_EQ(server.Requests(kHouseInfo).size(), 2u);
}

TEST_F(HouseTopTest, ARefusalLeadsBackHomeAndAnUnknownStatusOpensTheTop) {
  server.Fail({.how = Failure::Status, .path = kHouseInfo, .code = 10036});
  EnterHouse();
  PressDialog(1);
  WaitUntilReady();
  EXPECT_TRUE(Home()->Shows("Home"));

  // The refusal left no house data behind, so this visit asks again. Status 15 is none of the
  // steps that lead to the room's guide, hence the top.
  server.Serve(kHouseInfo, R"({"status": 0, "tutorial_status": 15})");
  GoTo("MagicalHouse");
  EXPECT_TRUE(player::CanTouch("wizardRoomButton"));
}

TEST_F(HouseTopTest, EachThingIsPickedUpOnceAndAFailedTapIsGivenBack) {
  EnterHouse();
  const std::vector<Ref<Object>> drops = Part("itemParent")->Children();
  ASSERT_EQ(drops.size(), 3u);
  // Both failures strike the same drop. The refusal is just closed; the broken connection is
  // answered with the second button, which sends the request again.
  for (const Failure::How how : {Failure::Status, Failure::BreakOff}) {
    server.Fail({.how = how, .path = kPickUp, .code = 10036});
    player::Tap(drops[0]);
    ASSERT_TRUE(PlayUntil([this] { return DialogCount() == 1; }));
    PressDialog(how == Failure::Status ? 1 : 2);
  }
  // Longer than the 1.5 seconds a pick-up takes until the drop is destroyed.
  Play(1.7);
  EXPECT_FALSE(drops[0]);

  for (const Ref<Object>& drop : {drops[1], drops[2]}) {
    player::Tap(drop);
    // Between the lifting of the touch block at 1 second and the end of the drop at 1.5.
    Play(1.2);
    drop->Find<QxButton>()->OnClick.Fire();  // the curtain has lifted, and it is still there
    Play(0.5);
    EXPECT_FALSE(drop);
  }
  // The first drop took three: refused, broken off and repeated. The other two took one each, so
  // the extra clicks sent nothing.
  EXPECT_EQ(server.Requests(kPickUp).size(), 5u);
  EXPECT_EQ(DataManager::wizards_house_info().understanding_reset_count, 3);
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(HouseTopTest, ATapAfterTheirTimeFetchesNewThingsInstead) {
  EnterHouse();
  const Ref<Object> old = Part("itemParent")->Child(std::size_t{0});
  DataManager::wizards_house_info().item_next_reset_time = DateTime(2026, 12, 26, 11);
  player::Tap(old);
  PressDialog(1);
  ASSERT_TRUE(PlayUntil([&] { return !old; }));
  EXPECT_EQ(Part("itemParent")->ChildCount(), 3u);
  // The expired mark was not posted; the tap led to the notice instead.
  EXPECT_TRUE(server.Requests(kPickUp).empty());
}

TEST_F(HouseTopTest, TestersSetAnUnderstandingAndScatterTheThingsAnew) {
  constexpr char kSet[] = "debug/changeUnderstandingCount";
  Prepare();
  // Must come before the tools are used, as they do nothing outside a debug environment.
  Service<ServerListEnv>().flavour = ServerListEnv::Flavour::Debug;
  EnterHouse();
  const Ref<Object> old = Part("itemParent")->Child(std::size_t{0});
  Tap("debugButton");
  Tap("setUnderstanding");  // with empty fields
  PressDialog(1);
  EXPECT_TRUE(server.Requests(kSet).empty());
  for (const char* field : {"charaIdField", "understandingCountField"})
    Part(field)->Find<InputField>()->SetText("7");
  TapSoon("setUnderstanding");
  EXPECT_EQ(server.Requests(kSet).size(), 1u);
  // Success is silent: a notice here would mean that the numbers were not understood.
  EXPECT_EQ(DialogCount(), 0);

  Tap("resetMarks");
  PressDialog(1);
  Play(0.1);
  EXPECT_FALSE(old);
  EXPECT_EQ(Part("itemParent")->ChildCount(), 3u);
}

TEST(HouseDropPlaces, AreOneInEachAreaAndThreeAtMost) {
  Random random;
  random.Seed(7);
  for (int run = 0; run < 50; ++run) {
    std::vector<Vec2> places = DropPlaces(5, {96, 96}, false, random);
    ASSERT_EQ(places.size(), 3u);
    // The heights of the three areas do not overlap, so sorting by y tells which place belongs to
    // which area.
    std::ranges::sort(places, {}, &Vec2::y);
    // The lowest area, drawn in by half a drop: -329.4 + 48 = -281.4 and -39.4 - 48 = -87.4, with
    // 0.1 to spare for rounding.
    EXPECT_TRUE((Rect{{-281.5f, -407.6f}, {-87.3f, -354.8f}}.Contains(places[0])));
    EXPECT_TRUE((Rect{{-93, -37}, {56, 80}}.Contains(places[1])));
    EXPECT_TRUE((Rect{{1.4f, 264.7f}, {291.4f, 414.2f}}.Contains(places[2])));
  }
}

}  // namespace
}  // namespace velumen

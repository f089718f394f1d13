/*
 * Plays short random runs from home, and then checks the random player himself by planting three
 * faults and expecting an exception that names each.
 */
#include <gtest/gtest.h>

#include "app/Random.h"
#include "engine/base/Log.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "game/data/player/MyItem.h"
#include "game/ui/dialogs/OverScene.h"
#include "game/workbench/RandomPlayer.h"
#include "game/workbench/Visit.h"

namespace velumen {
namespace {

using RandomRuns = testing::TestWithParam<int>;

TEST_P(RandomRuns, FromHome) { PlayAtRandomFromHome(GetParam(), /*rounds=*/3); }

// Four seeds in a row meet every kind of account, and three rounds are enough for one restart.
INSTANTIATE_TEST_SUITE_P(Seed, RandomRuns, testing::Values(1, 2, 3, 4), testing::PrintToStringParamName());

TEST(RandomPlayerTest, FindsWrongBooksAWindowWithoutAWayOutAndAnError) {
  Visit visit("faulty", {});
  visit.EnterWithSampleAccount(/*skip_first_visits=*/true);
  RandomPlayer player(1, visit.Server());
  const auto says = [](const char* text) {
    return testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(text));
  };

  // Empties the items on the game's side only; the server still has its own.
  DataManager::my_item() = {};
  EXPECT_THAT([&] { player.FindTheWayOut(visit); }, says("books disagree"));

  // A button that fills the screen and leads nowhere, put over the windows.
  Service<Templates>().Define("Trap", R"(<QxButton with="Image" size="fill"/>)");
  Instantiate("Trap", CanvasOver(OverScene::Windows));
  EXPECT_THAT([&] { player.FindTheWayOut(visit); }, says("no way out"));

  // Only logged, not thrown: the player has to raise it himself, within a single step.
  log::Error("a slip");
  EXPECT_THAT([&] { player.Wander(1); }, says("a slip"));
}

}  // namespace
}  // namespace velumen

#include "app/Workbench.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/text/Wording.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/workbench/LayoutCheck.h"
#include "game/workbench/RandomPlayer.h"
#include "game/workbench/SampleGame.h"
#include "sample/SampleBuiltIn.h"
#include "sample/content/Bundles.h"
#include "sample/painter/Asked.h"
#include "sample/painter/Catalogue.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

using GalleryTest = EngineFixture;

TEST_F(GalleryTest, EveryTemplateHasItsLinksOperationsTextsAndPictures) {
  sample::FillBuiltIn();
  LocalizeManager::Instance()->Initialize();
  const Templates::Checks checks{
      .has_text = [](std::string_view key) { return Service<Wording>().find(key).has_value(); },
      .has_picture = sample::HasPicture};
  ASSERT_FALSE(Templates::Names().empty());
  for (const std::string& name : Templates::Names()) {
    for (const std::string& fault : Service<Templates>().FindFaults(name, checks)) {
      ADD_FAILURE() << name << ": " << fault;
    }
  }
}

void ServeClearSheets(sample::Server& server) {
  for (const std::string& sheet : sample::AskedSheets())
    server.Serve("/" + sheet, sample::PackedClearSheet(sheet));
}

using Showings = testing::TestWithParam<std::string>;

// The two scripts are as wide as each other, so each goes with one shape of screen.
TEST_P(Showings, OpensSoundly) {
  for (const bool other : {false, true}) {
    SCOPED_TRACE(other ? "--tall --cn --at 2" : "--at 2");
    Workbench bench(GetParam(), {.tall = other, .simplified_chinese = other});
    ServeClearSheets(Service<SampleGame>().Server());
    bench.Play(Workbench::kUntilItStands);
    for (const std::string& fault : CheckLayout().faults) ADD_FAILURE() << fault;
    ASSERT_EQ(bench.Errors(), "");
    // These are the first steps of ./play --random 1 --from NAME.
    if (!other) RandomPlayer(1, Service<SampleGame>().Server()).WanderInShowing(12);
  }
}

INSTANTIATE_TEST_SUITE_P(Gallery, Showings, testing::ValuesIn(Workbench::ShowingNames()),
                         [](const auto& each) { return each.param; });

}  // namespace
}  // namespace velumen

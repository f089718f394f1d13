#include "app/Workbench.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/text/Wording.h"
#include "engine/window/SeeOff.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/workbench/LayoutCheck.h"
#include "game/workbench/RandomPlayer.h"
#include "game/workbench/SampleGame.h"
#include "sample/SampleBuiltIn.h"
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

using Showings = testing::TestWithParam<std::string>;

/// In seconds.
constexpr double kSecondLook = 10;

/// A layout is the same in every build, so the slow one is spared the last two.
constexpr struct {
  bool tall, simplified;
} kScreens[] = {{false, false},
                {true, true},
#ifdef NDEBUG
                {true, false},
                {false, true}
#endif
};

TEST_P(Showings, OpensSoundly) {
  for (const auto [tall, simplified] : kScreens) {
    Workbench bench(GetParam(), {.tall = tall, .simplified_chinese = simplified});
    const auto look = [&](double at) {
      SCOPED_TRACE(fmt::format("--at {}{}{}", at, tall ? " --tall" : "", simplified ? " --cn" : ""));
      for (const std::string& fault : CheckLayout().faults) ADD_FAILURE() << fault;
      ASSERT_EQ(bench.Errors(), "");
    };
    Service<SampleGame>().Server().SendStandIns();
#ifndef NDEBUG
    sample::LeavePicturesClear();  // the quick build finds those that can't be drawn
#endif
    bench.Play(Workbench::kUntilItStands);
    look(Workbench::kUntilItStands);
    if (HasFatalFailure()) return;
    if (!tall && !simplified) {
      // These are the first steps of ./play --random 1 --from NAME.
      RandomPlayer(1, Service<SampleGame>().Server()).WanderInShowing(12);
    } else {
      // What moves by itself may end badly. A few long frames take it there.
      Engine::Get().Play(kSecondLook - Workbench::kUntilItStands, /*frame_length=*/0.1);
      look(kSecondLook);
      SeeOff();  // a program can be closed anywhere
      EXPECT_EQ(bench.Errors(), "");
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Gallery, Showings, testing::ValuesIn(Workbench::ShowingNames()),
                         [](const auto& each) { return each.param; });

}  // namespace
}  // namespace velumen

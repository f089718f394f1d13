#include "app/Workbench.h"
#include "engine/assets/BuiltIn.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/text/Wording.h"
#include "game/resources/language/LocalizeManager.h"
#include "sample/SampleBuiltIn.h"

namespace velumen {
namespace {

using GalleryTest = EngineFixture;

TEST_F(GalleryTest, EveryTemplateHasItsLinksOperationsTextsAndPictures) {
  sample::FillBuiltIn();
  LocalizeManager::Instance()->Initialize();
  const Templates::Checks checks{
      .has_text = [](std::string_view key) { return Service<Wording>().find(key).has_value(); },
      .has_picture = Service<BuiltIn>().has_picture};
  ASSERT_FALSE(Templates::Names().empty());
  for (const std::string& name : Templates::Names()) {
    for (const std::string& fault : Service<Templates>().FindFaults(name, checks)) {
      ADD_FAILURE() << name << ": " << fault;
    }
  }
}

std::vector<std::string> ShowingNames() {
  std::vector<std::string> names;
  for (const auto& [name, open] : Showing::All()) names.push_back(name);
  return names;
}

using Showings = testing::TestWithParam<std::string>;

TEST_P(Showings, OpensWithoutAnError) {
  Workbench bench({.look_at = GetParam()});
  bench.Play(2);
  EXPECT_EQ(bench.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(Gallery, Showings, testing::ValuesIn(ShowingNames()),
                         [](const auto& each) { return each.param; });

}  // namespace
}  // namespace velumen

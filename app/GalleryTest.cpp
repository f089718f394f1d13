#include "engine/assets/BuiltIn.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/text/Wording.h"
#include "game/resources/LocalizeManager.h"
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

}  // namespace
}  // namespace velumen

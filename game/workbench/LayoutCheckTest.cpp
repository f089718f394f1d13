/*
 * Puts one small template at a time on the screen and looks at the whole report: either nothing
 * may be found, or exactly one entry with the expected words.
 */
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "game/testing/GameFixture.h"
#include "game/workbench/LayoutCheck.h"

namespace velumen {
namespace {

using LayoutCheckTest = GameFixture;

TEST_F(LayoutCheckTest, FindsWhatAPlayerWouldSeeAndNothingElse) {
  // Its ink runs past an image 120 wide but stays on one 300 wide, which decides the first cases.
  const std::string text = R"(<Label literal="一二三四五六" size="100 40"/>)";
  const std::string other = R"(<Label literal="七八" size="100 40"/>)";
  // An empty `said` stands for a layout that must pass, such as two texts with a picture between
  // them that hides the lower one.
  const struct {
    std::string xml, said;
  } cases[] = {
      {R"(<Image size="300 80">)" + text + "</Image>", ""},
      {R"(<Image size="120 80">)" + text + "</Image>", "leaves its paper"},
      {R"(<Image size="120 80" with="LooseText">)" + text + "</Image>", ""},
      {R"(<ClipMask size="120 80">)" + text + "</ClipMask>", "is cut"},
      {R"(<Object at="330 0">)" + text + "</Object>", "is cut"},
      {"<Object>" + text + other + "</Object>", "overlaps"},
      {"<Object>" + text + R"(<Image size="400 400"/>)" + other + "</Object>", ""},
      {R"(<Label literal="{0} 個"/>)", "gap left open"},
      {R"(<Image sprite="card_icon_14" size="100"/>)", "has not been loaded"},
      {R"(<QxButton with="Image" size="200 40"/>)", "small button"},
      {R"(<QxButton with="Image" size="80" at="0 700"/>)", "off the screen"},
  };
  int count = 0;
  for (const auto& [xml, said] : cases) {
    SCOPED_TRACE(xml);
    const std::string name = "Case" + std::to_string(++count);
    Service<Templates>().Define(name, xml);
    const Ref<Object> made = Instantiate(name, scene);
    auto [found, remarks] = CheckLayout();
    // Faults and remarks are joined, so that an unexpected entry of either kind fails the case.
    found.insert(found.end(), remarks.begin(), remarks.end());
    if (said.empty()) {
      EXPECT_THAT(found, testing::IsEmpty());
    } else {
      EXPECT_THAT(found, testing::ElementsAre(testing::HasSubstr(said)));
    }
    // Otherwise the next case would find this one's graphics as well.
    made->Destroy();
  }
}

}  // namespace
}  // namespace velumen

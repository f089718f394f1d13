/*
 * Compiles the sample stories and plays them through, so that a script that goes in circles or
 * names a picture or sound without a source fails here. The other tests tie a voice to its line
 * and check where a fault is reported.
 */
#include <gtest/gtest.h>

#include <set>

#include "game/story/ScriptWalk.h"
#include "game/story/StoryScripts.h"
#include "sample/content/Sounds.h"
#include "sample/painter/Catalogue.h"
#include "sample/stories/Notation.h"
#include "sample/stories/Stories.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {
namespace {

TEST(SampleStories, EachPlaysToItsEndByEveryWayAndHasItsFiles) {
  using enum ParamResourceType;
  std::set<std::string> pictures, sounds;
  for (const std::string& name : StoryNames()) {
    const StoryInfo story = LoadStory(PackStory(name, Language::Traditional).value()).value();
    EXPECT_FALSE(story.Commands.empty()) << name;
    // Walks the story three times, passing the same branch number at every step of a walk.
    for (int branch = 0; branch < 3; ++branch) {
      for (ScriptWalk walk(story); walk.Step(); walk.Branch(branch))
        ASSERT_TRUE(walk.Command() && !walk.IsCircling()) << name;
    }
    for (const ParamResourceType type : {Live2D, Image, Effect, BGM, SE}) {
      for (const std::string& file : story.GetResourceList(type))
        (type == BGM || type == SE ? sounds : pictures).insert(file);
    }
  }
  for (const std::string& file : pictures) EXPECT_TRUE(FindRecipe(file)) << file;
  for (const std::string& file : sounds) EXPECT_TRUE(AnySound(file)) << file;
  for (const auto& episode : ReadTable(33))
    EXPECT_TRUE(PackStory("iku_epi_" + episode.at(0), Language::Simplified)) << episode[0];
}

// The script is packed in Simplified while StoryLine compiles in Traditional, so the title and the
// line are expected in different characters.
TEST(SampleStories, AVoiceKnowsItsLine) {
  const StoryInfo story = LoadStory(*PackStory("scenario_main_1-1", Language::Simplified)).value();
  EXPECT_EQ(story.MainTitle, "少了一寸的灯芯");
  EXPECT_EQ(StoryLine(story.GetResourceList(ParamResourceType::Voice).front()),
            "新的燈芯到了。請掌燈人過目。");
}

TEST(SampleStories, AFaultIsNamedWithFileAndLine) {
  for (const std::string step :
       {"[dance]", "伊絲汀（smile）：不在。", "+ 誰", "* 答 -> end", "[wait]", "! Chat.On a=b"}) {
    EXPECT_THAT([&] { CompileStory("s", "s.txt", "title: t\n\n：好。\n" + step, Language::Traditional); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("s.txt:4: ")));
  }
}

}  // namespace
}  // namespace velumen::sample
